using static Pictures.Solids;

namespace Pictures;

/// <summary>Something that stands for what a player can have or do. We see all of them a little from the right and from above.</summary>
sealed partial class Thing(MapColors colors)
{
    readonly List<Piece> _pieces = [], _badge = [];
    readonly Ink _white = 0xFBF8F2, _ink = 0x7C8AA6, _iron = 0x56627A, _gold = colors["gold"];

    void Add(Ink color, Solid solid, Func<Vector3, Vector3, Vector3>? dye = null) =>
        _pieces.Add(new(solid, Bust.Light(color), color.Gloss, dye));

    /// <summary>Here and there in another colour.</summary>
    void Add(Ink color, Solid solid, Ink other, Predicate<Vector3> where) =>
        Add(color, solid, (point, plain) => where(point) ? Bust.Light(other) : plain);

    /// <summary>Fills the picture but for a margin, and for some room at its badge.</summary>
    public byte[] Take(int side)
    {
        const float width = 2, small = 0.55f;
        float room = _badge.Count > 0 ? 12 / 128f : 0, filled = 118 / 128f - room;
        Place(small, default);
        var seen = new Photograph(_pieces, 0, width).Take(side, isBust: false);
        Vector2 low = new(side), high = default;
        for (int i = 0; i < side * side; i++)
            if (seen[i * 4 + 3] > 100)
                (low, high) = (Vector2.Min(low, new(i % side, i / side)), Vector2.Max(high, new(i % side + 1, i / side + 1)));
        var size = (high - low) / side;
        var middle = (low + high) / 2 / side - new Vector2(0.5f);
        float larger = filled / Math.Max(size.X, size.Y);
        Place(small * larger, new Vector3(-middle.X * larger - room / 2, middle.Y * larger + room / 2, 0) * width);
        return new Photograph([.. _pieces, .. _badge], 0, width).Take(side, isBust: false);
    }

    void Place(float scale, Vector3 to)
    {
        var frame = Frame(default, 0, -22, 0) * Frame(default, 15, 0, 0) * Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(to);
        foreach (var piece in _pieces) piece.Place(frame, scale);
    }
}
