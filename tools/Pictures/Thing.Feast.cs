/*
 * Models festive and lucky things, each from Add calls that pair an ink with a solid. Flat things
 * are outlines cut with Plate and stacked by z; round ones come from Turned, Ball or Gem. Tilt
 * turns about the origin, so a solid that must turn elsewhere is moved afterwards, as in Popper,
 * or given to Lean with a point of its own. Popper, Shower and Surprise share Confetti, which
 * takes its inks from Bright.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>What luck and feasts bring.</summary>
sealed partial class Thing
{
    static readonly Ink[] Bright = [0xE0402E, 0x2F8BE6, 0xFFC22E, 0x3DB04C, 0x9A62E0];

    void Leaf()
    {
        Vector2[] half = [new(0, 1), new(0.17f, 0.64f), new(0.36f, 0.74f), new(0.27f, 0.26f), new(0.52f, 0.5f), new(0.58f, 0.38f),
            new(0.9f, 0.44f), new(0.78f, 0.2f), new(0.94f, 0.08f), new(0.48f, -0.3f), new(0.54f, -0.46f), new(0.07f, -0.38f),
            new(0.07f, -0.94f)];
        // The left half is the right one mirrored and read backwards, so the outline goes round
        // once without crossing itself. Skip(1) drops the tip, which lies on the axis and would
        // come twice: 13 + 12 = 25 corners.
        Add(0xE8582A, Plate(0, 0.1f, [.. half, .. half.Skip(1).Reverse().Select(each => each * new Vector2(-1, 1))], 0.02f));
        Add(0xB83A1A, Join(0.01f, Rod(new(0, -0.4f, 0.1f), new(0, 0.56f, 0.1f), 0.04f, 0.02f),
            Rod(new(0, -0.3f, 0.1f), new(0.56f, 0.2f, 0.1f), 0.04f, 0.02f).Twice()));
    }

    void GlowingStar()
    {
        Add(0xFFC22E, Plate(0, 0.2f, Star(0, 0, 0.9f), 0.06f));
        Add(0xFFE27A, Plate(0.16f, 0.08f, Star(0, 0, 0.56f), 0.03f));
    }

    void Sparkles()
    {
        foreach (var (x, y, size) in new[] { (0.24f, -0.06f, 0.86f), (-0.66f, 0.62f, 0.4f), (-0.6f, -0.68f, 0.36f) })
            Add(0xFFC22E, Plate(0, 0.16f, Star(x, y, size, 4, 0.34f), 0.02f));
    }

    void Popper()
    {
        Vector3 tip = new(-0.86f, -0.86f, 0);
        // The cone's point is at the origin, so Tilt turns it about that point and Move then
        // carries it to tip; in the other order it would swing away. Stripes go by distance from
        // tip, which the turn leaves alone.
        Add(0x2F74DC, Turned(0, 0.02f, new(0, 0), new(0.52f, 1.24f), new(0, 1.24f)).Tilt(-42).Move(tip), 0xFFC22E, point =>
            (point - tip).Length() / 0.24f % 2 < 1);
        Confetti(new(-0.36f, 0.7f), new(0.02f, 0.96f), new(0.46f, 0.86f), new(0.9f, 0.62f), new(0.88f, 0.06f), new(0.62f, -0.34f),
            new(0.36f, 0.36f));
        Add(0xE0402E, Curve(0.06f, new(0, 0.2f, 0), new(0, 0.44f, 0.06f), new(0.14f, 0.56f, 0), new(0.1f, 0.74f, 0)));
        Add(0x3DB04C, Curve(0.06f, new(0.2f, 0, 0), new(0.44f, 0, 0.06f), new(0.54f, 0.12f, 0), new(0.74f, 0.2f, 0)));
    }

    void Confetti(params Vector2[] places)
    {
        for (int i = 0; i < places.Length; i++)
        {
            Vector3 at = new(places[i], 0);
            // The index sets ink and angles, so the same places give the same picture, and the
            // sixth piece starts again with the first ink. Turning about its own middle keeps a
            // piece in place.
            Add(Bright[i % Bright.Length], Box(at.X, at.Y, 0, 0.12f, 0.09f, 0.04f).Lean(at, i * 40, i * 55));
        }
    }

    void Shower()
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            Vector3 middle = new(side * 0.5f, 0.36f, 0);
            // The box's top is at -0.14 + 0.5 = 0.36, the ball's middle, so the upper half is
            // left, and the inner ball hollows it to a shell about 0.08 thick. Leaning comes last,
            // so the cut edge turns along and both halves open towards x 0.
            Add(side < 0 ? 0xFFB52E : 0xE0402E, Gem(middle.X, middle.Y, 0, 0.5f, 0.5f, 0.5f, 12, 8)
                .Cut(Box(middle.X, -0.14f, 0, 1, 0.5f, 1)).Cut(Ball(middle.X, middle.Y, 0, 0.42f, 0.42f, 0.42f))
                .Lean(middle, 0, side * -32));
        }
        Confetti(new(-0.6f, 0), new(-0.3f, 0.22f), new(0, 0.02f), new(0.34f, 0.2f), new(0.62f, -0.04f), new(-0.44f, -0.42f),
            new(-0.08f, -0.38f), new(0.28f, -0.3f), new(0.5f, -0.62f), new(-0.24f, -0.8f), new(0.1f, -0.8f));
    }

    void Balloon()
    {
        Add(new(0xE83A3A, Gloss: 0.9f), Join(0.08f, Ball(0, 0.34f, 0, 0.62f, 0.7f, 0.62f),
            Rod(new(0, -0.3f, 0), new(0, -0.4f, 0), 0.08f, 0.13f)));
        Add(0x8492A8, Curve(0.04f, new(0, -0.44f, 0), new(0.08f, -0.62f, 0), new(-0.06f, -0.84f, 0), new(0.04f, -1.06f, 0)));
    }

    void Surprise()
    {
        Add(0x9A62E0, Box(0, -0.46f, 0, 0.66f, 0.46f, 0.6f, 0.03f), 0xFFC22E, point => Abs(point.X) < 0.15f);
        // The lid turns about a line at the back edge of the box, so its front rises. That turn
        // leaves x alone, so the same test carries the ribbon across the lid.
        Add(0x8450CC, Box(0, 0.16f, -0.3f, 0.74f, 0.12f, 0.66f, 0.03f).Lean(new(0, 0.1f, -0.6f), -34), 0xFFC22E, point =>
            Abs(point.X) < 0.15f);
        Add(0xFFC22E, Plate(0.1f, 0.1f, Star(0, 0.4f, 0.46f), 0.03f));
        Confetti(new(-0.66f, 0.42f), new(0.68f, 0.46f), new(-0.5f, 0.86f), new(0.54f, 0.9f));
    }

    void Flame()
    {
        Vector2[] outline = [new(0.1f, 1.1f), new(0.34f, 0.62f), new(0.5f, 0.3f), new(0.62f, 0.46f), new(0.74f, -0.06f), new(0.7f, -0.5f),
            new(0.42f, -0.88f), new(0, -1), new(-0.42f, -0.88f), new(-0.7f, -0.5f), new(-0.7f, -0.02f), new(-0.46f, 0.4f),
            new(-0.16f, 0.66f)];
        Add(0xF0502A, Plate(0, 0.2f, outline, 0.05f));
        // Scaling pulls towards the origin, so the shifts bring the feet back near each other, at
        // -1, -0.94 and -0.88, while the tips drop from 1.1 to 0.49 and -0.12.
        Add(0xFFA02E, Plate(0.16f, 0.1f, [.. outline.Select(each => each * 0.68f + new Vector2(0, -0.26f))], 0.03f));
        Add(0xFFE27A, Plate(0.24f, 0.08f, [.. outline.Select(each => each * 0.36f + new Vector2(0, -0.52f))], 0.03f));
    }

    void Clover()
    {
        Add(0x2E8A3C, Rod(new(0, 0, -0.06f), new(0.34f, -1, -0.06f), 0.08f, 0.08f));
        // Melted mirrors at x 0, so the lobe must become a heart while upright, before it is
        // turned to its quarter.
        for (int i = 0; i < 4; i++)
            Add(0x44B04E, Ball(0.18f, 0.46f, 0, 0.27f, 0.46f, 0.13f).Tilt(-8).Melted(0.03f).Tilt(45 + i * 90));
    }

    void DeskBell()
    {
        Add(0x8C4A2A, Turned(-0.62f, 0.03f, new(0, -0.12f), new(0.98f, -0.12f), new(0.9f, 0.12f), new(0, 0.12f)));
        // The box reaches up to the ball's middle at -0.48, which leaves a dome with its rim sunk
        // just below the base's top at -0.47.
        Add(_gold with { Gloss = 0.7f }, Ball(0, -0.48f, 0, 0.82f, 0.86f, 0.82f).Cut(Box(0, -1.48f, 0, 2, 1, 2)));
        Add(_gold, Join(0.01f, Rod(new(0, 0.3f, 0), new(0, 0.52f, 0), 0.07f, 0.07f), Ball(0, 0.56f, 0, 0.2f, 0.11f, 0.2f)));
    }

    void MoneyBag()
    {
        Add(0xC88A4A, Join(0.12f, Gem(0, -0.34f, 0, 0.8f, 0.68f, 0.66f, 12, 8),
            Turned(0.5f, 0.02f, new(0, -0.3f), new(0.2f, -0.2f), new(0.38f, 0.24f), new(0, 0.24f))));
        Add(0xE0402E, Turned(0.38f, 0.06f, new(0, -0.05f), new(0.25f, -0.05f), new(0.25f, 0.05f), new(0, 0.05f)));
        Add(_gold, Plate(0.62f, 0.08f, Circle(0.08f, -0.34f, 0.42f)));
        Add(0xFFF0A8, Plate(0.7f, 0.04f, [new(0.08f, -0.08f), new(0.29f, -0.34f), new(0.08f, -0.6f), new(-0.13f, -0.34f)]));
    }
}
