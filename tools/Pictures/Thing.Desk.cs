/*
 * Models things for small pictures: each method makes Add calls that pair an ink with a solid
 * built from Solids. Sizes run from the middle to the edge and z points to the viewer, so a detail
 * shows where it reaches further forward than the part beneath. Parts are placed one by one and
 * merely overlap, so whoever moves or turns one must do the same to what sits on it. Medal and
 * Honour share Disc.
 */
using static Pictures.Solids;

namespace Pictures;

/// <summary>What lies on the desk, what keeps or opens, and what one can win.</summary>
sealed partial class Thing
{
    void Clipboard()
    {
        Add(0xC77B3B, Box(0, -0.06f, 0, 0.8f, 1, 0.1f, 0.08f));
        Add(_white, Box(0, -0.12f, 0.11f, 0.65f, 0.83f, 0.03f));
        Add(_iron with { Gloss = 0.3f }, Join(0.04f, Box(0, 0.84f, 0.16f, 0.36f, 0.13f, 0.1f, 0.05f),
            Ball(0, 0.98f, 0.14f, 0.17f, 0.17f, 0.1f)));
        // The rows stand at 0.38, -0.08 and -0.54; the first two get a green tick, the last a grey
        // square.
        for (int row = 0; row < 3; row++)
        {
            float y = 0.38f - row * 0.46f;
            Add(_ink, Box(0.19f, y, 0.14f, 0.32f, 0.07f, 0.04f));
            if (row < 2) Add(0x2FA866, Curve(0.062f, new(-0.5f, y, 0.17f), new(-0.4f, y - 0.1f, 0.17f), new(-0.22f, y + 0.13f, 0.17f)));
            else Add(0xC4CCDA, Box(-0.36f, y, 0.14f, 0.1f, 0.1f, 0.04f));
        }
    }

    void Notes()
    {
        Add(0xFFE07A, Plate(0, 0.08f, [new(-0.76f, 1), new(0.36f, 1), new(0.76f, 0.6f), new(0.76f, -1), new(-0.76f, -1)]));
        Add(0xFBF8F2, Plate(0.06f, 0.06f, [new(0.33f, 1), new(0.76f, 0.57f), new(0.33f, 0.57f)]));
        for (int row = 0; row < 3; row++)
            Add(_ink, Box(row == 0 ? -0.2f : -0.02f, 0.58f - row * 0.36f, 0.09f, row == 0 ? 0.36f : 0.54f, 0.065f, 0.04f));
        Pencil(0x2F7FD6, new(0.2f, -0.32f), new(0.2f, 0.35f));
        Pencil(0xC3CDDA, new(0.205f, 0.35f), new(0.205f, 0.51f));
        Pencil(0xEF5A6F, new(0.2f, 0.51f), new(0.2f, 0.75f));
        Pencil(0xF4D3A0, new(0.05f, -0.65f), new(0.19f, -0.32f));
        Pencil(0x39414F, new(0.02f, -0.75f), new(0.07f, -0.62f));

        // Low and high are (radius, height) pairs on one upright axis. As each piece gets the same
        // Tilt about the origin and then the same Move, pieces whose heights meet stay in line as
        // one pencil.
        void Pencil(Ink color, Vector2 low, Vector2 high) =>
            Add(color, Turned(0, 0.01f, new(0, low.Y), low, high, new(0, high.Y)).Tilt(-40).Move(new(0.28f, -0.3f, 0.32f)));
    }

