/*
 * Builds each picture as a set of coloured solids: a drawing method shapes its parts with the
 * Solids helpers and hands them to Add, which appends them to _pieces. Nothing here empties that
 * list, so a second drawing method adds to the same picture, as SunnyCloud does with Sun and
 * Cloud. Take photographs the pieces afterwards and scales them to fill the frame, so only
 * proportions matter here. It measures them first at scale 0.55 in a view 2 wide, so a part much
 * beyond 1.8 from the origin would be cut off and measured wrongly.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>What stands for a season, an event or the weather.</summary>
sealed partial class Thing
{
    /// <summary>The same all around its middle.</summary>
    static Solid Wreath(Solid one, int count) => Join(0.01f, [.. Enumerable.Range(0, count).Select(i => one.Tilt(i * 360f / count))]);

    void Sunflower()
    {
        Add(0x3F9A46, Join(0.02f, Rod(new(0, 0, -0.1f), new(0, -1.5f, -0.1f), 0.08f, 0.08f),
            Ball(0.34f, -1.12f, -0.08f, 0.34f, 0.16f, 0.07f).Lean(new(0, -1.2f, 0), 0, 20)));
        // The petals run from 0.22 to 1.02 out from the middle, 30 degrees apart, so the heart of
        // 0.46 below hides their inner ends.
        Add(0xFFC22E, Wreath(Ball(0, 0.62f, 0, 0.2f, 0.4f, 0.09f), 12));
        Add(0x7A4526, Gem(0, 0, 0.06f, 0.46f, 0.46f, 0.2f, 12, 6));
    }

    void Pumpkin()
    {
        // Nine overlapping balls, 40 degrees apart, make the ribs. The first has i = 0 and so lies
        // at z 0.46, right behind the face.
        Solid fruit = Join(0.02f, [.. Enumerable.Range(0, 9).Select(i =>
            Ball(0.46f * Sin(i * Tau / 9), 0, 0.46f * Cos(i * Tau / 9), 0.5f, 0.72f, 0.5f))]);
        Add(0xF5822A, fruit);
        Add(0x4E8A3A, Curve(0.12f, new(0, 0.6f, 0), new(0.02f, 0.84f, 0), new(0.18f, 1, 0)));
        // The plates are deep enough to run right through the fruit; they serve as a stencil and
        // are not added themselves.
        Solid face = Join(0.01f, Plate(0, 2, [new(0.16f, 0.1f), new(0.52f, 0.1f), new(0.34f, 0.42f)]).Twice(),
            Plate(0, 2, [new(0, 0.06f), new(0.1f, -0.1f), new(-0.1f, -0.1f)]),
            Plate(0, 2, [new(-0.56f, -0.14f), new(-0.24f, -0.26f), new(-0.1f, -0.18f), new(0.1f, -0.18f), new(0.24f, -0.26f),
            new(0.56f, -0.14f), new(0.3f, -0.48f), new(-0.3f, -0.48f)]));
        // The face is a slightly larger fruit cut down to the stencil, so it follows the ribs and
        // stands 0.012 proud of them. The box keeps only the half with z above 0, or the face
        // would show on the back as well.
        Add(0xFFE27A, fruit.Grown(0.012f).Only(face).Only(Box(0, 0, 1, 2, 2, 1)));
    }

    void Snowflake() => Add(new(0x5FB8F0, Gloss: 0.3f),
        Wreath(Join(0.01f, Rod(default, new(0, 0.92f, 0), 0.1f, 0.09f), Rod(new(0, 0.46f, 0), new(0.26f, 0.74f, 0), 0.08f, 0.07f).Twice()),
        6));

    void ChristmasTree()
    {
        Add(0x8C5638, Box(0, -0.96f, 0, 0.14f, 0.2f, 0.14f));
        // Each tier starts 0.5 higher and is narrower than the last. The lowest spans -0.8 to 0.06
        // and the next starts at -0.3, so they overlap and leave no gap.
        for (int i = 0; i < 3; i++)
            Add(i == 1 ? 0x3F9A50 : 0x37894A, Turned(-0.8f + i * 0.5f, 0.02f, new(0, 0), new(0.78f - i * 0.16f, 0),
                new(0, 0.86f - i * 0.06f)));
        // Each ball has its centre on or near the skin of a tier. For the first, the lowest tier
        // is 0.78 * (1 - 0.14 / 0.86) = 0.65 wide at y -0.66, and (-0.42, 0.5) is 0.65 from the
        // axis. Changing x or y calls for a new z, or the ball sinks in or floats.
        foreach (var (x, y, z, color) in new[] { (-0.42f, -0.66f, 0.5f, 0xE0402E), (0.2f, -0.6f, 0.6f, 0xFFC22E),
            (-0.1f, -0.1f, 0.46f, 0x2F8BE6), (0.36f, -0.18f, 0.3f, 0xE0402E), (0.1f, 0.38f, 0.28f, 0xFFC22E) })
            Add(new(color, Gloss: 0.6f), Ball(x, y, z, 0.11f, 0.11f, 0.11f));
        Add(_gold, Plate(0, 0.08f, Star(0, 0.98f, 0.26f), 0.02f));
    }

    void Fireworks()
    {
        Burst(-0.3f, 0.26f, 0.74f, 0xE0402E, 0xFFC22E);
        Burst(0.56f, -0.46f, 0.5f, 0x2F8BE6, 0x7FD0F8);

        void Burst(float x, float y, float size, Ink color, Ink tips)
        {
            // Wreath turns its copies about the origin, so the ring must be complete before it
            // moves to its place. Lengths follow size but thickness does not: at 0.74 the rays run
            // from 0.22 to 0.59.
            Add(color, Wreath(Rod(new(0, size * 0.3f, 0), new(0, size * 0.8f, 0), 0.04f, 0.065f), 10).Move(new(x, y, 0)));
            Add(tips, Wreath(Ball(0, size * 1.08f, 0, 0.075f, 0.075f, 0.075f), 10).Move(new(x, y, 0)));
        }
    }

    void Tulip()
    {
        Add(0x3F9A46, Join(0.02f, Rod(new(0, 0.1f, 0), new(0, -1, 0), 0.08f, 0.09f),
            Rod(new(0.06f, -0.94f, 0), new(0.5f, -0.2f, 0), 0.15f, 0.03f).Twice()));
        Add(0xF0507A, Join(0.03f, Ball(0, 0.36f, 0, 0.46f, 0.44f, 0.42f), Rod(new(0.26f, 0.4f, 0), new(0.4f, 0.92f, 0), 0.24f, 0.05f)
            .Twice(), Rod(new(0, 0.4f, 0.16f), new(0, 0.96f, 0.14f), 0.27f, 0.05f)));
    }

    void Chick()
    {
        Add(0xFFD23C, Join(0.1f, Ball(0, 0.24f, 0, 0.62f, 0.62f, 0.6f), Rod(new(0, 0.8f, 0), new(0.1f, 1, 0), 0.08f, 0.04f)));
        // The shell is wider than the chick, 0.78 against 0.62, so the body sits inside it. The
        // plate covers all above a zigzag between -0.28 and -0.04, and cutting it away leaves the
        // broken rim.
        Add(_white, Ball(0, -0.3f, 0, 0.78f, 0.78f, 0.72f)
            .Cut(Plate(0, 2, [new(-1, 1), new(-1, -0.1f), new(-0.66f, -0.28f), new(-0.4f, -0.04f), new(-0.14f, -0.28f), new(0.14f, -0.04f),
                new(0.4f, -0.28f), new(0.66f, -0.04f), new(1, -0.2f), new(1, 1)])));
        Add(0x2E221C, Ball(0.25f, 0.36f, 0.52f, 0.075f, 0.1f, 0.05f).Twice());
        Add(0xF58A1A, Rod(new(0, 0.18f, 0.56f), new(0, 0.14f, 0.76f), 0.12f, 0.03f));
    }

    void Beach()
    {
        Add(0xF4DFA6, Gem(0, -0.94f, 0, 1.1f, 0.26f, 0.8f, 14, 6));
        Add(_white, Rod(new(0, -0.8f, 0), new(0, 0.86f, 0), 0.05f, 0.05f).Lean(new(0, -0.8f, 0), 0, 12));
        // Leans about the same point and by the same 12 degrees as the pole, so the two stay
        // together. The stripes are centred on x -0.2 because the lean carries the canopy that
        // way.
        Add(0xE0402E, Turned(0.16f, 0.02f, new(0, 0.06f), new(0.96f, -0.1f), new(0.7f, 0.36f), new(0, 0.6f)).Lean(new(0, -0.8f, 0), 0, 12),
            _white, point => (Atan2(point.Z, point.X + 0.2f) / Tau + 1) * 10 % 2 < 1);
        // Bands are 0.12 wide, and 1.06 keeps the value positive across the ball. Its middle gives
        // 1.62 / 0.12 = 13.5, which leaves 1.5 after % 2 and so stays blue.
        Add(0x2F8BE6, Ball(0.56f, -0.56f, 0.36f, 0.24f, 0.24f, 0.24f), 0xFFC22E, point => (point.X + 1.06f) / 0.12f % 2 < 1);
    }

    void IceCream()
    {
        // The box takes away everything from y 0 up, and with it the round end of the wide rod.
        Add(0xE0A24E, Rod(new(0, -0.1f, 0), new(0, -1.16f, 0), 0.44f, 0.05f).Carved(new(0, -0.5f, 0)).Cut(Box(0, 0.6f, 0, 1, 0.6f, 1)));
        Add(0xF896B0, Join(0.06f, Ball(-0.26f, 0.16f, 0, 0.42f, 0.4f, 0.42f), Ball(0.1f, -0.04f, 0.06f, 0.46f, 0.13f, 0.46f)));
        Add(0xFFF1D0, Ball(0.28f, 0.2f, -0.04f, 0.42f, 0.4f, 0.42f));
        Add(0x8A5232, Ball(0, 0.62f, 0, 0.42f, 0.4f, 0.42f));
        Add(new(0xE0402E, Gloss: 0.7f), Ball(0.04f, 1.06f, 0, 0.14f, 0.14f, 0.14f));
    }

    void Circus()
    {
        // Atan2 / Tau lies between -0.5 and 0.5, and adding 1 keeps % from meeting negative
        // values. The 14 sectors alternate, and both sides of the seam at the back agree, since 7
        // and 21 are both odd; an odd number of sectors would break the pattern there. Wall and
        // roof share this test, so their stripes line up.
        Predicate<Vector3> stripes = point => (Atan2(point.Z, point.X) / Tau + 1) * 14 % 2 < 1;
        Add(0xE0402E, Turned(0, 0.02f, new(0, -0.9f), new(0.8f, -0.9f), new(0.86f, -0.1f), new(0, -0.1f)), _white, stripes);
        Add(0xE0402E, Turned(0, 0.02f, new(0, -0.14f), new(0.98f, -0.14f), new(0.98f, -0.02f), new(0.3f, 0.4f), new(0, 0.74f)), _white,
            stripes);
        Add(0x4A2024, Plate(0.84f, 0.05f, [new(-0.2f, -0.92f), new(0.2f, -0.92f), new(0, -0.3f)]));
        Add(_iron, Rod(new(0, 0.7f, 0), new(0, 1.16f, 0), 0.035f, 0.035f));
        Add(0xFFC22E, Plate(0, 0.04f, [new(0, 1.18f), new(0, 0.9f), new(0.42f, 1.04f)]));
    }

    void Projector()
    {
        Add(0x5B6A84, Box(0, -0.34f, 0, 0.62f, 0.36f, 0.34f, 0.08f));
        Add(0x3A4458, Join(0.01f, Rod(new(0.6f, -0.32f, 0), new(0.86f, -0.32f, 0), 0.2f, 0.2f),
            Rod(new(0.1f, -0.6f, 0), new(0.46f, -1.06f, 0), 0.07f, 0.07f),
            Rod(new(-0.1f, -0.6f, 0), new(-0.46f, -1.06f, 0), 0.07f, 0.07f)));
        Add(new(0xBFE6FA, Gloss: 0.8f), Ball(1.02f, -0.32f, 0, 0.08f, 0.16f, 0.16f));
        // The four holes are made round the origin and then moved to the reel's own centre, so
        // both places must change together. At radius 0.42 they lie 0.24 out and are 0.11 in
        // radius, which leaves a rim.
        foreach (var (x, radius, color) in new[] { (-0.42f, 0.42f, 0xE0402E), (0.42f, 0.36f, 0xFFB52E) })
            Add(color, Plate(0, 0.11f, Circle(x, 0.4f, radius))
                .Cut(Wreath(Bore(0, radius * 0.56f, radius * 0.25f), 4).Move(new(x, 0.4f, 0))));
    }

    void Football()
    {
        const float golden = 1.618f;
        // Two signs for a, two for b and three arrangements give the 12 corners of an icosahedron,
        // brought to length 1 so that a dot product with them is a cosine.
        Vector3[] spots = [.. from a in new[] { -1f, 1f } from b in new[] { -golden, golden } from turn in new[] { new Vector3(0, a, b),
            new(a, b, 0), new(b, 0, a) } select Vector3.Normalize(turn)];
        Add(new(0xFBF8F2, Gloss: 0.3f), Ball(0, 0, 0, 1, 1, 1), 0x3A4458, point =>
        {
            // The largest cosine belongs to the nearest spot, and the second largest to its
            // closest rival.
            float[] near = [.. spots.Select(spot => Vector3.Dot(spot, Vector3.Normalize(point))).OrderDescending()];
            // Dark within about 21.6 degrees of a spot, or where two spots are almost equally
            // near, which draws the seams. Halfway between neighbours both cosines are about 0.85,
            // so the difference is 0 and the point is dark.
            return near[0] > 0.93f || near[0] - near[1] < 0.014f;
        });
    }

    void Mountain()
    {
        Peak(-0.1f, 1, 0.98f, 0, 0x7E8CA6);
        Peak(0.62f, 0.3f, 0.66f, 0.24f, 0x94A1B8);
        Add(0x62A847, Gem(0, -0.86f, 0.1f, 1.24f, 0.2f, 0.86f, 14, 6));

        // The snow line waves 0.1 about top - 0.56, so on the main peak it runs between 0.44 - 0.1
        // and 0.44 + 0.1. The test subtracts x and z because it sees the peak after its move. The
        // factor 6 must stay whole, or the wave would not close where the angle jumps. A top of
        // -0.36 or less would put the profile's knee at or below its foot.
        void Peak(float x, float top, float wide, float z, Ink color) =>
            Add(color, Turned(0, 0.02f, new(0, -0.86f), new(wide, -0.86f), new(wide * 0.34f, top - 0.5f), new(0, top)).Move(new(x, 0, z)),
                _white, point => point.Y > top - 0.56f + 0.1f * Sin((Atan2(point.Z - z, point.X - x) + 0.4f) * 6));
    }

    void Island()
    {
        Add(new(0x4FB4E6, Gloss: 0.5f), Turned(-0.92f, 0.02f, new(0, -0.06f), new(1.1f, -0.06f), new(1.1f, 0.06f), new(0, 0.06f)));
        Add(0xF4DFA6, Gem(0, -0.84f, 0, 0.78f, 0.28f, 0.66f, 12, 6));
        Add(0xA5683B, Curve(0.1f, new(0.1f, -0.7f, 0), new(0, -0.2f, 0), new(0.04f, 0.2f, 0), new(0.18f, 0.56f, 0)));
        for (int i = 0; i < 6; i++)
        {
            Vector3 crown = new(0.18f, 0.58f, 0), way = new(Cos(i * Tau / 6 + 0.3f), 0, Sin(i * Tau / 6 + 0.3f));
            // Each leaf is two rods that share a joint and its thickness of 0.13: one rises 0.16
            // on the way out, the other drops to 0.18 below the crown.
            Add(0x44B04E, Join(0.03f, Rod(crown, crown + way * 0.46f + new Vector3(0, 0.16f, 0), 0.09f, 0.13f),
                Rod(crown + way * 0.46f + new Vector3(0, 0.16f, 0), crown + way * 0.84f - new Vector3(0, 0.18f, 0), 0.13f, 0.03f)));
        }
    }

    void Heart() => Add(new(0xE83A4A, Gloss: 0.5f), Rod(new(0.42f, 0.32f, 0), new(0, -0.68f, 0), 0.5f, 0.1f).Melted(0.14f));

    void Cake()
    {
        // The cake reaches from y -0.86 to -0.2, and the filling is the band from -0.63 to -0.49.
        Add(0xF8E0B0, Turned(-0.5f, 0.03f, new(0, -0.36f), new(0.9f, -0.36f), new(0.9f, 0.3f), new(0, 0.3f)), 0xE8506A, point =>
            Abs(point.Y + 0.56f) < 0.07f);
        // Wreath makes an upright ring. Lean lays it flat, which turns each ball's 0.2 of depth
        // into height, and only then is it lifted onto the rim.
        Add(0xF896B0, Join(0.04f, Turned(-0.12f, 0.05f, new(0, -0.1f), new(0.9f, -0.1f), new(0.88f, 0.06f), new(0, 0.06f)),
            Wreath(Ball(0, 0.88f, 0, 0.16f, 0.1f, 0.2f), 10).Lean(default, 90).Move(new(0, -0.26f, 0))));
        for (int i = -1; i <= 1; i++)
        {
            float x = i * 0.42f, z = i == 0 ? 0.3f : 0;
            // Takes entries 1 to 3 of Bright, which therefore needs at least four.
            Add(Bright[i + 2], Rod(new(x, 0, z), new(x, 0.46f, z), 0.07f, 0.07f));
            Add(0xFFB52E, Rod(new(x, 0.62f, z), new(x, 0.84f, z), 0.1f, 0.02f));
        }
    }

    void Camp()
    {
        Add(0x8CC85A, Gem(0, -0.8f, 0, 1.16f, 0.2f, 0.86f, 14, 6));
        Add(0x37894A, Join(0.01f, Turned(-0.66f, 0.02f, new(0, 0), new(0.46f, 0), new(0, 0.9f)).Move(new(-0.62f, 0, -0.4f)),
            Turned(-0.2f, 0.02f, new(0, 0), new(0.36f, 0), new(0, 0.86f)).Move(new(-0.62f, 0, -0.4f))));
        Add(0xF58A1A, Plate(0, 0.56f, [new(-0.56f, -0.72f), new(0.92f, -0.72f), new(0.18f, 0.42f)]));
        // Its front is at z 0.58 and the tent's at 0.56, so the opening shows just before the
        // cloth.
        Add(0x5A3420, Plate(0.55f, 0.03f, [new(-0.08f, -0.72f), new(0.44f, -0.72f), new(0.18f, 0.12f)]));
    }

    void Violin()
    {
        Solid body = Join(0.1f, Plate(0, 0.15f, Circle(0, -0.56f, 0.46f)), Plate(0, 0.15f, Circle(0, 0.06f, 0.36f)));
        // The violin is built upright, and every part then gets the same tilt of -36; a new part
        // needs it too. The bores cut the waist out of both sides.
        Add(new(0xC0622A, Gloss: 0.4f), body.Cut(Bore(0.56f, -0.2f, 0.18f).Twice()).Tilt(-36));
        Add(0x4A2C22, Join(0.01f, Box(0, 0.56f, 0.14f, 0.08f, 0.6f, 0.07f), Ball(0, 1.2f, 0.12f, 0.13f, 0.13f, 0.11f),
            Box(0, -0.74f, 0.18f, 0.12f, 0.16f, 0.05f), Box(0, 1.02f, 0.12f, 0.22f, 0.045f, 0.05f)).Tilt(-36));
        Add(_white, Box(0, 0.1f, 0.22f, 0.035f, 0.84f, 0.02f).Tilt(-36));
    }

    // ---- weather ------------------------------------------------------------

    void Sun(float x = 0, float y = 0, float size = 1)
    {
        // Rays are shaped for size 1, then sized, then moved; the other way round the offset would
        // be scaled too. Their inner ends at 0.5 vanish in the disc of 0.6.
        Add(0xFFB52E, Wreath(Plate(0, 0.1f, [new(-0.19f, 0.5f), new(0.19f, 0.5f), new(0.15f, 0.7f), new(0, 1.02f), new(-0.15f, 0.7f)],
            0.02f), 10).Sized(size).Move(new(x, y, 0)));
        Add(0xFFD23C, Ball(x, y, 0, 0.6f * size, 0.6f * size, 0.36f * size));
    }

    /// <summary>
    /// Reaches down to about y -0.5, so whatever falls from it has to start lower, as the drops do
    /// at -0.66.
    /// </summary>
    void Cloud(Ink color) => Add(color, Join(0.02f, Gem(-0.5f, -0.1f, 0, 0.5f, 0.42f, 0.4f, 10),
        Gem(0.04f, 0.2f, 0, 0.58f, 0.54f, 0.46f, 10), Gem(0.6f, -0.08f, 0, 0.46f, 0.42f, 0.4f, 10),
        Box(0.04f, -0.28f, 0, 0.72f, 0.2f, 0.34f, 0.14f)));

    void SunnyCloud()
    {
        Sun(0.36f, 0.5f, 0.76f);
        Cloud(0xF4F8FC);
    }

    void Rain(bool isStorm = false)
    {
        Cloud(isStorm ? 0x6C7C98 : 0xA9BACF);
        if (isStorm) Add(0xFFC22E, Plate(0.2f, 0.1f,
            [new(0.12f, -0.3f), new(-0.26f, -0.86f), new(0, -0.86f), new(-0.12f, -1.3f), new(0.36f, -0.7f), new(0.08f, -0.7f),
            new(0.32f, -0.3f)]));
        // A storm has no middle drop, as the bolt hangs there. The cast gives the bracketed lists
        // a type, without which they would not compile.
        foreach (float x in (ReadOnlySpan<float>)(isStorm ? [-0.56f, 0.66f] : [-0.56f, 0.02f, 0.6f]))
            Add(new(0x2F8BE6, Gloss: 0.6f), Rod(new(x, -0.66f, 0), new(x - 0.12f, -1.02f, 0), 0.04f, 0.12f));
    }

    void Snowfall()
    {
        Cloud(0xC4D2E2);
        // The middle flake hangs lower. The comparison is exact, which works because both places
        // use the same literal; change them together.
        foreach (float x in (ReadOnlySpan<float>)[-0.54f, 0.06f, 0.62f])
            Add(0x5FB8F0, Wreath(Rod(default, new(0, 0.2f, 0), 0.055f, 0.045f), 6).Move(new(x, x == 0.06f ? -1.02f : -0.84f, 0)));
    }

    void Wind()
    {
        // Each leaf is drawn upright and then turned about its own centre, so x and y stay its
        // place whatever the turn.
        foreach (var (x, y, turn, color) in new[] { (-0.3f, 0.4f, 60, 0x62BC4E), (0.36f, -0.3f, 105, 0x3F9A46) })
            Add(color, Join(0.03f, Ball(x, y, 0, 0.3f, 0.58f, 0.09f), Rod(new(x, y, 0), new(x, y - 0.82f, 0), 0.07f, 0.04f))
                .Lean(new(x, y, 0), 0, turn));
        // The two arrows are half a turn apart, -36 and 144, and so chase each other round one
        // circle.
        Add(0x8EC0E6, Join(0.01f, Bow(0, 0, 0, 0.94f, 0.06f, 28).Tilt(-36), Bow(0, 0, 0, 0.94f, 0.06f, 28).Tilt(144)));
    }

    void Rainbow()
    {
        Ink[] bands = [0xE8483C, 0xFFA02E, 0xFFD83C, 0x4FB84E, 0x3F8FE6, 0x8A5CC8];
        // The first colour is outermost: the radius falls from 0.94 to 0.415 over six bands. More
        // bands need a smaller step.
        for (int i = 0; i < bands.Length; i++) Add(bands[i], Bow(0, -0.5f, 0, 0.94f - i * 0.105f, 0.07f, 90));
        // Covers the feet of the bow, which end at y -0.5 between x 0.415 and 0.94 on either side.
        Add(_white, Join(0.02f, Gem(0.56f, -0.56f, 0.06f, 0.3f, 0.24f, 0.24f, 8), Gem(0.84f, -0.6f, 0.04f, 0.28f, 0.2f, 0.22f, 8)).Twice());
    }

    void Snowman()
    {
        Add(0xF7FBFF, Join(0.02f, Ball(0, -0.5f, 0, 0.62f, 0.56f, 0.6f), Ball(0, 0.28f, 0, 0.46f, 0.44f, 0.44f)));
        // Hat, eyes and buttons share a colour and so form one piece. Each z follows the snow: at
        // y -0.3 the body is 0.56 deep, and the button sits at 0.58.
        Add(0x2E3444, Join(0.01f, Turned(0.6f, 0.02f, new(0, 0), new(0.46f, 0), new(0.46f, 0.06f), new(0.3f, 0.08f), new(0.28f, 0.48f),
            new(0, 0.48f)), Ball(0.16f, 0.36f, 0.4f, 0.06f, 0.07f, 0.05f).Twice(), Ball(0, -0.3f, 0.58f, 0.07f, 0.07f, 0.05f),
            Ball(0, -0.58f, 0.6f, 0.07f, 0.07f, 0.05f)));
        Add(0xF58A1A, Rod(new(0, 0.24f, 0.42f), new(0, 0.2f, 0.76f), 0.085f, 0.02f));
        Add(0xE0402E, Join(0.02f, Turned(-0.04f, 0.06f, new(0, -0.03f), new(0.42f, -0.03f), new(0.42f, 0.05f), new(0, 0.05f)),
            Rod(new(0.24f, -0.04f, 0.4f), new(0.3f, -0.42f, 0.54f), 0.09f, 0.1f)));
    }
}
