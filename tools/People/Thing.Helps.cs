using static People.Solids;

namespace People;

/// <summary>What makes work easier, and the badges that say how.</summary>
sealed partial class Thing
{
    static Action<Thing> With(string badge, Action<Thing> shape) => thing =>
    {
        shape(thing);
        thing.Badge(badge);
    };

    void Badge(string kind)
    {
        const float x = 0.95f, y = -0.62f, z = 0.75f;
        Add(_white, Plate(z, 0.08f, Circle(x, y, 0.5f, 20)));
        Add(kind switch { "clock" => 0x2F8BE6, "no" => 0xE0402E, "hidden" => 0x9A62E0, _ => 0x3DB04C },
            Plate(z + 0.06f, 0.08f, Circle(x, y, 0.41f, 20)));
        Add(_white, kind switch
        {
            "up" => Join(0.01f, Line(0, -0.2f, 0, 0.2f), Line(0, 0.22f, -0.17f, 0.04f), Line(0, 0.22f, 0.17f, 0.04f)),
            "plus" => Join(0.01f, Line(0, -0.22f, 0, 0.22f), Line(-0.22f, 0, 0.22f, 0)),
            "no" => Join(0.01f, Line(-0.16f, -0.16f, 0.16f, 0.16f), Line(-0.16f, 0.16f, 0.16f, -0.16f)),
            "clock" => Join(0.01f, Line(0, 0, 0, 0.25f), Line(0, 0, 0.18f, -0.04f)),
            _ => Asked(x, y, z + 0.14f, 0.28f),
        });

        Solid Line(float fromX, float fromY, float toX, float toY) =>
            Rod(new(x + fromX, y + fromY, z + 0.14f), new(x + toX, y + toY, z + 0.14f), 0.062f, 0.062f);
    }

    static Solid Asked(float x, float y, float z, float size) =>
        Join(0.02f * size, Ball(x, y - 0.88f * size, z, 0.24f * size, 0.24f * size, 0.24f * size),
            Bow(x, y + 0.44f * size, z, 0.48f * size, 0.22f * size, 100),
            Curve(0.22f * size, new(x + 0.47f * size, y + 0.36f * size, z), new(x + 0.3f * size, y + 0.1f * size, z),
            new(x, y - 0.1f * size, z), new(x, y - 0.34f * size, z)));

    void Question() => Add(0xE0402E, Asked(0, 0, 0, 0.9f));

    void Gift(Ink color, Ink ribbon)
    {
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
        Add(0x2F74DC, Turned(0.92f, 0.02f, new(0, 0), new(0.5f, 0), new(0, 0.5f)).Move(new(0, 0, 0.14f)));
        Add(_white, Plate(0.57f, 0.04f, Circle(0, 0.56f, 0.22f)));
        Add(0x3A4458, Join(0.01f, Rod(new(0, 0.56f, 0.61f), new(0, 0.7f, 0.61f), 0.035f, 0.035f),
            Rod(new(0, 0.56f, 0.61f), new(0.1f, 0.56f, 0.61f), 0.035f, 0.035f)));
        Add(0x4F9CCB, Join(0.01f, Box(0, -0.42f, 0.56f, 0.18f, 0.3f, 0.02f), Box(0.62f, -0.26f, 0.5f, 0.16f, 0.2f, 0.02f).Twice()));
    }

    void Mug()
    {
        Add(0xE8503C, Bow(0.5f, -0.06f, 0, 0.34f, 0.1f, 100).Lean(new(0.5f, -0.06f, 0), 0, -90));
        Add(0xE8503C, Turned(0, 0.03f, new(0, -0.7f), new(0.5f, -0.7f), new(0.6f, 0.5f), new(0, 0.5f))
            .Cut(Turned(0, 0, new(0, 0.36f), new(0.5f, 0.36f), new(0.5f, 0.8f), new(0, 0.8f))));
        Add(0x6B3A22, Turned(0.4f, 0, new(0, -0.04f), new(0.51f, -0.04f), new(0.51f, 0), new(0, 0)));
        Add(_white, Curve(0.08f, new(0, 0.6f, 0), new(0.1f, 0.72f, 0), new(-0.06f, 0.84f, 0), new(0.04f, 0.98f, 0)));
    }