    void Map(bool isKnown = true)
    {
        const float fold = 0.5f, deep = 0.36f;
        var sheet = Box(0, 0, 0, 1, 0.76f, 0.05f);
        // The folds rise 0.36 over 0.5, a slope of 0.72, so on the sheet's faces the shifted value
        // grows about 1.23 times too fast; the factor 0.8 brings that to just under 1.
        Add(0xFFF6E2, point => sheet(point - new Vector3(0, 0, Folded(point.X))) * 0.8f, (point, plain) =>
        {
            float x = point.X, y = point.Y;
            if (Abs(x) > 0.92f || Abs(y) > 0.68f || point.Z < Folded(x) + 0.02f) return plain;
            if (!isKnown) return Bust.Light(0x9FACC2);
            // The first test that holds wins, so the cross and the dashes run over water and land
            // alike. Stretching y by 1.3 makes the lake flatter: 0.2 to the sides, about 0.15
            // upward.
            float coast = x + 0.35f * Sin(y * 3 + 0.6f) + 0.42f, lake = new Vector2(x - 0.62f, (y + 0.36f) * 1.3f).Length();
            float way = y - 0.3f * Sin(x * 3.4f + 0.4f) + 0.02f;
            if (Abs(Abs(x - 0.6f) - Abs(y - 0.3f)) < 0.075f && Abs(x - 0.6f) < 0.17f) return Bust.Light(0xE0402E);
            // Dashes are 0.16 long, with gaps of 0.09. Adding 2 keeps the remainder positive; for
            // a negative x it would be negative and always pass as a dash.
            if (x is > -0.78f and < 0.38f && Abs(way) < 0.06f && (x + 2) % 0.25f < 0.16f) return Bust.Light(0xE0402E);
            return Bust.Light(coast < 0 || lake < 0.2f ? 0x4FB4E6 : 0x7CC456);
        });

        // A zigzag: the sheet comes forward to 0.18 at x = -1, 0 and 1, and goes back to -0.18 at
        // -0.5 and 0.5.
        static float Folded(float x) => (Abs((x + 1) / fold % 2 - 1) - 0.5f) * deep;
    }

    void Ticket(Ink color, Ink sign)
    {
        // Twice reads the bore at |x|, so one bore bites into both ends. The small notches are not
        // mirrored and line up with the dots at x 0.42.
        Add(color, Box(0, 0, 0, 1.06f, 0.62f, 0.09f, 0.04f)
            .Cut(Bore(1.06f, 0, 0.2f).Twice()).Cut(Bore(0.42f, 0.62f, 0.09f)).Cut(Bore(0.42f, -0.62f, 0.09f)));
        Add(sign, Plate(0.1f, 0.05f, Star(-0.24f, -0.02f, 0.4f), 0.02f));
        for (int i = -1; i <= 1; i++) Add(color.Shade(0.62f), Box(0.42f, i * 0.27f, 0.09f, 0.04f, 0.08f, 0.015f, 0.01f));
    }

    void PriceTag()
    {
        // The round widens the outline, here to 0.56 at the sides, but not the thickness. The same
        // tilt on each part keeps sign and string in place.
        Solid plate = Plate(0, 0.09f, [new(-0.5f, 0.4f), new(-0.2f, 0.85f), new(0.2f, 0.85f), new(0.5f, 0.4f), new(0.5f, -0.85f),
            new(-0.5f, -0.85f)], 0.06f);
        Add(0xE0402E, plate.Cut(Bore(0, 0.6f, 0.11f)).Tilt(-40));
        Add(_white, Join(0.01f, Ball(-0.19f, 0.05f, 0.1f, 0.15f, 0.15f, 0.06f), Ball(0.19f, -0.5f, 0.1f, 0.15f, 0.15f, 0.06f),
            Rod(new(0.24f, 0.1f, 0.1f), new(-0.24f, -0.55f, 0.1f), 0.06f, 0.06f)).Tilt(-40));
        Add(0xFFE2A0, Curve(0.045f, new(0, 0.6f, 0.1f), new(0.05f, 0.85f, 0.16f), new(0.02f, 1.1f, 0.1f), new(-0.16f, 1.25f, 0)).Tilt(-40));
    }

