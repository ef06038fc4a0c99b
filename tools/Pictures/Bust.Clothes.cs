/*
 * Dresses the bust by laying pieces of cloth over one torso. Torso builds the shape and keeps it
 * in _torso, and Lay, Buttons, Chain and Uniform take their outlines or positions from it, so a
 * garment that calls Torso must come before loose parts like Collar or Chain. Broad works only if
 * it is called before Torso, which reads _broad. Where pieces overlap, the one with the greater
 * thickness shows.
 */
using static Pictures.Solids;

namespace Pictures;

sealed partial class Bust
{
    /// <summary>
    /// No point is inside this solid until Torso has run, so cloth has nothing to lie on before
    /// that.
    /// </summary>
    Solid _torso = _ => 1;
    float _broad = 1;

    /// <summary>
    /// The optional dye gets a point and the plain colour and returns the colour to show there.
    /// </summary>
    void Torso(Ink color, Func<Vector3, Vector3, Vector3>? dye = null)
    {
        Vector3 middle = new(0, -2.02f, -0.05f);
        _torso = Pebble(middle.X, middle.Y, middle.Z, 1.1f * _broad, 1.1f, 0.62f, 2.4f).Carved(middle, 12, 11);
        Body(color, _torso, dye);
    }

    /// <summary>How broad the shoulders are. This has to come before the clothes.</summary>
    public void Broad(float size) => _broad = size;

    /// <summary>The x at which an outline begins if it crosses the middle.</summary>
    const float Over = -0.1f;

    /// <summary>
    /// Cuts a piece out of the torso's own surface, so it follows the shoulders. Give a piece that
    /// lies over another a larger thickness.
    /// </summary>
    void Lay(Ink color, float thick, params Vector2[] outline) => Body(color, _torso.Cloth(thick, outline));

    void Ring(Ink color, float radius, float thick, float y = -0.93f)
    {
        // The points are distance from the axis and height around y. The band is 0.1 high before
        // its rounding, and it leans around its own middle.
        var ring = Turned(y, thick, new(0.2f, -0.05f), new(radius, -0.05f), new(radius - 0.05f, 0.05f), new(0.2f, 0.05f));
        Body(color, ring.Lean(new(0, y, 0), 8));
    }

    void Buttons(float x, float y)
    {
        // The position is taken just above the torso, so that buttons are not hidden in the cloth.
        // One call gives a pair.
        var at = _torso.Front(x, y, 0.035f);
        Body(_gold, Ball(at.X, at.Y, at.Z, 0.058f, 0.058f, 0.04f).Twice());
    }

    public void Collar(Ink color)
    {
        Ring(color, 0.37f, 0.03f, -0.95f);
        Lay(color, 0.05f, new(0.04f, -0.95f), new(0.36f, -0.85f), new(0.34f, -1.12f), new(0.2f, -1.2f));
    }

    /// <summary>A coat with a tie.</summary>
    public void Coat(Ink color, Ink tie)
    {
        // The layers rise in this order: shirt 0.015, tie 0.035, lapels 0.045 and collar 0.05. A
        // tie thinner than the shirt would disappear.
        Torso(color);
        Lay(_white, 0.015f, new(Over, -0.8f), new(0.34f, -0.8f), new(0, -1.72f), new(Over, -1.72f));
        Lay(tie, 0.035f, new(Over, -1), new(0.08f, -1), new(0.055f, -1.12f), new(0.11f, -1.5f), new(0, -1.66f), new(Over, -1.66f));
        Collar(_white);
        Lay(color.Shade(0.85f), 0.045f, new(0.36f, -0.85f), new(0.56f, -0.9f), new(0.54f, -1.22f), new(0.42f, -1.26f), new(0.46f, -1.36f),
            new(0.02f, -1.8f), new(0, -1.72f), new(0.32f, -1.14f));
        Buttons(0.16f, -1.9f);
    }

    public void Uniform(Ink color, Ink tie)
    {
        Coat(color, tie);
        // The shoulder pieces are the torso itself, grown a little and limited to a box, so they
        // keep its curve. The box moves out with _broad: at 1.2 its middle is at 0.936.
        Body(_gold, _torso.Grown(0.045f).Only(Box(0.78f * _broad, -1.1f, -0.02f, 0.24f, 0.5f, 0.14f, 0.05f)).Twice());
    }