    void Wagon()
    {
        Add(0xE0402E, Box(0, 0, 0, 1, 0.5f, 0.42f, 0.04f), 0xFFE9C4, point => Abs(point.Y + 0.2f) < 0.06f);
        Add(0x5A6375, Box(0, 0.54f, 0, 1.04f, 0.1f, 0.46f, 0.05f));
        for (int i = -1; i <= 1; i++) Add(new(0xBFE6FA, Gloss: 0.5f), Box(i * 0.6f, 0.18f, 0.42f, 0.21f, 0.17f, 0.02f));
        foreach (float x in (ReadOnlySpan<float>)[-0.6f, 0.6f]) Add(0x39414F, Plate(0.32f, 0.1f, Circle(x, -0.58f, 0.22f)));
    }

    void Saw()
    {
        Vector2[] teeth = [.. Enumerable.Range(0, 13).Select(i => new Vector2(-0.98f + i * 0.11f, i % 2 == 0 ? -0.3f : -0.14f))];
        Add(new(0xB4BFCC, Gloss: 0.4f), Plate(0, 0.07f, [.. teeth, new(0.4f, 0.34f), new(-0.98f, 0.02f)]).Tilt(-35));
        Add(0xC7683B, Box(0.64f, 0.02f, 0, 0.34f, 0.36f, 0.14f, 0.1f).Cut(Box(0.68f, 0.02f, 0, 0.14f, 0.15f, 1, 0.08f))
            .Tilt(-35));
    }

    void Moon() => Add(0xFFC93C, Plate(0, 0.2f, Circle(0, 0, 1, 24), 0.02f).Cut(Bore(0.46f, 0.26f, 0.8f)));

    void Shelves()
    {
        Add(0x2F74DC, Join(0.01f, Box(0.84f, 0, 0.36f, 0.07f, 1, 0.07f).Twice(), Box(0.84f, 0, -0.36f, 0.07f, 1, 0.07f).Twice()));
        foreach (float y in (ReadOnlySpan<float>)[-0.82f, 0.06f, 0.94f]) Add(0xD9995C, Box(0, y, 0, 0.9f, 0.07f, 0.46f));
        Add(0xE0402E, Box(-0.4f, -0.46f, 0.04f, 0.32f, 0.29f, 0.32f));
        Add(0xFFB52E, Box(0.38f, -0.5f, 0.04f, 0.28f, 0.25f, 0.32f));
        Add(0x3DB04C, Box(-0.1f, 0.42f, 0.04f, 0.42f, 0.29f, 0.32f));
    }

    void Steam() => Add(0xDFE8F2, Join(0.02f, Gem(-0.34f, -0.2f, 0, 0.6f, 0.52f, 0.5f, 10), Gem(0.4f, -0.3f, 0.1f, 0.5f, 0.42f, 0.44f, 10),
        Gem(0.16f, 0.26f, -0.05f, 0.56f, 0.5f, 0.5f, 10), Gem(0.72f, 0.72f, 0, 0.26f, 0.24f, 0.26f, 8)));

    void Trumpet()
    {
        Solid bell = Turned(0, 0.02f, new(0, -0.4f), new(0.1f, -0.4f), new(0.14f, 0.1f), new(0.46f, 0.5f), new(0, 0.5f))
            .Tilt(90).Move(new(-0.5f, 0.16f, 0));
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
        Add(0x5FAE6A, Turned(0, 0.02f, new(0, -0.9f), new(0.52f, -0.9f), new(0.68f, 0.46f), new(0, 0.46f)), 0x42874E, point =>
            (Atan2(point.Z, point.X) / Tau + 1) * 14 % 2 < 0.8f);
        Add(0x3A4458, Join(0.01f, Turned(0.58f, 0.03f, new(0, -0.08f), new(0.76f, -0.08f), new(0.66f, 0.1f), new(0, 0.16f)),
            Bow(0, 0.68f, 0, 0.17f, 0.06f, 90)));
    }

