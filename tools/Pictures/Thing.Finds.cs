/*
 * Builds the figures of treasure finds out of coloured solids. A method shapes parts with the
 * primitives of Solids, merges or hollows them with Join and Cut, and hands them with an Ink to
 * Add, returning nothing. The methods share inks such as _gold but don't call one another; Quill
 * and Masks keep a local function for parts that must move alike. In the coordinates x grows to
 * the right, y upwards and z towards the viewer.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>What a treasure hunt finds.</summary>
sealed partial class Thing
{
    void OldKey()
    {
        Solid rings = Join(0.02f, Bow(0.27f, 0.5f, 0, 0.22f, 0.1f, 180).Twice(), Bow(0, 0.88f, 0, 0.22f, 0.1f, 180));
        Solid collar = Turned(0.2f, 0.02f, new(0, -0.08f), new(0.2f, -0.08f), new(0.2f, 0.08f), new(0, 0.08f));
        // Box takes a middle and half sizes; the cutter's 1 against the bit's 0.1 in depth makes
        // the opening go right through.
        Solid teeth = Box(0.3f, -0.84f, 0, 0.28f, 0.26f, 0.1f, 0.01f).Cut(Box(0.34f, -0.84f, 0, 0.12f, 0.07f, 1), 0.01f);
        Add(new(0xB87838, Gloss: 0.5f), Join(0.02f, rings, collar, Rod(new(0, 0.4f, 0), new(0, -1.1f, 0), 0.12f, 0.12f), teeth).Tilt(-42));
    }

    void SignalLamp()
    {
        Add(0x39465C, Bow(0, 0.62f, 0, 0.42f, 0.075f, 90));
        Add(0x2F5FA8, Join(0.01f, Box(0, -0.3f, 0, 0.6f, 0.62f, 0.5f, 0.06f),
            Turned(0.36f, 0.02f, new(0, -0.1f), new(0.56f, -0.1f), new(0.28f, 0.18f), new(0.28f, 0.34f), new(0, 0.34f))));
        Add(_gold, Join(0.01f, Box(0, -0.94f, 0, 0.68f, 0.08f, 0.58f, 0.03f), Plate(0.5f, 0.14f, Circle(0, -0.28f, 0.52f, 18))));
        Add(new(0xF0402E, Gloss: 0.9f), Ball(0, -0.28f, 0.6f, 0.4f, 0.4f, 0.2f));
    }

    void Shell()
    {
        Vector3 hinge = new(0, -0.72f, 0);
        for (int i = -3; i <= 3; i++)
        {
            // The angle counts from straight up, in radians. The ribs shorten sideways: 1.5 at i =
            // 0, but 1.5 - 0.035 * 9 = 1.185 at i = 3.
            float turn = i * 0.36f, length = 1.5f - 0.035f * i * i;
            Vector3 rib = new(length * Sin(turn), length * Cos(turn), 0.16f - 0.04f * Abs(i));
            Add(i % 2 == 0 ? 0xF9987C : 0xFFD3BA, Rod(hinge, hinge + rib, 0.08f, 0.28f));
        }
        Add(0xE87E66, Join(0.03f, Box(0, -0.82f, 0.02f, 0.4f, 0.13f, 0.14f, 0.04f), Ball(0, -0.72f, 0.08f, 0.2f, 0.2f, 0.16f)));
    }

    void Quill()
    {
        Vector2 foot = new(0, -0.2f), tip = new(0.12f, 1.64f);
        Feather(0x3F97F0, Plate(0, 0.06f, [foot, new(-0.4f, 0.16f), new(-0.5f, 0.7f), new(-0.32f, 1.24f), tip], 0.02f));
        Feather(0x7CBDF7, Plate(0, 0.06f, [foot, tip, new(0.42f, 1.2f), new(0.46f, 0.8f), new(0.2f, 0.66f), new(0.46f, 0.56f),
            new(0.32f, 0.1f)], 0.02f));
        Feather(_white, Rod(new(0, -0.7f, 0.04f), new(0.08f, 1.4f, 0.04f), 0.05f, 0.03f));
        Add(new(0x39465C, Gloss: 0.5f), Turned(-0.72f, 0.03f, new(0, -0.34f), new(0.5f, -0.34f), new(0.5f, 0.04f), new(0.24f, 0.24f),
            new(0, 0.24f)));
        // Heights count from the first argument: the pot ends at -0.72 + 0.24 = -0.48, just where
        // this band starts, -0.38 - 0.1.
        Add(_gold, Turned(-0.38f, 0.02f, new(0, -0.1f), new(0.28f, -0.1f), new(0.28f, 0.06f), new(0, 0.06f)));

        // One pivot and angle for vane and shaft keep them together; the pot stays upright.
        void Feather(Ink color, Solid part) => Add(color, part.Lean(new(0, -0.5f, 0), 0, -28));
    }

    void CrystalBall()
    {
        Add(0xB87838, Turned(-0.76f, 0.03f, new(0, -0.22f), new(0.72f, -0.22f), new(0.66f, -0.06f), new(0.44f, 0.2f), new(0, 0.2f)));
        Add(new(0x8A5CE0, Gloss: 0.9f), Ball(0, 0.2f, 0, 0.82f, 0.82f, 0.82f));
        Add(0xFFE27A, Plate(0.76f, 0.06f, Star(-0.12f, 0.14f, 0.42f, 4, 0.36f)));
        // The ball curves away here: its surface lies at about 0.66, so at the other star's 0.76
        // this one would float.
        Add(0xFFE27A, Plate(0.66f, 0.06f, Star(0.34f, 0.54f, 0.24f, 4, 0.36f)));
    }

    void Ring()
    {
        Add(new(0xFFC02E, Gloss: 0.6f), Join(0.03f, Bow(0, -0.32f, 0, 0.64f, 0.14f, 180),
            Turned(0.36f, 0.02f, new(0, -0.1f), new(0.16f, -0.1f), new(0.28f, 0.1f), new(0, 0.1f))));
        // The stone's point, at 0.66 - 0.32 = 0.34, sinks below the setting's rim at 0.46.
        Add(new(0x3FB4F0, Gloss: 0.9f), Turned(0.66f, 0.01f, new(0, -0.32f), new(0.46f, 0.1f), new(0.3f, 0.28f), new(0, 0.28f)));
    }

    void Masks()
    {
        Mask(new(-0.4f, 0.3f, 0), 0xFFB52E, 1);
        Mask(new(0.42f, -0.3f, 0.3f), 0x2F8BE6, -1);

        void Mask(Vector3 middle, Ink color, int mood)
        {
            Vector2[] half = [new(0.56f, 0.5f), new(0.54f, -0.06f), new(0.32f, -0.5f)];
            // The mirrored side runs upwards, hence Reverse; without it the outline would cross
            // itself.
            Vector2[] face = [new(0, 0.42f), .. half, new(0, -0.64f), .. half.Reverse().Select(each => each * new Vector2(-1, 1))];
            Solid eyes = Curve(0.065f, new(0.14f, 0.14f, 0.1f), new(0.25f, 0.2f, 0.1f), new(0.37f, 0.14f, 0.1f)).Twice();
            // With mood 1 the middle lies at -0.34 and the ends at about -0.14, a smile; -1 turns
            // the curve over.
            Solid mouth = Curve(0.085f, [.. Enumerable.Range(-3, 7).Select(i =>
                new Vector3(i * 0.09f, -0.26f + mood * (i * i * 0.022f - 0.08f), 0.1f))]);
            Add(color, Plate(0, 0.1f, face, 0.04f).Tilt(mood * 10).Move(middle));
            Add(0x3A2A3A, Join(0.01f, eyes, mouth).Tilt(mood * 10).Move(middle));
        }
    }

    void MantelClock()
    {
        // The lower part starts at the disc's widest line, y = 0.16, with the same 0.74, so the
        // sides run on without a step.
        Add(0xA5582E, Join(0.01f, Plate(0, 0.34f, Circle(0, 0.16f, 0.74f, 20)),
            Plate(0, 0.34f, [new(-0.74f, 0.16f), new(0.74f, 0.16f), new(0.84f, -0.66f), new(-0.84f, -0.66f)])));
        Add(0x74401F, Box(0, -0.76f, 0, 1.04f, 0.13f, 0.46f, 0.03f));
        Add(_gold, Join(0.01f, Ball(0.8f, -0.94f, 0.24f, 0.12f, 0.1f, 0.12f).Twice(), Bow(0, 0.14f, 0.34f, 0.55f, 0.07f, 180),
            Ball(0, 1, 0, 0.14f, 0.14f, 0.14f)));
        Add(_white, Plate(0.34f, 0.04f, Circle(0, 0.14f, 0.54f, 20)));
        Add(0x3A4458, Join(0.01f, Rod(new(0, 0.14f, 0.4f), new(0, 0.5f, 0.4f), 0.055f, 0.045f),
            Rod(new(0, 0.14f, 0.4f), new(0.26f, 0.02f, 0.4f), 0.06f, 0.05f)));
    }
}