    /// <summary>The mayor's chain.</summary>
    public void Chain()
    {
        for (int i = -5; i <= 5; i++)
        {
            // The links hang in a parabola: the lowest is at -1.6 in the middle, and the outer
            // ones are at x = 0.52 on both sides and a height of -1.02. The medal hangs below the
            // lowest link.
            var at = _torso.Front(i * 0.104f, -1.6f + 0.0232f * i * i, 0.055f);
            Body(_gold, Ball(at.X, at.Y, at.Z, 0.06f, 0.06f, 0.06f));
        }
        var medal = _torso.Front(0, -1.74f, 0.06f);
        Body(_gold, Ball(0, medal.Y, medal.Z, 0.135f, 0.135f, 0.05f));
        Body(colors["red"], Ball(0, medal.Y, medal.Z + 0.04f, 0.07f, 0.07f, 0.03f));
    }

    public void Overalls(Ink shirt, Ink color)
    {
        Torso(shirt);
        // Bib, straps and pocket have the thicknesses 0.045, 0.05 and 0.065, so the straps lie on
        // the bib and the pocket stands out most.
        Lay(color, 0.045f, new(Over, -1.42f), new(0.42f, -1.42f), new(0.5f, -1.75f), new(0.9f, -2), new(0.9f, -2.6f), new(Over, -2.6f));
        Lay(color, 0.05f, new(0.3f, -1.5f), new(0.42f, -0.8f), new(0.6f, -0.8f), new(0.44f, -1.5f));
        Lay(color.Shade(0.9f), 0.065f, new(Over, -1.62f), new(0.2f, -1.62f), new(0.18f, -1.9f), new(Over, -1.94f));
        Buttons(0.36f, -1.5f);
    }

    public void Apron(Ink shirt, Ink color)
    {
        Torso(shirt);
        Lay(color, 0.045f, new(Over, -1.32f), new(0.36f, -1.32f), new(0.5f, -1.7f), new(0.85f, -1.95f), new(0.85f, -2.6f),
            new(Over, -2.6f));
        Lay(color, 0.045f, new(0.26f, -1.4f), new(0.28f, -0.8f), new(0.4f, -0.8f), new(0.36f, -1.4f));
    }

    /// <summary>A vest that can be seen from afar.</summary>
    public void Vest(Ink shirt, Ink color, Ink stripe)
    {
        Torso(shirt);
        Lay(color, 0.05f, new(0.05f, -1.5f), new(0.33f, -0.85f), new(0.78f, -0.85f), new(0.72f, -1.3f), new(0.8f, -2.6f),
            new(0.02f, -2.6f));
        Lay(stripe, 0.06f, new(0.44f, -0.85f), new(0.6f, -0.85f), new(0.55f, -1.3f), new(0.6f, -2.6f), new(0.43f, -2.6f),
            new(0.38f, -1.3f));
        Collar(shirt);
    }

    public void Jacket(Ink color, Ink stripe, Ink lining)
    {
        // The stripe is dyed into the torso and adds no thickness, so it runs around the body at
        // one height.
        Torso(color, (point, plain) => point.Y is > -1.75f and < -1.55f ? Light(stripe) : plain);
        Lay(color.Shade(0.75f), 0.012f, new(Over, -0.9f), new(0.02f, -0.9f), new(0.02f, -2.6f), new(Over, -2.6f));
        Ring(lining, 0.46f, 0.1f);
    }

    public void Shawl(Ink color, Ink stripes)
    {
        Torso(color);
        Body(color, _torso.Grown(0.07f), (point, plain) =>
        {
            // Stripes repeat every 0.294 in height and fall towards both sides, as x counts
            // without its sign. Floor keeps the pattern even below zero: at x = 0 and y = -1.42
            // the row is -4.828, its fraction is 0.172, and the point is striped.
            float row = point.Y * 3.4f + Abs(point.X) * 1.2f;
            return row - Floor(row) < 0.22f ? Light(stripes) : plain;
        });
        Ring(color, 0.4f, 0.08f);
    }

    /// <summary>
    /// Does not read _torso, so it works with whatever is worn below.
    /// </summary>
    public void Scarf(Ink color)
    {
        Ring(color, 0.44f, 0.07f);
        var end = Rod(new(0.04f, -1.1f, 0.5f), new(0.15f, -1.32f, 0.56f), 0.05f, 0.085f);
        Body(color, Join(0.05f, Ball(0, -1.06f, 0.46f, 0.13f, 0.11f, 0.1f), end.Twice()));
    }
}
