/*
 * Puts hats and things worn with them on the head. Hat tilts each part around the point Crown, so
 * parts of one hat must be given the same angle or they drift apart. Peaks and badges go straight
 * to Head with positions of their own. No method here keeps state, so hats depend on one another
 * only by where they are, as with Bee, which is placed to sit on a hat.
 */
using static Pictures.Solids;

namespace Pictures;

sealed partial class Bust
{
    /// <summary>
    /// The point around which hats tilt. Moving it shifts every tilted hat.
    /// </summary>
    static readonly Vector3 Crown = new(0, 0.5f, 0);
    /// <summary>
    /// Cuts off the lower part of round hats, which would otherwise reach down over the face.
    /// </summary>
    static readonly Solid Below = Box(0, 0, 0, 2, 0.42f, 2);

    /// <summary>Adds a hat. It sits a little to the back, so that the eyes can be seen.</summary>
    void Hat(Ink color, Solid solid, float back = -7) => Head(color, solid.Lean(Crown, back));

    /// <summary>
    /// Leans the peak around a point of its own, not around Crown, so the tilt of the cap does not
    /// lift it.
    /// </summary>
    void Peak(Ink color, float y, float z, float wide) => Head(color, Ball(0, y, z, wide, 0.08f, 0.66f).Lean(new(0, 0.4f, 0.5f), 5));

    /// <summary>The peaked cap of a uniform.</summary>
    public void Peaked(Ink color, Ink band)
    {
        Hat(color, Turned(0.06f, 0.03f, new(0, 0.42f), new(0.84f, 0.42f), new(0.86f, 0.62f), new(1, 0.82f), new(0.95f, 0.93f),
            new(0.4f, 1), new(0, 1.01f)));
        // The band has a radius of about 0.885 where the cap has about 0.85, so it shows all
        // around.
        Hat(band, Turned(0.06f, 0.02f, new(0, 0.47f), new(0.885f, 0.47f), new(0.89f, 0.585f), new(0, 0.585f)));
        // A second, lower ball is cut out of the first, which leaves a thin curved shell.
        var peak = Ball(0, 0.45f, 0.4f, 0.72f, 0.1f, 0.68f).Cut(Ball(0, 0.31f, 0.28f, 0.72f, 0.13f, 0.68f));
        Head(new(0x2B3350, Gloss: 0.5f), peak.Lean(new(0, 0.45f, 0.5f), 8));
        Head(_gold, Join(0.03f, Ball(0, 0.8f, 0.94f, 0.1f, 0.1f, 0.06f), Ball(0.15f, 0.83f, 0.91f, 0.12f, 0.045f, 0.04f).Twice()));
    }

    /// <summary>
    /// Shares its name with the method that squeezes solids; the arguments tell them apart. All
    /// parts get an angle of 0, so this cap sits level.
    /// </summary>
    public void Flat(Ink color)
    {
        Hat(color, Gem(0, 0.6f, 0.04f, 0.94f, 0.36f, 0.96f, 10).Cut(Below), 0);
        Peak(color.Shade(0.86f), 0.45f, 0.46f, 0.64f);
        Hat(color.Shade(0.86f), Ball(0, 0.95f, 0.04f, 0.08f, 0.05f, 0.08f), 0);
    }

    public void Cap(Ink color)
    {
        Hat(color, Gem(0, 0.42f, -0.04f, 0.91f, 0.65f, 0.89f, 10).Cut(Below));
        Peak(color.Shade(0.8f), 0.46f, 0.62f, 0.58f);
        Hat(color.Shade(0.8f), Ball(0, 1.06f, -0.04f, 0.08f, 0.05f, 0.08f));
    }

    /// <summary>A helmet with a lamp.</summary>
    public void Helmet(Ink color)
    {
        var brim = Turned(0.46f, 0.03f, new(0, -0.02f), new(1, -0.03f), new(1, 0), new(0, 0.02f));
        var ridge = Box(0, 0.9f, -0.04f, 0.12f, 0.28f, 0.7f, 0.08f);
        // Only the dome is cut, before brim and ridge are joined to it, so the cut cannot take
        // anything from the brim.
        Hat(color with { Gloss = 0.35f }, Join(0.05f, Gem(0, 0.44f, -0.04f, 0.92f, 0.7f, 0.92f, 12, 8).Cut(Below), brim, ridge));
        Hat(_iron, Ball(0, 0.72f, 0.82f, 0.19f, 0.19f, 0.14f));
        // The glass is narrower than the iron behind it but reaches 0.04 further forward, so an
        // iron rim stays visible.
        Hat(new(0xFFF2B0, Gloss: 0.5f), Ball(0, 0.72f, 0.89f, 0.145f, 0.145f, 0.11f));
    }

    public void Straw(Ink color, Ink band)
    {
        // Crown, brim and band all lean by -9. Change the three together.
        Hat(color, Join(0.06f, Turned(0, 0.03f, new(0, 0.46f), new(0.82f, 0.46f), new(0.72f, 0.98f), new(0.5f, 1.06f), new(0, 1.08f)),
            Turned(0.47f, 0.025f, new(0, 0), new(0.8f, 0), new(1.2f, -0.06f), new(1.2f, -0.03f), new(0.8f, 0.04f), new(0, 0.04f))), -9);
        Hat(band, Turned(0, 0.02f, new(0, 0.55f), new(0.84f, 0.55f), new(0.81f, 0.7f), new(0, 0.7f)), -9);
    }

