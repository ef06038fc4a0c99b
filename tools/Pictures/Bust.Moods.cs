/*
 * Adds the expressions, hands and figures used for reactions. Mood and the eyes change a face that
 * exists already: they read _makeUp or _face, so the face has to come first. The hands do without
 * a face: Skin adds the hand and Sleeve puts a cuff below it, with the same placement for both
 * where the hand is moved. Night and Buzzes make a _face of their own before they place eyes and
 * mouth on it. Signs such as tears, hearts and motion lines are separate coloured solids added
 * through Head.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>What answers and stickers show: faces that can be read from afar, hands, and figures that are no people.</summary>
sealed partial class Bust
{
    static readonly Ink Water = new(0x58BDF0, Gloss: 0.6f), Trace = 0x3D8FDB, Red = new(0xE8304A, Gloss: 0.4f);

    /// <summary>A bent line on the face.</summary>
    Solid Line(float x, float y, float half, float bend, float thick) =>
        Curve(thick, [.. Enumerable.Range(-3, 7).Select(i => _face.Front(x + half * i / 3, y + bend * i * i / 9))]);

    // ---- moods: they come after a face whose own mouth is "hidden" --------------

    public void Mood(string mouth)
    {
        // The face must have set its make-up by now. It is kept here, so that the mouth can be
        // drawn over it.
        var face = _makeUp!;
        Vector3 lips = Light(0x7E2A2E);
        // The mouth is chosen when a point is coloured, not in this call, so an unknown name
        // throws only once a point at the front is painted.
        _makeUp = (point, plain) =>
        {
            plain = face(point, plain);
            // The mouth is drawn around a height of -0.45. Dividing x and y by 1.75, as the grin
            // does, makes a mouth larger by that factor.
            float x = point.X, y = point.Y + 0.45f;
            return point.Z < 0 ? plain : mouth switch
            {
                "grin" => Mouth("laugh", x / 1.75f, y / 1.75f, lips, plain),
                "smile" => Bent(0.34f, 0.16f),
                "flat" => Bent(0.28f, 0),
                "unsure" => Bent(0.28f, -0.08f, -0.32f),
                "frown" => Bent(0.3f, -0.16f),
                "pout" => Bent(0.17f, -0.09f),
                "yawn" => new Vector2(x / 0.12f, (y + 0.02f) / 0.15f).Length() < 1 ? lips * 0.7f : plain,
                _ => throw new ArgumentException($"nobody's mouth is '{mouth}'"),
            };

            // Draws a bent stroke: half is its half width, a deep above zero lifts the corners,
            // and slant tilts the whole.
            Vector3 Bent(float half, float deep, float slant = 0)
            {
                // The share of the way to a corner, held between -1 and 1. Beyond a corner the
                // distance is therefore measured to the corner itself, which gives round ends. The
                // slope is that of the curve at this place.
                float share = Math.Clamp(x / half, -1, 1), slope = 2 * deep * share / half + slant;
                // For the smile, the middle is at -0.096 and the corners are at 0.064. Taking off
                // 0.6 keeps the mouth near its height however deep it bends.
                float above = y - deep * (share * share - 0.6f) - slant * share * half;
                // Dividing by the root turns the upright distance into about the nearest one.
                // Without it the stroke would get thin where it is steep: at the corners of the
                // smile the slope is 0.94 and the divisor 1.37.
                return new Vector2(x - share * half, above / Sqrt(1 + slope * slope)).Length() < 0.055f ? lips : plain;
            }
        };
    }

    /// <summary>
    /// The bend is above zero, so the ends are higher than the middle, like lowered lids.
    /// </summary>
    public void Asleep() => Head(Eye, Line(0.29f, -0.04f, 0.135f, 0.08f, 0.03f).Twice());
    /// <summary>
    /// Here the bend is below zero, and the eyes become arches.
    /// </summary>
    public void Laughing() => Head(Eye, Line(0.3f, 0.09f, 0.145f, -0.135f, 0.034f).Twice());

    public void Hearts()
    {
        // The outline is one half of a heart, and x is the middle it is laid around.
        foreach (float x in (ReadOnlySpan<float>)[-0.31f, 0.31f])
            Head(Red, _face.Cloth(0.06f, [new(0, -0.19f), new(0.22f, 0.05f), new(0.23f, 0.15f), new(0.13f, 0.22f), new(0, 0.14f)], x));
    }

    /// <summary>Large, pleading eyes.</summary>
    public void Begging()
    {
        // The eyes are made one by one and not doubled, because the glints must sit on the same
        // side in both. A mirrored eye would have its light from the other side.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var at = _face.Front(side * 0.3f, -0.02f);
            Vector2 glint = new(at.X - 0.05f, at.Y + 0.08f), small = new(at.X + 0.06f, at.Y - 0.09f);
            Head(Eye with { Gloss = 0.3f }, Ball(at.X, at.Y, at.Z - 0.02f, 0.17f, 0.2f, 0.06f), (point, dark) =>
            {
                Vector2 seen = new(point.X, point.Y);
                // The glints are brighter than full white, and are found by x and y alone.
                return (seen - glint).Length() < 0.062f || (seen - small).Length() < 0.036f ? new(1.3f) : dark;
            });
        }
    }

    /// <summary>
    /// Both ends are on the surface of the face, and the radius grows from 0.03 to 0.085, which
    /// gives the drop its shape.
    /// </summary>
    public void Tear() => Head(Water, Rod(_face.Front(0.4f, -0.12f), _face.Front(0.42f, -0.32f), 0.03f, 0.085f));

    /// <summary>Tears of joy.</summary>
    public void Tears() => Head(Water,
        Join(0.05f, Ball(0.72f, -0.06f, 0.5f, 0.13f, 0.15f, 0.12f), Ball(0.84f, -0.2f, 0.42f, 0.13f, 0.16f, 0.12f)).Twice());

    public void Snore()
    {
        // Two letters Z, the farther one larger. The line's thickness grows with the size, from
        // 0.034 to about 0.061.
        foreach (var (x, y, size) in new[] { (0.88f, 0.36f, 0.1f), (0.98f, 0.78f, 0.18f) })
            Head(Trace, Curve(size * 0.34f, new(x - size, y + size, 0.5f), new(x + size, y + size, 0.5f), new(x - size, y - size, 0.5f),
                new(x + size, y - size, 0.5f)));
    }

    /// <summary>A paper hat, and confetti.</summary>
    public void Party(Ink color, Ink stripes)
    {
        // A cone that is 0.5 wide at a height of 0.6 and almost a point at 1.42, where the ball
        // below is placed. Both lean around the origin by the same angles.
        Solid hat = Turned(0.6f, 0.02f, new(0, 0), new(0.5f, 0), new(0.02f, 0.82f), new(0, 0.82f));
        Head(color, hat.Lean(default, -4, -34), (point, plain) =>
        {
            // The rows depend on x as well as on height, so the stripes run at a slant.
            float row = point.Y * 2.8f + point.X * 3.6f;
            return row - Floor(row) < 0.45f ? Light(stripes) : plain;
        });
        Head(stripes, Gem(0, 1.42f, 0, 0.14f, 0.14f, 0.14f, 8).Lean(default, -4, -34));
        // Each piece turns by 70 times its x, so the confetti lies at various angles without any
        // chance: the picture is the same each time.
        foreach (var (x, y, ink) in new (float, float, Ink)[]
        {
            (-0.98f, 0.75f, 0xE8435A), (-0.7f, 1.12f, 0x3D8FDB), (1.14f, 0.55f, 0x37A372), (0.2f, 1.2f, 0xFFC93C), (-1.12f, 0.3f, 0x8A5CC8),
            (1.12f, 0.12f, 0xE8435A), (-1.08f, -0.2f, 0x37A372),
        })
            Head(ink, Box(x, y, 0.2f, 0.085f, 0.06f, 0.03f).Lean(new(x, y, 0.2f), 20, x * 70));
    }

    /// <summary>A hand at the chin, and a question mark.</summary>
    public void Wonder(Ink skin)
    {
        Solid fingers = Join(0.05f, Finger(0.2f, -0.76f, -0.2f, -0.7f, 0.11f, 0.88f), Finger(0.2f, -0.94f, -0.12f, -0.92f, 0.11f, 0.9f));
        Solid hand = Join(0.06f, Ball(0.24f, -0.9f, 0.8f, 0.28f, 0.28f, 0.2f), fingers, Finger(0.3f, -0.8f, 0.5f, -0.4f, 0.12f, 0.82f));
        // Added to _head directly, to mark the hand as skin. Its colour is given, so it does not
        // change _skinColor.
        _head.Add(new(hand, Light(skin), 0, IsSkin: true));
        // The curve runs from the left end over the top and down to the stem, and the ball below
        // it is the dot.
        Head(Trace, Curve(0.075f, new(0.72f, 0.84f, 0.5f), new(0.8f, 0.98f, 0.5f), new(0.98f, 0.98f, 0.5f), new(1.06f, 0.82f, 0.5f),
            new(0.92f, 0.62f, 0.5f), new(0.9f, 0.48f, 0.5f)));
        Head(Trace, Ball(0.9f, 0.22f, 0.5f, 0.095f, 0.095f, 0.095f));
    }

    /// <summary>A flower to say sorry.</summary>
    public void Flower(Ink petals)
    {
        Vector3 middle = new(0.5f, -0.56f, 0.95f);
        // Six petals stand 60 degrees apart. Their middles are 0.2 from one another and their
        // radius is 0.15, so neighbours overlap and leave no gaps.
        Head(petals, Join(0.02f, [.. Enumerable.Range(0, 6).Select(i => i * Tau / 6)
            .Select(turn => Ball(middle.X + Cos(turn) * 0.2f, middle.Y + Sin(turn) * 0.2f, middle.Z, 0.15f, 0.15f, 0.07f))]));
        Head(_gold, Ball(middle.X, middle.Y, middle.Z + 0.05f, 0.13f, 0.13f, 0.08f));
        Head(colors["leaf"], Rod(middle, new(0.36f, -1.5f, 0.9f), 0.05f, 0.05f));
    }

    // ---- hands alone ------------------------------------------------------------

    void Skin(Ink color, Solid solid)
    {
        // There is one skin colour for the whole picture, and a later call replaces it.
        _skinColor = Light(color);
        _skin.Add(solid);
    }

    /// <summary>
    /// Slightly thicker at the root than at the tip: a thickness of 0.12 gives radii of 0.126 and
    /// 0.114. The whole finger keeps one depth.
    /// </summary>
    static Solid Finger(float x, float y, float endX, float endY, float thick = 0.12f, float z = 0) =>
        Rod(new(x, y, z), new(endX, endY, z), thick * 1.05f, thick * 0.95f);

    /// <summary>Adds the sleeve of a hand that stands on its wrist.</summary>
    void Sleeve(Ink color, Func<Solid, Solid> place, float radius = 0.3f)
    {
        // Each part goes through place, so that cuff, sleeve and gold band move together. The cuff
        // reaches from -0.66 to -0.42 and the sleeve begins at -0.62, so white shows above it.
        Head(_white, place(Turned(-0.52f, 0.03f, new(0, -0.14f), new(radius, -0.14f), new(radius + 0.02f, 0.1f), new(0, 0.1f))));
        Head(color, place(Turned(-0.62f, 0.03f, new(0, -1.2f), new(radius + 0.22f, -1.2f), new(radius + 0.09f, 0), new(0, 0))));
        // The band is about 0.02 wider than the sleeve at this height, or it would be hidden
        // inside.
        Head(_gold, place(Turned(-0.78f, 0.03f, new(0, -0.1f), new(radius + 0.14f, -0.1f), new(radius + 0.125f, 0), new(0, 0))));
    }

    /// <summary>A pointing hand. Its fingertip is where the tutorial's windows expect it.</summary>
    public void Points(Ink skin, Ink sleeve)
    {
        // The first finger is the long one. The next three are short and lie 0.06 forward, as if
        // folded, and the last is the thumb.
        Skin(skin, Join(0.06f, Pebble(0.16f, -0.14f, 0, 0.58f, 0.5f, 0.27f, 2.6f), Finger(-0.27f, 0.1f, -0.27f, 0.94f, 0.18f),
            Finger(0.07f, 0.16f, 0.07f, 0.37f, 0.175f, 0.06f), Finger(0.38f, 0.14f, 0.38f, 0.34f, 0.165f, 0.06f),
            Finger(0.65f, 0.08f, 0.65f, 0.24f, 0.145f, 0.06f), Finger(-0.2f, -0.3f, -0.78f, 0.08f, 0.175f)));
        // Taking the offset from the point moves the sleeve by that offset, to the middle of this
        // hand.
        Sleeve(sleeve, solid => point => solid(point - new Vector3(0.16f, -0.1f, 0)), 0.42f);
    }

    public void Waves(Ink skin, Ink sleeve)
    {
        Skin(skin, Join(0.07f, Pebble(0, 0, 0, 0.43f, 0.46f, 0.2f, 2.6f), Finger(-0.31f, 0.3f, -0.46f, 0.92f),
            Finger(-0.11f, 0.38f, -0.15f, 1.12f), Finger(0.1f, 0.38f, 0.16f, 1.08f), Finger(0.3f, 0.3f, 0.45f, 0.82f, 0.11f),
            Finger(-0.28f, -0.18f, -0.78f, 0.22f, 0.14f)));
        Sleeve(sleeve, solid => solid);
        // Motion lines as arcs, with a radius and angles in degrees. Seven points span each one:
        // from 14 to 56 they are 7 degrees apart. The last arc is on the thumb's side.
        foreach (var (radius, from, to) in new[] { (0.92f, 14, 56), (1.1f, 20, 50), (1, 152, 186) })
            Head(Trace, Curve(0.04f, [.. Enumerable.Range(0, 7).Select(i => (from + (to - from) * i / 6f) * PI / 180)
                .Select(turn => new Vector3(Cos(turn) * radius, 0.25f + Sin(turn) * radius, 0))]));
    }

    public void Folds(Ink skin, Ink sleeve)
    {
        // The hand is seen from its edge, so the four fingers stand behind one another in depth.
        // It leans before it is doubled, which makes the two hands lean in opposite directions.
        Skin(skin, Join(0.05f, Pebble(0.14f, -0.05f, 0, 0.2f, 0.48f, 0.38f, 2.6f), Finger(0.13f, 0.2f, 0.12f, 0.84f, 0.105f, -0.27f),
            Finger(0.13f, 0.2f, 0.12f, 1.02f, 0.107f, -0.09f), Finger(0.13f, 0.2f, 0.12f, 1, 0.107f, 0.1f),
            Finger(0.13f, 0.2f, 0.12f, 0.86f, 0.105f, 0.28f), Finger(0.16f, -0.2f, 0.08f, 0.3f, 0.11f, 0.4f))
            .Lean(new(0.13f, 1, 0), 0, 5).Twice());
        Sleeve(sleeve, solid => solid.Lean(new(-0.2f, -0.3f, 0), 0, 34).Twice(), 0.26f);
    }

    public void Claps(Ink skin, Ink sleeve)
    {
        Solid hand = Join(0.05f, Pebble(0, 0, 0, 0.44f, 0.46f, 0.17f, 2.6f), Finger(-0.32f, 0.25f, -0.31f, 0.8f),
            Finger(-0.11f, 0.3f, -0.11f, 0.96f), Finger(0.11f, 0.3f, 0.11f, 0.93f), Finger(0.32f, 0.25f, 0.31f, 0.74f),
            Finger(-0.3f, -0.15f, -0.62f, 0.28f, 0.135f));
        // One hand is used twice, at different places and angles and 0.5 apart in depth, so that
        // one lies in front of the other.
        foreach (var (at, left) in new (Vector3, float)[] { (new(0.24f, -0.12f, 0.25f), 26), (new(-0.1f, 0.06f, -0.25f), 44) })
        {
            Skin(skin, Place(hand));
            Sleeve(sleeve, Place);

            // Shifts first and then turns around the origin. The other order would put the hands
            // elsewhere. The cast gives the lambda a type, which Lean needs.
            Solid Place(Solid solid) => ((Solid)(point => solid(point - at))).Lean(default, 0, left);
        }
        // Three short lines fan out from the hands, at about 108, 128 and 148 degrees.
        foreach (float turn in (ReadOnlySpan<float>)[1.88f, 2.23f, 2.58f])
            Head(Trace, Rod(new(Cos(turn) * 1.2f, Sin(turn) * 1.2f, 0), new(Cos(turn) * 1.42f, Sin(turn) * 1.42f, 0), 0.045f, 0.045f));
    }

    public void Heart(Ink skin, Ink sleeve)
    {
        Solid fingers = Curve(0.15f, new(0.1f, 0.42f, 0), new(0.28f, 0.7f, 0), new(0.56f, 0.74f, 0), new(0.78f, 0.46f, 0));
        Solid thumb = Curve(0.15f, new(0.12f, -0.6f, 0), new(0.44f, -0.34f, 0), new(0.72f, 0.04f, 0));
        // Finger, thumb and palm form half of the heart, and the mirrored half closes it.
        Skin(skin, Join(0.06f, fingers, thumb, Ball(0.82f, 0.16f, 0, 0.24f, 0.42f, 0.22f)).Twice());
        Sleeve(sleeve, solid => solid.Lean(default, 0, 40).Twice(), 0.24f);
        // The heart is cut from a flat plate around z = 0, as there is no face here to lay it on.
        Head(Red, ((Solid)(point => Abs(point.Z) - 0.02f)).Cloth(0.06f,
            [new(0, -0.26f), new(0.3f, 0.06f), new(0.31f, 0.21f), new(0.17f, 0.31f), new(0, 0.19f)]));
    }

    // ---- figures that are no people ---------------------------------------------

    /// <summary>The moon in a nightcap.</summary>
    public void Night(Ink cap, Ink rim)
    {
        // The second ball is 2 deep and the first only 0.5, so the cut goes right through and
        // leaves a crescent. Set this before the calls of Line and Front below, which read it.
        _face = Ball(0, -0.08f, 0, 1, 1, 0.5f).Cut(Ball(0.66f, 0.08f, 0, 0.88f, 0.86f, 2), 0.12f);
        Skin(0xFFD65A, Join(0.05f, _face, Ball(-0.22f, -0.2f, 0.1f, 0.16f, 0.13f, 0.13f)));
        Head(Eye, Line(-0.56f, -0.06f, 0.15f, 0.1f, 0.035f));
        Head(Lips, Line(-0.42f, -0.56f, 0.15f, 0.1f, 0.035f));
        Head(0xF59A4A, Ball(-0.68f, -0.32f, _face.Front(-0.68f, -0.32f).Z, 0.13f, 0.1f, 0.02f));
        // The cap leans by 24 degrees, and the rim must lean by the same angle. The hanging tip is
        // placed by hand and does not follow if this changes.
        Solid crown = Turned(0.66f, 0.03f, new(0, 0), new(0.54f, 0), new(0.3f, 0.5f), new(0, 0.55f)).Lean(default, 0, 24);
        Head(cap, Join(0.06f, crown, Rod(new(-0.38f, 1.04f, 0), new(0.34f, 1.04f, 0), 0.25f, 0.17f),
            Rod(new(0.34f, 1.04f, 0), new(0.72f, 0.62f, 0), 0.17f, 0.09f)));
        Head(rim, Turned(0.66f, 0.08f, new(0, -0.05f), new(0.54f, -0.05f), new(0.54f, 0.06f), new(0, 0.06f)).Lean(default, 0, 24));
        Head(rim, Gem(0.76f, 0.5f, 0, 0.17f, 0.17f, 0.17f, 8));
    }

    public void Buzzes()
    {
        Ink yellow = 0xFFC62E, wing = new(0xD4F0FC, Gloss: 0.4f);
        Solid sting = Rod(new(0.95f, -0.22f, -0.1f), new(1.24f, -0.26f, -0.1f), 0.1f, 0.02f);
        // Dark bands repeat about every 0.57 along x, and everything beyond 1 is dark, which
        // colours the sting whole.
        Head(yellow, Join(0.04f, Ball(0.3f, -0.2f, -0.1f, 0.8f, 0.6f, 0.56f), sting), (point, plain) =>
            Sin(point.X * 11 + 0.4f) > 0.1f || point.X > 1 ? Light(Eye) : plain);
        // The head is a solid of its own in front of the body, and eyes, cheeks and mouth are
        // placed on its surface.
        _face = Ball(-0.56f, 0, 0.12f, 0.56f, 0.54f, 0.52f);
        Skin(yellow, _face);
        Head(Lips, Line(-0.62f, -0.2f, 0.135f, 0.08f, 0.03f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The face looks to one side, with its middle at -0.62, so doubling around x = 0 would
            // not work. The eyes come to -0.83 and -0.41, the cheeks to -0.96 and -0.28.
            float x = -0.62f + side * 0.21f, cheek = -0.62f + side * 0.34f;
            Head(Eye with { Gloss = 0.6f }, Ball(x, 0.06f, _face.Front(x, 0.06f).Z - 0.01f, 0.085f, 0.12f, 0.05f));
            Head(0xF08A4A, Ball(cheek, -0.13f, _face.Front(cheek, -0.13f).Z, 0.08f, 0.06f, 0.015f));
            Head(Eye, Curve(0.035f, new(x, 0.42f, 0.2f), new(x + side * 0.07f, 0.72f, 0.24f), new(x + side * 0.2f, 0.84f, 0.28f)));
        }
        // Each wing leans around a point near its foot, so it stays on the body when the angle
        // changes.
        Head(wing, Gem(0.24f, 0.7f, 0.05f, 0.3f, 0.5f, 0.1f, 8).Lean(new(0.24f, 0.3f, 0), 0, 4));
        Head(wing, Gem(0.5f, 0.6f, -0.2f, 0.26f, 0.46f, 0.1f, 8).Lean(new(0.5f, 0.2f, 0), 0, -34));
    }
}
