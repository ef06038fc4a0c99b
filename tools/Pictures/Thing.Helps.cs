/*
 * Builds the figures of helps and the small badges that mark them. With wraps a shape in an action
 * that, when run, draws the shape and then its badge on the same Thing. Badge bypasses Add: it
 * places its pieces itself and collects them in _badge, apart from the figure. Coal and Steam
 * start from a whole other figure, Flame or Engine, and add to it. The remaining methods compose
 * solids and hand them to Add.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>What makes work easier, and the badges that say how.</summary>
sealed partial class Thing
{
    /// <summary>
    /// Nothing is drawn here; the work waits until the returned action gets its Thing. It holds
    /// only the badge name and the shape, so it can serve several Things.
    /// </summary>
    static Action<Thing> With(string badge, Action<Thing> shape) => thing =>
    {
        shape(thing);
        thing.Badge(badge);
    };

    /// <summary>Always as large and in the same corner.</summary>
    void Badge(string kind)
    {
        // Colour and sign are chosen by two separate switches, so a new kind may need an arm in
        // both. An unknown name gets green and a question mark, "up" and "plus" use the default
        // green, and "hidden" has its own colour but the default sign.
        Ink color = kind switch { "clock" => 0x2F8BE6, "no" => 0xE0402E, "hidden" => 0x9A62E0, _ => 0x3DB04C };
        Solid sign = kind switch
        {
            "up" => Join(0.01f, Line(0, -0.48f, 0, 0.48f), Line(0, 0.5f, 0.4f, 0.1f).Twice()),
            "plus" => Join(0.01f, Line(0, -0.5f, 0, 0.5f), Line(-0.5f, 0, 0.5f, 0)),
            "no" => Join(0.01f, Line(-0.36f, -0.36f, 0.36f, 0.36f), Line(-0.36f, 0.36f, 0.36f, -0.36f)),
            "clock" => Join(0.01f, Line(0, 0, 0, 0.56f), Line(0, 0, 0.4f, -0.1f)),
            _ => Asked(0, 0, 0.3f, 0.6f),
        };
        // The larger white disc leaves a rim of 1.18 - 0.98 = 0.2 round the coloured one.
        Put(_white, Plate(0, 0.18f, Circle(0, 0, 1.18f, 24)));
        Put(color, Plate(0.1f, 0.16f, Circle(0, 0, 0.98f, 24)));
        Put(_white, sign);

        void Put(Ink color, Solid solid)
        {
            const float size = 0.32f;
            Piece piece = new(solid, Bust.Light(color), 0);
            // The left matrix applies first, so the sign shrinks about its own middle and then
            // moves; the other way round the offset would shrink too. The disc's right edge lands
            // at 0.49 + 1.18 * 0.32, about 0.87.
            piece.Place(Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(0.49f, -0.47f, 1), size);
            _badge.Add(piece);
        }

        // The depth 0.3 puts the strokes in front of the coloured disc, whose face is at 0.1 +
        // 0.16 = 0.26.
        static Solid Line(float fromX, float fromY, float toX, float toY) =>
            Rod(new(fromX, fromY, 0.3f), new(toX, toY, 0.3f), 0.13f, 0.13f);
    }

    /// <summary>
    /// Offsets and radii are multiplied by size, so the sign scales about (x, y, z). The curve
    /// starts at (0.47, 0.36), where the bow ends 100 degrees from its top; change the bow's radius
    /// or angle and the two come apart.
    /// </summary>
    static Solid Asked(float x, float y, float z, float size) =>
        Join(0.02f * size, Ball(x, y - 0.88f * size, z, 0.24f * size, 0.24f * size, 0.24f * size),
            Bow(x, y + 0.44f * size, z, 0.48f * size, 0.22f * size, 100),
            Curve(0.22f * size, new(x + 0.47f * size, y + 0.36f * size, z), new(x + 0.3f * size, y + 0.1f * size, z),
            new(x, y - 0.1f * size, z), new(x, y - 0.34f * size, z)));

    void Question() => Add(0xE0402E, Asked(0, 0, 0, 0.9f));

    void Gift(Ink color, Ink ribbon)
    {
        // The test ignores height, so the ribbon runs down the sides and crosses on top; box and
        // lid share it to stay in line.
        Predicate<Vector3> bands = point => Abs(point.X) < 0.16f || Abs(point.Z) < 0.16f;
        Add(color, Box(0, -0.34f, 0, 0.7f, 0.6f, 0.7f, 0.03f), ribbon, bands);
        Add(color, Box(0, 0.34f, 0, 0.8f, 0.16f, 0.8f, 0.03f), ribbon, bands);
        Add(ribbon, Bow(0, 0, 0, 0.2f, 0.08f, 180).Tilt(-50).Move(new(0.24f, 0.66f, 0)).Twice());
    }

    void Station()
    {
        Add(0xFFE9C4, Box(0, -0.3f, 0, 0.92f, 0.44f, 0.5f));
        Add(0xE8603C, Box(0, 0.2f, 0, 1.02f, 0.1f, 0.6f, 0.03f));
        Add(0xFFF3DC, Box(0, 0.2f, 0.14f, 0.34f, 0.72f, 0.42f));
        // Turned works round the upright axis through the origin, so the roof is made there and
        // then moved onto the tower, whose top is also at 0.2 + 0.72 = 0.92.
        Add(0x2F74DC, Turned(0.92f, 0.02f, new(0, 0), new(0.5f, 0), new(0, 0.5f)).Move(new(0, 0, 0.14f)));
        Add(_white, Plate(0.57f, 0.04f, Circle(0, 0.56f, 0.22f)));
        Add(0x3A4458, Join(0.01f, Rod(new(0, 0.56f, 0.61f), new(0, 0.7f, 0.61f), 0.035f, 0.035f),
            Rod(new(0, 0.56f, 0.61f), new(0.1f, 0.56f, 0.61f), 0.035f, 0.035f)));
        Add(0x4F9CCB, Join(0.01f, Box(0, -0.42f, 0.56f, 0.18f, 0.3f, 0.02f), Box(0.62f, -0.26f, 0.5f, 0.16f, 0.2f, 0.02f).Twice()));
    }

    void Mug()
    {
        // Leaning about the bow's own middle changes only where it points: from up to the right.
        Add(0xE8503C, Bow(0.5f, -0.06f, 0, 0.34f, 0.1f, 100).Lean(new(0.5f, -0.06f, 0), 0, -90));
        // The cutter rises past the rim, 0.8 against 0.5, so no skin is left over the hollow.
        Add(0xE8503C, Turned(0, 0.03f, new(0, -0.7f), new(0.5f, -0.7f), new(0.6f, 0.5f), new(0, 0.5f))
            .Cut(Turned(0, 0, new(0, 0.36f), new(0.5f, 0.36f), new(0.5f, 0.8f), new(0, 0.8f))));
        // The drink starts at the hollow's floor, 0.36, and its radius of 0.51 reaches just into
        // the wall at 0.5, leaving no gap.
        Add(0x6B3A22, Turned(0.4f, 0, new(0, -0.04f), new(0.51f, -0.04f), new(0.51f, 0), new(0, 0)));
        Add(_white, Curve(0.08f, new(0, 0.6f, 0), new(0.1f, 0.72f, 0), new(-0.06f, 0.84f, 0), new(0.04f, 0.98f, 0)));
    }

    /// <summary>
    /// The bore reaches past the disc's edge, which opens the hole into a crescent.
    /// </summary>
    void Moon() => Add(0xFFC93C, Plate(0, 0.2f, Circle(0, 0, 1, 24), 0.02f).Cut(Bore(0.46f, 0.26f, 0.8f)));

    void Shelves()
    {
        Add(0x2F74DC, Join(0.01f, Box(0.84f, 0, 0.36f, 0.07f, 1, 0.07f).Twice(), Box(0.84f, 0, -0.36f, 0.07f, 1, 0.07f).Twice()));
        foreach (float y in (ReadOnlySpan<float>)[-0.82f, 0.06f, 0.94f]) Add(0xD9995C, Box(0, y, 0, 0.9f, 0.07f, 0.46f));
        // Goods stand on the boards: -0.46 - 0.29 = -0.75, the top of the board at -0.82 + 0.07.
        // Moving a shelf means moving its goods.
        Add(0xE0402E, Box(-0.4f, -0.46f, 0.04f, 0.32f, 0.29f, 0.32f));
        Add(0xFFB52E, Box(0.38f, -0.5f, 0.04f, 0.28f, 0.25f, 0.32f));
        Add(0x3DB04C, Box(-0.1f, 0.42f, 0.04f, 0.42f, 0.29f, 0.32f));
    }

    void Wagon()
    {
        Ink red = 0xE0402E;
        Add(red, Box(0, -0.16f, 0, 1, 0.34f, 0.46f));
        // The ribs are darker because in the same red they would hardly show against the side.
        for (int i = -2; i <= 2; i++) Add(red.Shade(0.72f), Box(i * 0.46f, -0.16f, 0.46f, 0.05f, 0.34f, 0.05f));
        Add(0x3A4458, Join(0.01f, Box(0, -0.55f, 0, 1.08f, 0.08f, 0.4f), Plate(0.36f, 0.09f, Circle(0.58f, -0.72f, 0.26f)).Twice()));
        Add(0xD5DCE6, Plate(0.46f, 0.04f, Circle(0.58f, -0.72f, 0.11f, 10)).Twice());
        Add(0xFFB52E, Box(-0.6f, 0.42f, 0.04f, 0.32f, 0.3f, 0.34f));
        Add(0x2F8BE6, Box(0.06f, 0.5f, -0.04f, 0.3f, 0.38f, 0.34f));
        Add(0x3DB04C, Box(0.64f, 0.36f, 0.06f, 0.26f, 0.24f, 0.3f));
        Add(0xD9995C, Box(-0.42f, 0.9f, 0, 0.26f, 0.2f, 0.26f));
    }

    void Saw()
    {
        // Fifteen points run right to left, with tips at even i; the odd count makes the row end
        // on a tip as well.
        var teeth = Enumerable.Range(0, 15).Select(i => new Vector2(0.3f - i * 0.1f, i % 2 == 0 ? -0.4f : -0.2f));
        Add(new(0xB4C0CF, Gloss: 0.4f), Plate(0, 0.05f, [new(0.4f, 0.36f), .. teeth, new(-1.14f, 0.06f)]).Tilt(42));
        Add(0xE8803C, Plate(0, 0.13f, [new(0.36f, 0.36f), new(0.8f, 0.36f), new(0.96f, 0.14f), new(0.88f, -0.4f), new(0.66f, -0.42f),
            new(0.36f, -0.3f)], 0.05f).Cut(Box(0.64f, -0.02f, 0, 0.11f, 0.18f, 1)).Tilt(42));
    }

    void Coal()
    {
        Flame();
        foreach (var (x, y, z) in new[] { (-0.62f, -0.84f, 0.3f), (0.1f, -0.92f, 0.4f), (0.7f, -0.84f, 0.2f) })
            Add(new(0x39414F, Gloss: 0.3f), Gem(x, y, z, 0.42f, 0.32f, 0.34f, 7, 4));
    }

    void Steam()
    {
        Engine();
        // The first puff overlaps the chimney of Engine, which ends at 0.64 + 0.5 = 1.14 and
        // stands at the same depth, 0.2.
        foreach (var (x, y, size) in new[] { (0.14f, 1.26f, 0.26f), (0.56f, 1.34f, 0.38f), (1.08f, 1.26f, 0.4f), (1.5f, 1, 0.28f) })
            Add(0xF7FAFF, Gem(x, y, 0.2f, size, size, size, 10));
    }

    void Trumpet()
    {
        Solid bell = Turned(0, 0.02f, new(0, -0.4f), new(0.1f, -0.4f), new(0.14f, 0.1f), new(0.46f, 0.5f), new(0, 0.5f))
            .Tilt(90).Move(new(-0.5f, 0.16f, 0));
        // The bows, of radius 0.28 round y = -0.12, meet the upper tube at 0.16 and the lower one
        // at -0.4.
        Solid tube = Join(0.01f, Rod(new(-0.4f, 0.16f, 0), new(1, 0.16f, 0), 0.09f, 0.09f), Bow(0.46f, -0.12f, 0, 0.28f, 0.08f, 90)
            .Lean(new(0.46f, -0.12f, 0), 0, -90), Bow(-0.2f, -0.12f, 0, 0.28f, 0.08f, 90).Lean(new(-0.2f, -0.12f, 0), 0, 90),
            Rod(new(-0.2f, -0.4f, 0), new(0.46f, -0.4f, 0), 0.08f, 0.08f));
        Add(new(0xFFC22E, Gloss: 0.6f), Join(0.02f, bell, tube).Tilt(-24));
        for (int i = -1; i <= 1; i++)
            Add(0xE8EDF4, Rod(new(0.13f + i * 0.24f, -0.46f, 0), new(0.13f + i * 0.24f, 0.42f, 0), 0.09f, 0.09f).Tilt(-24));
    }

    void Television()
    {
        Add(_iron, Rod(new(0.04f, 0.5f, 0), new(0.44f, 1, 0), 0.045f, 0.045f).Twice());
        Add(0xC7683B, Box(0, -0.12f, 0, 0.98f, 0.7f, 0.4f, 0.1f));
        Add(new(0x4FB4F0, Gloss: 0.6f), Box(-0.18f, -0.12f, 0.39f, 0.64f, 0.5f, 0.05f, 0.04f));
        Add(_gold, Join(0.01f, Ball(0.72f, 0.2f, 0.4f, 0.11f, 0.11f, 0.06f), Ball(0.72f, -0.12f, 0.4f, 0.11f, 0.11f, 0.06f)));
    }

    void Bin()
    {
        // Adding 1 keeps the turn positive for %. The 14 must stay even, or the stripes would not
        // match where Atan2 jumps from half a turn to minus half.
        Add(0x5FAE6A, Turned(0, 0.02f, new(0, -0.9f), new(0.52f, -0.9f), new(0.68f, 0.46f), new(0, 0.46f)), 0x42874E, point =>
            (Atan2(point.Z, point.X) / Tau + 1) * 14 % 2 < 0.8f);
        Add(0x3A4458, Join(0.01f, Turned(0.58f, 0.03f, new(0, -0.08f), new(0.76f, -0.08f), new(0.66f, 0.1f), new(0, 0.16f)),
            Bow(0, 0.68f, 0, 0.17f, 0.06f, 90)));
    }

    void Shoe()
    {
        Add(_white, Join(0.08f, Box(-0.1f, -0.52f, 0, 0.86f, 0.12f, 0.34f, 0.1f), Ball(0.7f, -0.5f, 0, 0.34f, 0.14f, 0.34f)));
        // The wide blend of 0.2 melts leg and foot together. The cuts then flatten the opening at
        // 0.62 - 0.3 = 0.32 and the underside at -0.9 + 0.36 = -0.54.
        Add(0xE0402E, Join(0.2f, Rod(new(-0.6f, -0.2f, 0), new(-0.56f, 0.26f, 0), 0.32f, 0.29f),
            Rod(new(-0.4f, -0.2f, 0), new(0.66f, -0.36f, 0), 0.34f, 0.24f)).Cut(Box(-0.56f, 0.62f, 0, 0.5f, 0.3f, 1))
            .Cut(Box(0, -0.9f, 0, 2, 0.36f, 1)));
        for (int i = 0; i < 3; i++)
            Add(_white, Rod(new(-0.14f + i * 0.2f, 0.12f - i * 0.07f, -0.14f), new(-0.14f + i * 0.2f, 0.1f - i * 0.07f, 0.2f), 0.055f,
                0.055f));
    }

    void Wand()
    {
        Add(0x4A3F8C, Rod(new(-0.9f, -0.9f, 0), new(0.1f, 0.1f, 0), 0.11f, 0.11f));
        Add(_white, Rod(new(0.1f, 0.1f, 0), new(0.32f, 0.32f, 0), 0.125f, 0.125f));
        foreach (var (x, y, size) in new[] { (0.6f, 0.62f, 0.44f), (-0.28f, 0.62f, 0.25f), (0.74f, -0.2f, 0.25f) })
            Add(0xFFC22E, Plate(0, 0.12f, Star(x, y, size), 0.03f));
    }
}
