/*
 * Builds the figures that tell of work and its progress: awards, clocks, signs, charts and
 * vehicles. As a rule a method models its parts upright round the origin, then tilts or leans
 * them, and gives them to Add with an ink. Parts added in separate calls don't know of each other,
 * so those that belong together must get the same tilt and matching depths. Stopwatch builds on
 * Dial, and Engine draws a complete figure that Steam extends.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>What tells how the work goes.</summary>
sealed partial class Thing
{
    void Crown()
    {
        Add(_gold, Plate(0, 0.2f, [new(-0.72f, -0.6f), new(0.72f, -0.6f), new(0.95f, 0.46f), new(0.46f, 0), new(0, 0.7f), new(-0.46f, 0),
            new(-0.95f, 0.46f)]));
        // Darker than the crown, so that the band shows against the same gold.
        Add(_gold.Shade(0.85f), Box(0, -0.62f, 0.02f, 0.76f, 0.15f, 0.22f, 0.04f));
        Add(0xE0402E, Join(0.01f, Ball(0.95f, 0.54f, 0, 0.15f, 0.15f, 0.15f).Twice(), Ball(0, 0.8f, 0, 0.17f, 0.17f, 0.17f)));
        Add(new(0x2F8BE6, Gloss: 0.6f), Ball(0, -0.14f, 0.2f, 0.16f, 0.2f, 0.1f));
    }

    void Tools()
    {
        // The cutter spans y from 0.68 to 1.28, past the head's top at 1.10, so the jaw is open
        // upwards.
        Solid head = Plate(-0.14f, 0.1f, Circle(0, 0.74f, 0.36f, 12)).Cut(Box(0, 0.98f, 0, 0.14f, 0.3f, 1));
        Add(new(0x9FACBE, Gloss: 0.4f), Join(0.02f, head, Box(0, -0.2f, -0.14f, 0.13f, 0.76f, 0.09f),
            Plate(-0.14f, 0.1f, Circle(0, -0.9f, 0.24f, 12))).Tilt(40));
        // The two tools cross without touching: the spanner's front is at -0.04, the handle's back
        // at 0.16 - 0.13 = 0.03.
        Add(0xE8603C, Box(0, -0.22f, 0.16f, 0.13f, 0.82f, 0.13f, 0.05f).Tilt(-40));
        // The with makes a copy, so the shared _iron keeps its own gloss.
        Add(_iron with { Gloss = 0.3f }, Join(0.02f, Box(-0.08f, 0.72f, 0.16f, 0.3f, 0.19f, 0.19f, 0.04f),
            Box(0.36f, 0.72f, 0.16f, 0.16f, 0.25f, 0.24f, 0.04f)).Tilt(-40));
    }

    void Stopwatch()
    {
        Add(_iron, Join(0.01f, Box(0, 1.02f, 0, 0.13f, 0.16f, 0.12f), Box(0, 1.2f, 0, 0.24f, 0.09f, 0.16f),
            Box(0, 1.06f, 0, 0.1f, 0.12f, 0.1f).Tilt(-40)));
        Dial(0xE0402E);
        // A quarter from twelve to three o'clock; default is the dial's middle. Its face at 0.13
        // lies over the dial's at 0.10, and the hand at 0.18 over both.
        Add(0x7CC98A, Plate(0.08f, 0.05f, [default, new(0, 0.66f), new(0.36f, 0.58f), new(0.58f, 0.36f), new(0.66f, 0)]));
        Add(0x3A4458, Join(0.01f, Rod(new(0, 0, 0.18f), new(0, 0.6f, 0.18f), 0.075f, 0.06f), Ball(0, 0, 0.18f, 0.12f, 0.12f, 0.06f)));
    }

    void Dial(Ink rim)
    {
        // The cutter's back is at 0.25 - 0.16 = 0.09, so it sinks a recess into the disc, whose
        // front is at 0.18, and leaves the rim standing. The white face ends at 0.10 and just
        // covers the floor.
        Add(rim, Plate(0, 0.18f, Circle(0, 0, 0.96f, 18), 0.03f).Cut(Plate(0.25f, 0.16f, Circle(0, 0, 0.79f, 18))));
        Add(_white, Plate(0.04f, 0.06f, Circle(0, 0, 0.8f, 18)));
        // Quarter turns from the top put the marks at twelve, three, six and nine.
        for (int i = 0; i < 4; i++) Add(_ink, Ball(0.64f * Sin(i * PI / 2), 0.64f * Cos(i * PI / 2), 0.1f, 0.075f, 0.075f, 0.03f));
    }

    void Hourglass()
    {
        // The and binds tighter than the or: sand lies below -0.38, and again between 0.06 and
        // 0.42 above the waist.
        Add(new(0xC4E8F8, Gloss: 0.6f), Turned(0, 0.01f, new(0, -0.76f), new(0.54f, -0.76f), new(0.5f, -0.4f), new(0.1f, 0),
            new(0.5f, 0.4f), new(0.54f, 0.76f), new(0, 0.76f)), 0xFFB52E, point => point.Y is < -0.38f or > 0.06f and < 0.42f);
        foreach (float y in (ReadOnlySpan<float>)[-0.86f, 0.86f])
            Add(0xC7683B, Turned(y, 0.03f, new(0, -0.09f), new(0.7f, -0.09f), new(0.7f, 0.09f), new(0, 0.09f)));
    }

    void Bolt() => Add(0xFFC22E, Plate(0, 0.18f,
        [new(0.14f, 1), new(-0.62f, -0.14f), new(-0.08f, -0.14f), new(-0.3f, -1), new(0.62f, 0.24f), new(0.08f, 0.24f), new(0.48f, 1)],
        0.03f));

    void Done()
    {
        Add(0x3DB04C, Box(0, 0, 0, 0.92f, 0.92f, 0.22f, 0.14f));
        // The stroke's middle lies on the board's front face, 0.22, so half its thickness stands
        // out.
        Add(_white, Curve(0.14f, new(-0.46f, 0, 0.22f), new(-0.12f, -0.34f, 0.22f), new(0.48f, 0.4f, 0.22f)));
    }

    void Ranking()
    {
        // The blocks share a base at -0.9: a block's middle is its half height less 0.9, here 0.6
        // - 0.9 = -0.3. Keep to that when changing a height.
        Add(0x2F8BE6, Box(-0.64f, -0.3f, 0, 0.29f, 0.6f, 0.3f));
        Add(0xFFB52E, Box(0, 0, 0, 0.29f, 0.9f, 0.3f));
        Add(0xE8503C, Box(0.64f, -0.5f, 0, 0.29f, 0.4f, 0.3f));
    }

    void Chart()
    {
        Add(_white, Box(0, 0, 0, 1, 0.84f, 0.1f, 0.06f));
        Add(0xB9C6DA, Join(0.01f, Box(-0.76f, 0, 0.1f, 0.04f, 0.66f, 0.04f), Box(0, -0.62f, 0.1f, 0.8f, 0.04f, 0.04f)));
        // The line ends at (0.52, 0.36), close to the middle of the triangle's rear edge, so line
        // and arrowhead join.
        Add(0xE0402E, Join(0.02f, Curve(0.09f, new(-0.6f, -0.36f, 0.18f), new(-0.2f, 0.08f, 0.18f), new(0.1f, -0.14f, 0.18f),
            new(0.52f, 0.36f, 0.18f)), Plate(0.18f, 0.08f, [new(0.78f, 0.66f), new(0.32f, 0.52f), new(0.66f, 0.2f)])));
    }

    void Target()
    {
        // The distance leaves z out, so the rings carry on round the edge. White fills 0.26 to 0.5
        // and 0.74 to 0.97; the centre, the ring between and a thin rim stay red.
        Add(0xE0402E, Plate(0, 0.14f, Circle(0, 0, 1, 20)), _white, point =>
            new Vector2(point.X, point.Y).Length() is > 0.26f and < 0.5f or > 0.74f and < 0.97f);
        Add(_gold, Rod(new(0, 0, 0.14f), new(0.4f, 0.5f, 0.6f), 0.05f, 0.075f));
        // Starts nine tenths along the shaft and goes on in nearly the same direction.
        Add(0x2F74DC, Rod(new(0.36f, 0.45f, 0.55f), new(0.56f, 0.7f, 0.8f), 0.1f, 0.2f));
    }

    void Scroll()
    {
        Add(0xF9E7BF, Box(0, 0, 0, 0.66f, 0.84f, 0.05f));
        Add(0xE3BC78, Join(0.01f, Rod(new(-0.74f, 0.86f, 0.04f), new(0.74f, 0.86f, 0.04f), 0.15f, 0.15f),
            Rod(new(-0.74f, -0.86f, 0.04f), new(0.74f, -0.86f, 0.04f), 0.15f, 0.15f)));
        // The last line is shorter but starts at the same left edge, -0.2 - 0.26 = 0 - 0.46. It
        // ends at 0.06, which leaves room for the seal that begins at 0.12.
        for (int row = 0; row < 3; row++)
            Add(0xA98258, Box(row == 2 ? -0.2f : 0, 0.46f - row * 0.34f, 0.06f, row == 2 ? 0.26f : 0.46f, 0.065f, 0.03f));
        Add(0xE0402E, Plate(0.1f, 0.06f, Circle(0.32f, -0.44f, 0.2f, 10)));
    }

    void Briefcase()
    {
        Add(_iron, Bow(0, 0.42f, 0, 0.28f, 0.08f, 90));
        Add(0xB0662F, Box(0, -0.14f, 0, 0.96f, 0.62f, 0.28f, 0.07f));
        // Larger than the case by 0.01 at the sides and in front, so the seam shows on the
        // surface.
        Add(0x87481F, Box(0, 0, 0, 0.97f, 0.05f, 0.29f));
        Add(_gold, Box(0.46f, 0, 0.29f, 0.1f, 0.14f, 0.04f).Twice());
    }

    void Finish()
    {
        Add(0xC7683B, Rod(new(-0.82f, -1, 0), new(-0.82f, 1, 0), 0.085f, 0.085f));
        var cloth = Box(0.1f, 0.36f, 0, 0.88f, 0.58f, 0.05f);
        // A Solid is a function from a point to a distance, so shifting the point in z by a sine
        // of x makes the cloth wave. The bend, with a slope of up to 0.13 * 4 = 0.52, lets the
        // value outgrow the real distance, and 0.8 scales it back. The check counts cells from the
        // cloth's lower left corner, four across and three up; cell (0, 0) is dark.
        Add(_white, point => cloth(point - new Vector3(0, 0, 0.13f * Sin(point.X * 4))) * 0.8f, 0x3A4458, point =>
            ((int)Floor((point.X + 0.78f) / 0.44f) + (int)Floor((point.Y + 0.22f) / 0.387f)) % 2 == 0);
    }

    void Arrow() => Add(0x3DB04C, Plate(0, 0.22f,
        [new(0, 1), new(0.88f, 0.08f), new(0.38f, 0.08f), new(0.38f, -0.9f), new(-0.38f, -0.9f), new(-0.38f, 0.08f), new(-0.88f, 0.08f)],
        0.04f));

    void Shield()
    {
        Add(0x2563B8, Plate(0, 0.14f, Outline(1), 0.03f));
        // The smaller outline leaves a border, and the layers' faces rise in steps of 0.06: 0.14,
        // 0.20 and 0.26 for the star.
        Add(0x3F97F0, Plate(0.1f, 0.1f, Outline(0.8f), 0.02f));
        Add(_white, Plate(0.2f, 0.06f, Star(0, 0, 0.46f), 0.02f));

        static Vector2[] Outline(float size) =>
            [.. new Vector2[] { new(0, 1), new(0.82f, 0.74f), new(0.78f, -0.16f), new(0.46f, -0.7f), new(0, -1), new(-0.46f, -0.7f),
                new(-0.78f, -0.16f), new(-0.82f, 0.74f) }.Select(each => each * size)];
    }

    void Bell()
    {
        // The bell is solid, so just the part of the ball below the rim at -0.62 shows.
        Add(0xC98A1E, Ball(0, -0.66f, 0, 0.2f, 0.2f, 0.2f));
        Add(_gold, Turned(0, 0.02f, new(0, -0.62f), new(0.84f, -0.62f), new(0.84f, -0.48f), new(0.58f, -0.18f), new(0.52f, 0.34f),
            new(0.3f, 0.68f), new(0, 0.76f)));
        Add(_gold, Ball(0, 0.84f, 0, 0.15f, 0.15f, 0.15f));
    }

    void Glass()
    {
        Add(new(0xBFE6FA, Gloss: 0.8f), Plate(0, 0.06f, Circle(-0.2f, 0.24f, 0.6f)));
        // Same middle as the lens; the ring reaches from 0.49 to 0.75 and so hides the lens's edge
        // at 0.6.
        Add(0x2F74DC, Bow(-0.2f, 0.24f, 0, 0.62f, 0.13f, 180));
        Add(0xE8803C, Rod(new(0.34f, -0.3f, 0), new(0.84f, -0.8f, 0), 0.13f, 0.17f));
    }

    void Pin()
    {
        Add(0xE0402E, Join(0.06f, Ball(0, 0.36f, 0, 0.62f, 0.62f, 0.5f), Rod(new(0, 0.2f, 0), new(0, -0.98f, 0), 0.47f, 0.04f)));
        Add(_white, Ball(0, 0.38f, 0.4f, 0.27f, 0.27f, 0.16f));
    }

    void Bubble()
    {
        // The tail's upper edge at -0.4 lies inside the box, which ends at -0.5, so no gap can
        // open.
        Add(0x2F8BE6, Join(0.02f, Box(0, 0.16f, 0, 0.98f, 0.66f, 0.16f, 0.15f),
            Plate(0, 0.14f, [new(-0.56f, -0.4f), new(0, -0.4f), new(-0.58f, -0.92f)])));
        for (int i = -1; i <= 1; i++) Add(_white, Ball(i * 0.46f, 0.16f, 0.16f, 0.15f, 0.15f, 0.08f));
    }

    void Dice()
    {
        Add(_white, Box(0, 0, 0, 0.8f, 0.8f, 0.8f, 0.12f));
        // The remainder picks the column and the quotient the row: i = 2 gives x = -0.42 and y =
        // 0.42. The fifth pip is the red one in the middle.
        for (int i = 0; i < 5; i++)
            Add(i == 4 ? 0xE0402E : 0x3A4458, Ball(i == 4 ? 0 : i % 2 * 0.84f - 0.42f, i == 4 ? 0 : i / 2 * 0.84f - 0.42f, 0.8f, 0.15f,
                0.15f, 0.03f));
        // Steps from -1 to 1 without 0, for two pips on the right face and two on top. The pips
        // are flat, 0.03, along the direction their face looks.
        for (int i = -1; i <= 1; i += 2)
        {
            Add(0x3A4458, Ball(0.8f, i * 0.36f, i * -0.36f, 0.03f, 0.15f, 0.15f));
            Add(0x3A4458, Ball(i * 0.4f, 0.8f, i * 0.3f, 0.15f, 0.03f, 0.15f));
        }
    }

    void Suitcase()
    {
        Add(_iron, Join(0.02f, Box(0.26f, 0.8f, 0, 0.06f, 0.3f, 0.06f).Twice(), Box(0, 1.06f, 0, 0.32f, 0.08f, 0.08f, 0.03f)));
        Add(0xF08A2E, Box(0, -0.16f, 0, 0.7f, 0.8f, 0.34f, 0.12f));
        for (int i = -1; i <= 1; i++) Add(0xD9701E, Box(i * 0.36f, -0.16f, 0.33f, 0.055f, 0.62f, 0.04f));
        Add(0x3A4458, Ball(0.5f, -1, 0.1f, 0.12f, 0.12f, 0.12f).Twice());
    }

    void Warning()
    {
        Add(0xFFB91E, Plate(0, 0.16f, [new(0, 0.78f), new(0.86f, -0.74f), new(-0.86f, -0.74f)], 0.13f));
        Add(0x3A3440, Join(0.01f, Rod(new(0, 0.3f, 0.17f), new(0, -0.2f, 0.17f), 0.125f, 0.085f),
            Ball(0, -0.54f, 0.17f, 0.12f, 0.12f, 0.08f)));
    }

    void Info()
    {
        Add(0x2F8BE6, Plate(0, 0.18f, Circle(0, 0, 0.98f, 20), 0.02f));
        Add(_white, Join(0.01f, Ball(0, 0.5f, 0.18f, 0.17f, 0.17f, 0.08f), Rod(new(0, 0.1f, 0.16f), new(0, -0.5f, 0.16f), 0.14f, 0.14f)));
    }

    void Stop()
    {
        Add(0xE0402E, Plate(0, 0.18f, Circle(0, 0, 0.98f, 20), 0.02f));
        Add(_white, Box(0, 0, 0.18f, 0.6f, 0.17f, 0.07f, 0.04f));
    }

    /// <summary>
    /// Four red and four white parts, an eighth of a turn each. The extra 0.0625 is half a part,
    /// which centres red on the axes: at angle 0 the value is 4.25 % 1 = 0.25, the middle of 0 to
    /// 0.5.
    /// </summary>
    void Lifebuoy() => Add(_white, Bow(0, 0, 0, 0.68f, 0.29f, 180), 0xE0402E, point =>
        (Atan2(point.Y, point.X) / Tau + 1.0625f) * 4 % 1 < 0.5f);

    void Blocks()
    {
        // Places 0.62 apart with half sizes of 0.3 leave gaps of 0.02.
        foreach (var (x, y, color) in new[] { (-0.62f, -0.32f, 0x2F8BE6), (0, -0.32f, 0x2F8BE6), (0.62f, -0.32f, 0xF58A1A),
            (0, 0.3f, 0x2F8BE6), (0.62f, 0.3f, 0xF58A1A) })
            Add(color, Box(x, y, 0, 0.3f, 0.3f, 0.3f, 0.05f));
    }

    void Pad()
    {
        // The wide blend of 0.15 makes the grips flow out of the body.
        Add(0x6B5BD0, Join(0.15f, Box(0, 0.1f, 0, 0.74f, 0.4f, 0.2f, 0.18f), Rod(new(0.66f, 0.1f, 0), new(0.84f, -0.46f, 0), 0.3f, 0.22f)
            .Twice()));
        Add(_white, Join(0.01f, Box(-0.5f, 0.12f, 0.24f, 0.2f, 0.07f, 0.06f), Box(-0.5f, 0.12f, 0.24f, 0.07f, 0.2f, 0.06f)));
        Add(0xFFC22E, Ball(0.4f, 0, 0.24f, 0.11f, 0.11f, 0.08f));
        Add(0xFF6A5A, Ball(0.64f, 0.24f, 0.24f, 0.11f, 0.11f, 0.08f));
    }

    void Rocket()
    {
        // The rocket is modelled upright and the Tilt comes last on its parts, because the nose
        // box and the mirrored fins rely on the upright axis.
        Solid body = Turned(0, 0.02f, new(0, -0.62f), new(0.28f, -0.62f), new(0.42f, -0.1f), new(0.36f, 0.44f), new(0.2f, 0.8f), new(0, 1));
        Add(_white, body.Tilt(-38));
        // The nose is the body again, swollen by 0.015 so that red covers white, and kept just
        // above y = 1 - 0.5 = 0.5.
        Add(0xE0402E, body.Grown(0.015f).Only(Box(0, 1, 0, 1, 0.5f, 1)).Tilt(-38));
        Add(0xE0402E, Plate(0, 0.07f, [new(0.3f, -0.1f), new(0.74f, -0.5f), new(0.74f, -0.86f), new(0.24f, -0.56f)]).Twice()
            .Tilt(-38));
        Add(new(0x2F8BE6, Gloss: 0.8f), Ball(0, 0.16f, 0.36f, 0.2f, 0.2f, 0.1f).Tilt(-38));
        Add(0xFFB52E, Rod(new(0, -0.7f, 0), new(0, -1.12f, 0), 0.2f, 0.05f).Tilt(-38));
    }

    void Engine()
    {
        Add(0x2F74DC, Box(0, 0.3f, -0.9f, 0.7f, 0.62f, 0.3f, 0.06f));
        Add(0xE0402E, Box(0, 0.94f, -0.86f, 0.82f, 0.08f, 0.42f, 0.06f));
        Add(0x2F74DC, Plate(-0.1f, 0.6f, Circle(0, 0.12f, 0.6f)));
        Add(0x3A4458, Plate(0.48f, 0.08f, Circle(0, 0.12f, 0.5f)));
        Add(_iron, Box(0, -0.52f, -0.2f, 0.4f, 0.14f, 0.7f));
        // Steam sets its puffs by this chimney's top, so a change here has to be matched there.
        Add(0x3A4458, Turned(0.64f, 0.02f, new(0, 0), new(0.15f, 0), new(0.17f, 0.32f), new(0.25f, 0.36f), new(0.25f, 0.5f), new(0, 0.5f))
            .Move(new(0, 0, 0.2f)));
        Add(new(0xFFE27A, Gloss: 0.5f), Ball(0, 0.14f, 0.58f, 0.23f, 0.23f, 0.12f));
        Add(0xE0402E, Box(0, -0.64f, 0.36f, 0.84f, 0.17f, 0.3f, 0.03f));
        Add(_iron, Join(0.01f, Ball(0.5f, -0.64f, 0.7f, 0.17f, 0.17f, 0.08f).Twice(), Box(0.46f, -0.88f, 0, 0.12f, 0.2f, 0.5f).Twice()));
    }

    void Rails()
    {
        // Sleepers and rails lean about the origin by the same angles and so stay in one plane;
        // leaning a sleeper about its own middle would break up the track.
        for (int i = -2; i <= 2; i++) Add(0xA5683B, Box(0, i * 0.42f, 0, 0.68f, 0.12f, 0.07f).Lean(default, -20, -32));
        Add(new(0x8492A8, Gloss: 0.4f), Box(0.38f, 0, 0.13f, 0.07f, 1.08f, 0.08f).Twice().Lean(default, -20, -32));
    }

    void Signal()
    {
        Add(_iron, Box(0, -0.9f, 0, 0.09f, 0.3f, 0.09f));
        Add(0x3A4458, Box(0, 0.16f, 0, 0.42f, 0.88f, 0.22f, 0.1f));
        // The lamps are 0.54 apart round 0.16, the middle of the housing.
        foreach (var (y, color) in new[] { (0.7f, 0xF0402E), (0.16f, 0xFFC22E), (-0.38f, 0x3DC45A) })
            Add(new(color, Gloss: 0.5f), Ball(0, y, 0.22f, 0.22f, 0.22f, 0.1f));
    }

    void Card()
    {
        Add(_white, Box(0, 0, 0, 1, 0.7f, 0.08f, 0.06f));
        // Slightly larger than the card, 1.005 against 1 and a face at 0.09 against 0.08, so the
        // band covers the card's edge.
        Add(0x2F8BE6, Box(0, 0.52f, 0.01f, 1.005f, 0.19f, 0.08f, 0.05f));
        Add(0xF0B98C, Ball(-0.54f, 0.04f, 0.1f, 0.19f, 0.2f, 0.08f));
        Add(0xE0402E, Box(-0.54f, -0.38f, 0.09f, 0.28f, 0.17f, 0.05f, 0.04f));
        for (int row = 0; row < 2; row++) Add(_ink, Box(0.36f, -0.02f - row * 0.34f, 0.09f, row == 0 ? 0.4f : 0.3f, 0.07f, 0.03f));
    }
}