    void Medal(Ink color, string sign)
    {
        // The strips cross, so they lie at different depths, z 0.02 and -0.08. The stripe follows
        // a strip's middle: at y = 1 that is (0.98 + 0.36) / 2 = 0.67, which is also 0.6 * 1 +
        // 0.07.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            Add(0x2F74DC, Plate(side * 0.05f - 0.03f, 0.05f,
                [new(side * 0.98f, 1), new(side * 0.36f, 1), new(side * -0.2f, 0.1f), new(side * 0.42f, 0.1f)]), _white, point =>
                sign == "star" && Abs(Abs(point.X) - 0.6f * point.Y - 0.07f) < 0.1f);
        Disc(color, sign);
    }

    void Honour()
    {
        Add(0xE0402E, Box(0, 0.5f, -0.02f, 0.62f, 0.5f, 0.06f), _white, point => Abs(Abs(point.X) - 0.3f) < 0.1f);
        Disc(0xFFC02E, "star");
    }

    void Disc(Ink color, string sign)
    {
        const float middle = -0.3f, z = 0.21f;
        // The cutting plate starts at z 0.15 and the disc's front is at 0.2, which gives a hollow
        // 0.05 deep inside a rim. The signs start behind 0.15, so they are rooted in its floor.
        Add(color with { Gloss = 0.4f }, Plate(0.05f, 0.15f, Circle(0, middle, 0.78f), 0.03f)
            .Cut(Plate(0.25f, 0.1f, Circle(0, middle, 0.62f))));
        // Whatever is not 1, 2 or 3 becomes a star, so an unknown sign raises no error.
        Add(sign == "2" ? 0x5F6B80 : 0x97501A, sign switch
        {
            "1" => Curve(0.09f, new(-0.15f, middle + 0.18f, z), new(0.03f, middle + 0.3f, z), new(0.03f, middle - 0.3f, z)),
            "2" => Curve(0.09f, new(-0.2f, middle + 0.17f, z), new(-0.09f, middle + 0.3f, z), new(0.1f, middle + 0.3f, z),
                new(0.19f, middle + 0.15f, z), new(-0.2f, middle - 0.3f, z), new(0.22f, middle - 0.3f, z)),
            "3" => Curve(0.09f, new(-0.19f, middle + 0.3f, z), new(0.18f, middle + 0.3f, z), new(-0.02f, middle + 0.06f, z),
                new(0.17f, middle - 0.03f, z), new(0.17f, middle - 0.22f, z), new(0.03f, middle - 0.32f, z), new(-0.2f, middle - 0.27f, z)),
            _ => Plate(0.17f, 0.06f, Star(0, middle, 0.46f), 0.03f),
        });
    }

    void Key()
    {
        Solid ring = Plate(0, 0.14f, Circle(0, 0.5f, 0.5f, 12), 0.02f).Cut(Plate(0, 0.4f, Circle(0, 0.62f, 0.17f, 12)));
        Solid teeth = Join(0.01f, Box(0.24f, -1.02f, 0, 0.24f, 0.11f, 0.11f), Box(0.2f, -0.66f, 0, 0.2f, 0.11f, 0.11f));
        Add(new(0xFFC02E, Gloss: 0.4f), Join(0.02f, ring, Box(0, -0.5f, 0, 0.14f, 0.68f, 0.12f), teeth).Tilt(-42));
    }

    void Gear(Ink color)
    {
        // One bore serves both plates, so the hole lines up through the wheel and its raised hub.
        Solid hole = Bore(0, 0, 0.3f);
        Add(color with { Gloss = 0.3f }, Plate(0, 0.2f, Cog(1, 8), 0.02f).Cut(hole));
        Add(color.Shade(1.25f) with { Gloss = 0.3f }, Plate(0.12f, 0.2f, Circle(0, 0, 0.54f)).Cut(hole));
    }

    void Calendar()
    {
        Add(_white, Box(0, -0.06f, 0, 0.92f, 0.88f, 0.13f, 0.06f));
        Add(0xE0402E, Box(0, 0.58f, 0.01f, 0.93f, 0.28f, 0.15f, 0.06f));
        Add(_iron, Rod(new(0.45f, 0.64f, 0.16f), new(0.45f, 0.98f, 0.12f), 0.085f, 0.085f).Twice());
        // The remainder gives the column and the quotient the row, so day 4, the green one, is in
        // the middle of the lower row.
        for (int day = 0; day < 6; day++)
            Add(day == 4 ? 0x2FA866 : 0xAEB9CC, Box((day % 3 - 1) * 0.54f, 0.02f - day / 3 * 0.52f, 0.13f, 0.18f, 0.17f, 0.04f));
    }

    void Padlock(bool isOpen)
    {
        // Open, the bow moves right by 0.86, twice its radius of 0.43, so its left end stands at x
        // 0.43 and its right end hangs free beside the body.
        float x = isOpen ? 0.86f : 0, y = isOpen ? 0.42f : 0.26f;
        Solid leg = Rod(new(x - 0.43f, y, 0), new(x - 0.43f, -0.1f, 0), 0.13f, 0.13f);
        Add(new(0xB4BFCC, Gloss: 0.4f), Join(0.01f, Bow(x, y, 0, 0.43f, 0.13f, 90), isOpen ? leg : leg.Twice()));
        Add(new(0xFFB52E, Gloss: 0.2f), Box(0, -0.42f, 0, 0.78f, 0.58f, 0.3f, 0.09f));
        Add(0x4A3B46, Join(0.01f, Plate(0.3f, 0.03f, Circle(0, -0.32f, 0.16f)),
            Plate(0.3f, 0.03f, [new(-0.07f, -0.34f), new(0.07f, -0.34f), new(0.12f, -0.74f), new(-0.12f, -0.74f)])));
    }

    void Parcel()
    {
        Add(0xD9995C, Box(0, 0, 0, 0.9f, 0.72f, 0.8f, 0.03f), 0xF6D9A6, point => Abs(point.X) < 0.2f && point.Y > 0.2f);
        Add(_white, Box(0.52f, -0.4f, 0.8f, 0.24f, 0.18f, 0.02f));
    }

    void Compass()
    {
        Dial(_gold);
        Add(0xE0402E, Plate(0.17f, 0.05f, [new(-0.2f, 0), new(0, 0.66f), new(0.2f, 0)]).Tilt(-35));
        Add(_iron, Plate(0.17f, 0.05f, [new(-0.2f, 0), new(0, -0.66f), new(0.2f, 0)]).Tilt(-35));
        Add(_gold, Ball(0, 0, 0.22f, 0.1f, 0.1f, 0.06f));
    }

    void Bulb()
    {
        Add(new(0xFFD23C, Gloss: 0.8f), Join(0.25f, Ball(0, 0.34f, 0, 0.7f, 0.68f, 0.7f),
            Rod(new(0, -0.1f, 0), new(0, -0.42f, 0), 0.38f, 0.3f)));
        // The bands sit at -0.54, -0.71 and -0.88, each 0.03 narrower than the one above, around
        // the core that is added next.
        for (int i = 0; i < 3; i++)
            Add(0x8E9BB0, Turned(-0.54f - i * 0.17f, 0.03f, new(0, -0.045f), new(0.3f - i * 0.03f, -0.045f), new(0.3f - i * 0.03f, 0.045f),
                new(0, 0.045f)));
        Add(_iron, Turned(-0.52f, 0.01f, new(0, -0.55f), new(0.12f, -0.55f), new(0.25f, -0.4f), new(0.25f, 0), new(0, 0)));
    }

    void Anchor()
    {
        Ink color = new(0x2F7FD6, Gloss: 0.3f);
        // A bow rises from its middle, so half a turn about that same middle hangs it down without
        // shifting it. Its ends come to about x 0.73 and y -0.28, at the lower edge of the flukes.
        Add(color, Join(0.03f, Box(0, 0, 0, 0.13f, 0.84f, 0.13f), Box(0, 0.44f, 0, 0.46f, 0.115f, 0.12f),
            Bow(0, -0.08f, 0, 0.76f, 0.13f, 75).Lean(new(0, -0.08f, 0), 0, 180),
            Plate(0, 0.13f, [new(0.5f, -0.24f), new(0.8f, 0.24f), new(1.06f, -0.3f)]).Twice()));
        Add(color, Plate(0, 0.11f, Circle(0, 0.9f, 0.27f, 12)).Cut(Bore(0, 0.9f, 0.12f)));
    }

    void Letter()
    {
        Add(0xE9D9BC, Box(0, 0, 0, 1, 0.7f, 0.1f, 0.05f));
        Add(0xFFFBF2, Plate(0.1f, 0.05f, [new(-0.97f, 0.67f), new(0.97f, 0.67f), new(0.1f, -0.12f), new(-0.1f, -0.12f)]));
        Add(0xE0402E, Plate(0.16f, 0.06f, Circle(0, -0.06f, 0.22f, 12), 0.02f));
    }

    void Bags()
    {
        Bag(0xFF8A2B, 0.52f, -0.5f, -0.3f, 0.46f, 0.5f);
        Bag(0x2F8BE6, -0.32f, -0.3f, 0.1f, 0.64f, 0.7f);
        Add(_white, Plate(0.38f, 0.04f, Star(-0.32f, -0.32f, 0.38f), 0.02f));

        // The handle's middle is on the bag's top edge, and 90 degrees to both sides makes a half
        // ring that ends there.
        void Bag(Ink color, float x, float y, float z, float wide, float high)
        {
            Add(color, Box(x, y, z, wide, high, 0.26f, 0.03f));
            Add(color.Shade(0.7f), Bow(x, y + high, z + 0.12f, wide * 0.52f, 0.055f, 90));
        }
    }

    void Town()
    {
        Add(0x8CC85A, Box(0, -0.95f, 0, 1.1f, 0.08f, 0.8f, 0.05f));
        House(0x5AA9E0, -0.35f, 1, -0.25f, 0.36f);
        House(0xFFE9C4, 0.42f, 0.3f, -0.15f, 0.4f);
        Add(0xE8603C, Box(0.42f, 0.36f, -0.15f, 0.46f, 0.08f, 0.46f));
        Add(0x52A04A, Gem(-0.72f, -0.5f, 0.42f, 0.27f, 0.32f, 0.27f, 8));
        Add(0x52A04A, Gem(0.1f, -0.6f, 0.5f, 0.22f, 0.26f, 0.22f, 8));

        void House(Ink color, float x, float top, float z, float wide) =>
            Add(color, Box(x, (top - 0.9f) / 2, z, wide, (top + 0.9f) / 2, wide, 0.02f), 0x2F5F9E, point =>
            {
                // Storeys are 0.4 high, counted down from the top: for top = 1 the first windows
                // span y 0.88 to 0.68. On a wall one of the two distances is about wide, so the
                // smaller one is the place along that wall, and one test serves all four walls.
                float row = (top - point.Y) / 0.4f, side = Math.Min(Abs(point.X - x), Abs(point.Z - z));
                return point.Y < top - 0.06f && row % 1 is > 0.3f and < 0.8f && Abs(side - wide * 0.45f) < wide * 0.23f;
            });
    }

    void Handshake()
    {
        Ink light = 0xF8CDA4, dark = 0xAC6C43;
        Arm(-1, 0x2F74DC);
        Arm(1, 0xE0402E);
        Add(light, Join(0.1f, Rod(new(-0.6f, 0.3f, 0), new(-0.2f, 0, 0), 0.36f, 0.46f),
            Rod(new(-0.1f, 0.14f, 0.2f), new(0.24f, 0.5f, 0.3f), 0.18f, 0.16f)));
        Add(dark, Rod(new(0.6f, 0.3f, 0.08f), new(0.3f, 0.02f, 0.14f), 0.36f, 0.4f));
        for (int i = 0; i < 4; i++)
            Add(dark, Rod(new(0.02f + i * 0.16f, 0.12f - i * 0.15f, 0.44f), new(-0.5f + i * 0.21f, -0.32f - i * 0.13f, 0.4f), 0.15f,
                0.135f));

        // Sleeve and cuff turn about their own middles by the same angle, so they stay parallel;
        // the sign of side turns the two arms opposite ways.
        void Arm(int side, Ink sleeve)
        {
            Add(sleeve, Box(side * 0.92f, 0.56f, 0, 0.2f, 0.45f, 0.42f, 0.08f).Lean(new(side * 0.92f, 0.56f, 0), 0, side * 36));
            Add(_white, Box(side * 0.73f, 0.42f, 0, 0.08f, 0.41f, 0.39f, 0.05f).Lean(new(side * 0.73f, 0.42f, 0), 0, side * 36));
        }
    }
}