    /// <summary>A bee that sits on the hat.</summary>
    public void Bee()
    {
        // The stripes are counted from the middle of the bee at x = 0.36 and repeat about every
        // 0.14, so they must move with it.
        Head(_gold with { Gloss = 0 }, Ball(0.36f, 0.84f, 0.76f, 0.13f, 0.1f, 0.1f), (point, gold) =>
            Sin((point.X - 0.36f) * 45) > 0.25f ? Light(Eye) : gold);
        Head(_white, Join(0.02f, Ball(0.33f, 0.96f, 0.76f, 0.06f, 0.09f, 0.03f), Ball(0.43f, 0.95f, 0.76f, 0.05f, 0.08f, 0.03f)));
    }

    public void Woolly(Ink color, Ink rim)
    {
        Hat(color, Ball(0, 0.42f, -0.04f, 0.89f, 0.72f, 0.87f).Cut(Below).Knitted());
        // The rim is rounded by 0.08, which makes it stand out from the cap like a rolled edge.
        Hat(rim, Turned(0.52f, 0.08f, new(0, -0.07f), new(0.87f, -0.07f), new(0.86f, 0.09f), new(0, 0.09f)).Knitted());
        Hat(rim, Gem(0, 1.12f, -0.04f, 0.22f, 0.2f, 0.22f, 8));
    }

    public void Kerchief(Ink color, Ink dots)
    {
        var cloth = Pebble(0, 0.08f, -0.1f, 0.91f, 0.97f, 0.86f, 2.2f).Carved(new(0, 0.08f, -0.1f));
        var underChin = Ball(0.5f, -0.62f, 0.3f, 0.34f, 0.12f, 0.2f).Lean(new(0.5f, -0.62f, 0.3f), 0, 40);
        // Only the cloth over the head has dots; knot and ends are plain.
        Head(color, cloth.Cut(Ball(0, -0.22f, 0.8f, 0.72f, 0.7f, 0.86f), 0.05f), Dotted);
        Head(color, Join(0.06f, underChin.Twice(), Ball(0, -0.86f, 0.56f, 0.14f, 0.11f, 0.1f)));
        Head(color, Rod(new(0.06f, -0.9f, 0.58f), new(0.2f, -1.12f, 0.62f), 0.05f, 0.085f).Twice());

        Vector3 Dotted(Vector3 point, Vector3 plain)
        {
            const float apart = 0.32f;
            // Rows are bands of equal angle above and below a middle at a height of 0.15, so they
            // keep their width on the round head.
            float up = Atan2(point.Y - 0.15f, Sqrt(point.X * point.X + point.Z * point.Z)) / apart, row = Floor(up);
            // Rows near the top are shorter and get fewer dots: 17 in row 0, but 2 in row 4. The
            // number is whole, so that the pattern closes at the back, where the angle jumps.
            float around = Math.Max(1, Round(Tau * Cos((row + 0.5f) * apart) / 0.36f));
            // Every other row is shifted by half a dot.
            float turn = Atan2(point.X, point.Z) / Tau * around + row % 2 / 2;
            // Measured from the middle of the cell, a dot has a radius of about 0.22 of the cell.
            return new Vector2(turn - Floor(turn) - 0.5f, up - row - 0.5f).LengthSquared() < 0.05f ? Light(dots) : plain;
        }
    }

    /// <summary>The puffed hat of millers and bakers.</summary>
    public void Puffed(Ink color)
    {
        Hat(color, Join(0.03f, Gem(0, 0.88f, -0.04f, 0.98f, 0.34f, 0.94f, 10), Gem(0.5f, 0.94f, 0.16f, 0.44f, 0.28f, 0.46f, 8).Twice()));
        Hat(color, Turned(0.05f, 0.03f, new(0, 0.42f), new(0.85f, 0.42f), new(0.86f, 0.66f), new(0, 0.66f)));
    }

    public void Goggles(Ink strap, Ink glass)
    {
        // Strap, frame and glass share the angle of -14, steeper than that of other hats, which
        // lifts them above the eyes.
        Hat(strap, Turned(0.52f, 0.02f, new(0, -0.06f), new(0.86f, -0.06f), new(0.83f, 0.06f), new(0, 0.06f)), -14);
        Hat(new(0xC98A3C, Gloss: 0.4f), Ball(0.25f, 0.56f, 0.74f, 0.235f, 0.21f, 0.15f).Twice(), -14);
        Hat(glass with { Gloss = 1 }, Ball(0.25f, 0.56f, 0.82f, 0.175f, 0.155f, 0.1f).Twice(), -14);
    }

    /// <summary>A pencil behind the ear.</summary>
    public void Pencil()
    {
        Head(_gold with { Gloss = 0 }, Rod(new(0.82f, 0.16f, 0.22f), new(0.86f, 0.02f, -0.3f), 0.035f, 0.035f));
        // The point begins where the shaft ends and with the same radius, then narrows to 0.012.
        Head(colors["cut"], Rod(new(0.82f, 0.16f, 0.22f), new(0.81f, 0.185f, 0.31f), 0.035f, 0.012f));
    }
}
