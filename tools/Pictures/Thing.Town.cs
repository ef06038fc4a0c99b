/*
 * Builds the figures of things met in a town, from a newspaper to a carousel. A method composes
 * solids and passes them to Add with an ink; where a surface needs a pattern, a second ink and a
 * test on the point go along, and the second ink shows where the test holds. These tests use the
 * figure's final coordinates, so a pattern on a tilted part must allow for the tilt. Repeated
 * parts come from loops or from the local functions Person and Horse.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>What one meets in a town.</summary>
sealed partial class Thing
{
    void Newspaper()
    {
        Add(0xC9D3E2, Box(0.12f, -0.06f, -0.1f, 0.86f, 0.8f, 0.06f));
        Add(_white, Box(-0.06f, 0.04f, 0, 0.88f, 0.84f, 0.07f));
        Add(0x3A4458, Box(-0.06f, 0.6f, 0.08f, 0.7f, 0.12f, 0.03f));
        Add(0x2F8BE6, Box(-0.42f, -0.12f, 0.08f, 0.34f, 0.4f, 0.03f));
        // Lines of print sit at 0.22, -0.01, -0.24 and -0.47, and stand out from the page, whose
        // face is at 0.07.
        for (int row = 0; row < 4; row++) Add(_ink, Box(0.36f, 0.22f - row * 0.23f, 0.08f, 0.28f, 0.06f, 0.03f));
    }

    void Shop()
    {
        Add(0xFFE9C4, Box(0, -0.14f, 0, 0.84f, 0.74f, 0.5f));
        Add(0x2F74DC, Box(0, 0.68f, 0, 0.9f, 0.14f, 0.56f, 0.03f));
        // Adding 2.1 keeps the value positive for %. From x = -0.9 to 0.9 it runs from 4 to 10,
        // which gives six whole stripes of 0.3, the leftmost red. The lean goes about the wall's
        // front and leaves x as it is.
        Add(_white, Box(0, 0.1f, 0.66f, 0.9f, 0.06f, 0.32f, 0.03f).Lean(new(0, 0.1f, 0.5f), 28), 0xE0402E, point =>
            (point.X + 2.1f) / 0.3f % 2 < 1);
        Add(new(0x4FA3DC, Gloss: 0.5f), Box(-0.34f, -0.4f, 0.5f, 0.36f, 0.28f, 0.03f));
        Add(0x8C5638, Box(0.46f, -0.5f, 0.5f, 0.2f, 0.38f, 0.03f));
    }

    void Trolley()
    {
        Ink steel = new(0x6F7F98, Gloss: 0.4f);
        Add(steel, Curve(0.07f, new(-1, 0.72f, 0), new(-0.7f, 0.72f, 0), new(-0.4f, -0.46f, 0), new(0.66f, -0.46f, 0)));
        Add(0x2F8BE6, Plate(0, 0.42f, [new(-0.62f, 0.5f), new(0.94f, 0.5f), new(0.72f, -0.24f), new(-0.42f, -0.24f)]));
        // The basket is solid, so the goods show just by what rises above its rim at 0.5.
        Add(0xFFB52E, Box(-0.2f, 0.58f, 0, 0.28f, 0.26f, 0.28f));
        Add(0xE0402E, Box(0.42f, 0.54f, 0.04f, 0.25f, 0.3f, 0.25f));
        Add(0x3A4458, Join(0.01f, Ball(-0.3f, -0.74f, 0.2f, 0.17f, 0.17f, 0.1f), Ball(0.6f, -0.74f, 0.2f, 0.17f, 0.17f, 0.1f)));
    }

    void Crane()
    {
        Add(0xFFB52E, Join(0.01f, Box(-0.5f, -0.04f, 0, 0.15f, 0.9f, 0.15f), Box(0.08f, 0.72f, 0, 0.92f, 0.11f, 0.13f),
            Rod(new(-0.5f, 1.02f, 0), new(0.5f, 0.78f, 0), 0.05f, 0.05f)));
        Add(0x3A4458, Join(0.01f, Box(-0.82f, 0.5f, 0, 0.17f, 0.2f, 0.2f), Box(-0.4f, -0.94f, 0, 0.46f, 0.1f, 0.36f),
            Rod(new(0.6f, 0.66f, 0), new(0.6f, 0.1f, 0), 0.04f, 0.04f)));
        // The load's top, -0.14 + 0.24 = 0.1, is where the cable ends; move the two together.
        Add(0xE0402E, Box(0.6f, -0.14f, 0, 0.36f, 0.24f, 0.28f, 0.03f));
    }

    void People()
    {
        Person(-0.48f, 0, 0x2F74DC, 0xF6C9A0, 0x5A3A2A);
        Person(0.48f, 0.1f, 0xE8803C, 0x9A5F3C, 0x2E221C);

        void Person(float x, float z, Ink coat, Ink skin, Ink hair)
        {
            // The cutter's top at -1.3 + 0.4 = -0.9 gives a flat base. It is centred on 0 and not
            // on x, but reaches 3 to either side and so covers both people.
            Add(coat, Pebble(x, -0.62f, z, 0.46f, 0.6f, 0.36f, 2.5f).Cut(Box(0, -1.3f, 0, 3, 0.4f, 3)));
            Add(skin, Ball(x, 0.36f, z, 0.42f, 0.42f, 0.42f));
            // The hair is a cap larger than the head, 0.46 against 0.42; the cut ball in front of
            // it opens the face.
            Add(hair, Gem(x, 0.46f, z - 0.08f, 0.46f, 0.44f, 0.45f, 10).Cut(Ball(x, 0.2f, z + 0.45f, 0.4f, 0.42f, 0.42f)));
            Add(0x2E221C, Join(0.01f, Ball(x - 0.14f, 0.34f, z + 0.39f, 0.05f, 0.07f, 0.04f),
                Ball(x + 0.14f, 0.34f, z + 0.39f, 0.05f, 0.07f, 0.04f)));
            Add(0x9C3236, Curve(0.025f, new(x - 0.1f, 0.2f, z + 0.38f), new(x, 0.16f, z + 0.38f), new(x + 0.1f, 0.2f, z + 0.38f)));
        }
    }

    void Megaphone()
    {
        Add(0x3A4458, Bow(0.1f, -0.14f, 0, 0.28f, 0.08f, 90).Lean(new(0.1f, -0.14f, 0), 0, 200));
        Solid horn = Turned(0, 0.02f, new(0, -0.72f), new(0.2f, -0.72f), new(0.3f, -0.3f), new(0.74f, 0.7f), new(0, 0.7f));
        // The factors are the cosine and sine of the 62 degrees, so the test measures the distance
        // along the tilted horn, red at the wide rim and at the mouthpiece. A new tilt needs new
        // factors.
        Add(_white, horn.Tilt(62), 0xE0402E, point => point.Y * 0.47f - point.X * 0.88f is > 0.46f or < -0.36f);
    }

    void Globe()
    {
        Add(0xB87333, Bow(0, 0.16f, 0, 0.9f, 0.07f, 110).Lean(new(0, 0.16f, 0), 0, -115));
        Add(0xB87333, Join(0.03f, Box(0, -0.84f, 0, 0.08f, 0.16f, 0.08f),
            Turned(-1, 0.03f, new(0, -0.05f), new(0.46f, -0.05f), new(0.4f, 0.05f), new(0, 0.05f))));
        // Land shows where the summed waves pass 0.62; a higher limit gives more sea. The sines
        // inside the sines bend the coasts. At the front, (0, 0.16, 0.76), the sum is about 0.98 +
        // 0.83 - 0.24 = 1.56, which is land.
        Add(new(0x3F9BEA, Gloss: 0.3f), Gem(0, 0.16f, 0, 0.76f, 0.76f, 0.76f, 16, 10), 0x62BC4E, point =>
            Sin(point.X * 4.1f + 0.9f + Sin(point.Y * 3)) + Sin(point.Y * 3.6f + 0.4f + point.X * 1.4f) + 0.4f * Sin(point.Z * 5) > 0.62f);
    }

    void Screen()
    {
        Add(_iron, Join(0.02f, Box(0, -0.66f, -0.05f, 0.14f, 0.24f, 0.08f), Box(0, -0.88f, 0, 0.46f, 0.07f, 0.24f, 0.03f)));
        Add(0x3A4458, Box(0, 0.14f, 0, 1, 0.68f, 0.11f, 0.06f));
        // The hills swing between -0.30 and -0.02, above the screen's lower edge at -0.41, so some
        // green remains across the whole width.
        Add(new(0x4FB4F0, Gloss: 0.5f), Box(0, 0.14f, 0.1f, 0.87f, 0.55f, 0.03f), 0x7CC456, point =>
            point.Y < -0.16f + 0.14f * Sin(point.X * 3.4f));
    }

    void Loudspeaker()
    {
        Add(0x3A4458, Box(-0.7f, 0, 0, 0.24f, 0.3f, 0.26f, 0.04f));
        // The horn is made upright, turned to face right and then moved; its narrow end reaches x
        // = -0.56, inside the box that ends at -0.46.
        Add(0x5B6A84, Turned(0, 0.02f, new(0, -0.3f), new(0.28f, -0.3f), new(0.76f, 0.3f), new(0, 0.3f)).Tilt(-90)
            .Move(new(-0.26f, 0, 0)));
        foreach (float radius in (ReadOnlySpan<float>)[0.5f, 0.86f])
            Add(0x2F8BE6, Bow(0.06f, 0, 0, radius, 0.085f, 42).Lean(new(0.06f, 0, 0), 0, -90));
    }

    /// <summary>
    /// The beam runs from -0.33 to 0.91, the outer edges of the two stems, -0.24 - 0.09 and 0.82 +
    /// 0.09.
    /// </summary>
    void Note() => Add(0x2F7FE6, Join(0.02f, Ball(-0.5f, -0.66f, 0, 0.36f, 0.27f, 0.22f), Ball(0.56f, -0.46f, 0, 0.36f, 0.27f, 0.22f),
        Box(-0.24f, 0, 0, 0.09f, 0.7f, 0.1f), Box(0.82f, 0.2f, 0, 0.09f, 0.7f, 0.1f),
        Plate(0, 0.12f, [new(-0.33f, 0.74f), new(0.91f, 0.96f), new(0.91f, 0.6f), new(-0.33f, 0.38f)])));

    void Dish()
    {
        Add(_iron, Join(0.02f, Rod(new(-0.1f, -0.1f, -0.1f), new(-0.1f, -0.8f, -0.1f), 0.11f, 0.15f),
            Turned(-0.9f, 0.03f, new(0, -0.08f), new(0.5f, -0.08f), new(0.36f, 0.08f), new(0, 0.08f))));
        Vector3 middle = new(-0.1f, 0.1f, 0);
        // Hollowed first and then turned as one, about the middle where the arm starts. The arm
        // itself is given in final coordinates, so it doesn't follow a change of these angles.
        Add(0xE6ECF4, Ball(-0.1f, 0.1f, 0, 0.78f, 0.78f, 0.4f).Cut(Ball(-0.1f, 0.1f, 0.34f, 0.8f, 0.8f, 0.5f)).Lean(middle, -24)
            .Turn(middle, 40));
        Add(_iron, Rod(middle, new(0.32f, 0.5f, 0.6f), 0.05f, 0.05f));
        Add(0xE0402E, Ball(0.34f, 0.52f, 0.62f, 0.14f, 0.14f, 0.14f));
    }

    void Clapper()
    {
        // The share of y slants the stripes, and adding 4 keeps the value positive for %. Both
        // bars use the same test.
        Predicate<Vector3> stripes = point => (point.X + point.Y * 0.7f + 4) / 0.26f % 2 < 1;
        Add(0x3A4458, Box(0, -0.3f, 0, 0.96f, 0.58f, 0.12f, 0.04f));
        Add(0x3A4458, Box(0, 0.4f, 0, 0.96f, 0.14f, 0.13f, 0.02f), _white, stripes);
        Add(0x3A4458, Box(0, 0.68f, 0, 0.96f, 0.14f, 0.13f, 0.02f).Lean(new(-0.9f, 0.6f, 0), 0, 16), _white, stripes);
        Add(0xFFC22E, Plate(0.12f, 0.05f, [new(-0.2f, 0), new(-0.2f, -0.6f), new(0.32f, -0.3f)], 0.03f));
    }

    void Hand()
    {
        Add(0x2F74DC, Box(0, -0.92f, 0, 0.44f, 0.2f, 0.26f, 0.07f));
        Solid hand = Join(0.06f, Pebble(0, -0.26f, 0, 0.52f, 0.54f, 0.2f, 3),
            Rod(new(0.4f, -0.36f, 0), new(0.84f, 0.08f, 0.05f), 0.17f, 0.14f));
        // Fingers start at 0.9 of x and end at 1.2, so they spread: the first goes from -0.36 to
        // -0.48. The small blend of 0.02 keeps them apart where they meet the palm.
        foreach (var (x, top) in new[] { (-0.4f, 0.5f), (-0.14f, 0.78f), (0.13f, 0.8f), (0.39f, 0.6f) })
            hand = Join(0.02f, hand, Rod(new(x * 0.9f, 0, 0), new(x * 1.2f, top, 0), 0.15f, 0.13f));
        Add(0xF6C59A, hand);
    }

    void Palette()
    {
        // The first bore stays inside the disc as a hole; the second has its middle outside and
        // bites into the rim.
        Add(0xD9995C, Plate(0, 0.1f, Circle(0, 0, 1, 22)).Cut(Bore(0.44f, -0.34f, 0.22f))
            .Cut(Bore(0.94f, -0.86f, 0.42f)));
        foreach (var (x, y, color) in new[] { (-0.56f, -0.26f, 0xE0402E), (-0.5f, 0.38f, 0xFFC22E), (0.06f, 0.64f, 0x3DB04C),
            (0.6f, 0.32f, 0x2F8BE6), (-0.1f, -0.62f, 0x9A62E0) })
            Add(new(color, Gloss: 0.4f), Ball(x, y, 0.1f, 0.2f, 0.2f, 0.1f));
    }

    void BigWheel()
    {
        Add(0xE0402E, Join(0.01f, Rod(new(0, 0.14f, -0.2f), new(0.54f, -1, -0.2f), 0.08f, 0.08f).Twice(),
            Box(0, -1.02f, -0.1f, 0.74f, 0.07f, 0.3f)));
        Solid wheel = Bow(0, 0.14f, 0, 0.7f, 0.075f, 180);
        for (int i = 0; i < 8; i++)
        {
            // A unit step of 45 degrees, counted from the top to the right; the spoke and the
            // cabin of a pass both use it.
            Vector3 way = new(Sin(i * PI / 4), Cos(i * PI / 4), 0), middle = new(0, 0.14f, 0);
            wheel = Join(0.01f, wheel, Rod(middle, middle + way * 0.7f, 0.04f, 0.04f));
            // Cabins circle round 0.08, a little under the hub at 0.14, so they seem to hang. The
            // even count keeps the colours alternating all the way round.
            Add(i % 2 == 0 ? 0xFFB52E : 0x3DB04C, Box(way.X * 0.78f, 0.08f + way.Y * 0.78f, 0.06f, 0.15f, 0.14f, 0.15f, 0.05f));
        }
        Add(0x2F74DC, wheel);
        Add(_gold, Ball(0, 0.14f, 0.06f, 0.17f, 0.17f, 0.1f));
    }

    void Postbox()
    {
        Add(_iron, Box(0, -0.84f, 0, 0.14f, 0.26f, 0.14f));
        Add(0xE0402E, Join(0.01f, Box(0, -0.12f, 0, 0.62f, 0.52f, 0.42f, 0.04f), Rod(new(0, 0.34f, -0.2f), new(0, 0.34f, 0.2f), 0.1f, 0.1f),
            Plate(0, 0.42f, Circle(0, 0.34f, 0.62f, 20))));
        Add(0x4A2024, Box(0, 0.34f, 0.42f, 0.42f, 0.08f, 0.02f));
        Add(_white, Box(0, 0.5f, 0.5f, 0.32f, 0.22f, 0.03f).Lean(new(0, 0.34f, 0.45f), 12));
        Add(_gold, Box(0, -0.24f, 0.42f, 0.3f, 0.16f, 0.03f));
    }

    void Ship()
    {
        // Red below the line at -0.34, blue above it.
        Add(0xE0402E, Plate(0, 0.4f, [new(-0.92f, -0.2f), new(1.06f, -0.2f), new(0.72f, -0.74f), new(-0.78f, -0.74f)]), 0x2B4F8E, point =>
            point.Y > -0.34f);
        // Both conditions must hold: a band of height round y = 0.04, and along x windows of 0.15
        // with equal gaps.
        Add(_white, Box(-0.2f, 0.02f, 0, 0.6f, 0.24f, 0.3f, 0.03f), 0x2F74DC, point =>
            Abs(point.Y - 0.04f) < 0.08f && (point.X + 2.06f) / 0.15f % 2 < 1);
        Add(_white, Box(-0.12f, 0.34f, 0, 0.38f, 0.13f, 0.25f, 0.03f));
        Add(0xFFB52E, Turned(0.62f, 0.02f, new(0, -0.2f), new(0.17f, -0.2f), new(0.17f, 0.22f), new(0, 0.22f)).Move(new(-0.2f, 0, 0)),
            0x3A4458, point => point.Y > 0.68f);
    }

    void Lorry()
    {
        Add(0xFFB52E, Box(-0.28f, 0.16f, 0, 0.72f, 0.52f, 0.44f, 0.04f));
        Add(0xE0402E, Join(0.01f, Box(0.72f, -0.04f, 0, 0.3f, 0.4f, 0.42f, 0.08f), Box(0, -0.42f, 0, 1.02f, 0.09f, 0.42f, 0.03f)));
        Add(new(0xA8DCF6, Gloss: 0.5f), Join(0.01f, Box(0.74f, 0.1f, 0.42f, 0.18f, 0.16f, 0.02f),
            Box(1.02f, 0.1f, 0, 0.02f, 0.16f, 0.32f)));
        foreach (float x in (ReadOnlySpan<float>)[-0.6f, 0.62f])
        {
            Add(0x39414F, Plate(0.34f, 0.14f, Circle(x, -0.54f, 0.25f)));
            // The hub's face, 0.44 + 0.06 = 0.50, stands 0.02 in front of the tyre's at 0.48.
            Add(0xD5DCE6, Plate(0.44f, 0.06f, Circle(x, -0.54f, 0.11f, 10)));
        }
    }

    void Carousel()
    {
        // An even 14 gives seven stripes of each colour and lets them meet where the angle wraps.
        Add(0xE0402E, Turned(0.42f, 0.02f, new(0, -0.04f), new(0.98f, -0.04f), new(0.98f, 0.12f), new(0, 0.6f)), _white, point =>
            (Atan2(point.Z, point.X) / Tau + 1) * 14 % 2 < 1);
        Add(_gold, Join(0.01f, Ball(0, 1.08f, 0, 0.11f, 0.11f, 0.11f), Rod(new(0, 0.4f, 0), new(0, -0.8f, 0), 0.2f, 0.2f)));
        Add(0x2F74DC, Turned(-0.86f, 0.02f, new(0, -0.1f), new(0.98f, -0.1f), new(0.94f, 0.1f), new(0, 0.1f)));
        foreach (var (x, z, color) in new[] { (-0.64f, 0.34f, 0xFFFFFF), (0.1f, 0.72f, 0xC98F62), (0.72f, 0.2f, 0x5A6375) })
            Horse(x, z, color);

        void Horse(float x, float z, Ink color)
        {
            // The pole stands on the floor's top, -0.86 + 0.1 = -0.76, and ends at 0.4, just
            // inside the roof that starts at 0.38.
            Add(_gold, Rod(new(x, 0.4f, z), new(x, -0.76f, z), 0.035f, 0.035f));
            Add(color, Join(0.03f, Rod(new(x - 0.16f, -0.24f, z), new(x + 0.14f, -0.24f, z), 0.13f, 0.12f),
                Rod(new(x + 0.16f, -0.18f, z), new(x + 0.24f, 0.08f, z), 0.09f, 0.07f),
                Rod(new(x + 0.24f, 0.08f, z), new(x + 0.36f, 0, z), 0.08f, 0.06f),
                Rod(new(x - 0.18f, -0.3f, z), new(x - 0.24f, -0.56f, z), 0.05f, 0.045f),
                Rod(new(x + 0.16f, -0.3f, z), new(x + 0.26f, -0.5f, z), 0.05f, 0.045f)));
        }
    }
}