    void Shoe()
    {
        Add(_white, Join(0.08f, Box(-0.1f, -0.52f, 0, 0.86f, 0.12f, 0.34f, 0.1f), Ball(0.7f, -0.5f, 0, 0.34f, 0.14f, 0.34f)));
        Add(0xE0402E, Join(0.2f, Rod(new(-0.6f, -0.2f, 0), new(-0.56f, 0.26f, 0), 0.32f, 0.29f),
            Rod(new(-0.4f, -0.2f, 0), new(0.66f, -0.36f, 0), 0.34f, 0.24f)).Cut(Box(-0.56f, 0.62f, 0, 0.5f, 0.3f, 1))
            .Cut(Box(0, -0.9f, 0, 2, 0.36f, 1)));
        for (int i = 0; i < 3; i++)
            Add(_white, Rod(new(-0.14f + i * 0.2f, 0.12f - i * 0.07f, -0.14f), new(-0.14f + i * 0.2f, 0.1f - i * 0.07f, 0.2f), 0.055f,
                0.055f));
    }

    void Clock()
    {
        Dial(0x2F8BE6);
        Add(0x3A4458, Join(0.01f, Rod(new(0, 0, 0.18f), new(0, 0.52f, 0.18f), 0.075f, 0.065f),
            Rod(new(0, 0, 0.18f), new(0.36f, -0.2f, 0.18f), 0.075f, 0.065f)));
    }

    /// <summary>One arrow or two that go round.</summary>
    void Again(Ink color, int arrows)
    {
        for (int i = 0; i < arrows; i++)
            Add(color, Join(0.01f, Bow(0, 0, 0, 0.7f, 0.16f, arrows == 2 ? 58 : 130),
                Plate(0, 0.15f, [new(-0.36f, 0), new(0.36f, 0), new(0, -0.44f)], 0.03f).Move(new(0.7f, 0, 0))
                .Tilt(arrows == 2 ? 28 : -44)).Tilt(i * 180));
    }

    void Wand()
    {
        Add(0x4A3F8C, Rod(new(-0.9f, -0.9f, 0), new(0.1f, 0.1f, 0), 0.11f, 0.11f));
        Add(_white, Rod(new(0.1f, 0.1f, 0), new(0.32f, 0.32f, 0), 0.125f, 0.125f));
        foreach (var (x, y, size) in new[] { (0.6f, 0.62f, 0.44f), (-0.28f, 0.62f, 0.25f), (0.74f, -0.2f, 0.25f) })
            Add(0xFFC22E, Plate(0, 0.12f, Star(x, y, size), 0.03f));
    }

    void Puzzle() => Add(0x62BC4E, Join(0.03f, Box(-0.14f, -0.14f, 0, 0.64f, 0.64f, 0.18f, 0.04f),
        Plate(0, 0.17f, Circle(-0.14f, 0.66f, 0.27f)), Plate(0, 0.17f, Circle(0.66f, -0.14f, 0.27f)))
        .Cut(Bore(-0.14f, -0.64f, 0.25f)).Cut(Bore(-0.66f, -0.14f, 0.25f)));

    void Pickaxe()
    {
        Add(0xC7683B, Box(0, -0.2f, 0, 0.11f, 0.92f, 0.11f, 0.05f).Tilt(-38));
        Solid head = Plate(0, 0.13f, [new(-0.96f, 0.22f), new(-0.5f, 0.58f), new(0, 0.7f), new(0.5f, 0.58f), new(0.96f, 0.22f),
            new(0.46f, 0.3f), new(0, 0.38f), new(-0.46f, 0.3f)], 0.03f);
        Add(new(0x8492A8, Gloss: 0.4f), head.Tilt(-38));
    }

    void Chair()
    {
        Add(0xB0662F, Join(0.01f, Box(0.48f, -0.6f, 0.4f, 0.08f, 0.42f, 0.08f).Twice(), Box(0.48f, 0, -0.4f, 0.08f, 1, 0.08f).Twice()));
        Add(0xE0402E, Box(0, -0.14f, 0.02f, 0.62f, 0.1f, 0.52f, 0.05f));
        Add(0xC7683B, Join(0.01f, Box(0, 0.78f, -0.4f, 0.56f, 0.16f, 0.08f), Box(0, 0.34f, -0.4f, 0.5f, 0.09f, 0.06f)));
    }
}
