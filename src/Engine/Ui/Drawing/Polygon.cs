using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A quad while it is cut by the four edges of a rectangle.</summary>
ref struct Polygon
{
    [InlineArray(8)]
    struct Corners
    {
        UiVertex _first;
    }

    Corners _corners, _kept;

    public int Count { get; private set; }

    public readonly UiVertex this[int index] => _corners[index];

    public Polygon(ReadOnlySpan<UiVertex> quad)
    {
        Count = quad.Length;
        quad.CopyTo(_corners);
    }

    public void Cut(Rect window)
    {
        Keep(new(1, 0), -window.X);
        Keep(new(-1, 0), window.X + window.Width);
        Keep(new(0, 1), -window.Y);
        Keep(new(0, -1), window.Y + window.Height);
    }

    /// <summary>Keeps what lies on the inner side of a line: where position · normal + distance is above 0.</summary>
    void Keep(Vector2 normal, float distance)
    {
        int kept = 0;
        for (int i = 0; i < Count; i++)
        {
            var (a, b) = (_corners[i], _corners[(i + 1) % Count]);
            float da = Vector2.Dot(a.Position, normal) + distance, db = Vector2.Dot(b.Position, normal) + distance;
            if (da >= 0) _kept[kept++] = a;
            if (da >= 0 != db >= 0) _kept[kept++] = Between(a, b, da / (da - db));
        }
        Count = kept;
        _corners = _kept;
    }

    public static UiVertex Between(UiVertex a, UiVertex b, float t)
    {
        a.Position = Vector2.Lerp(a.Position, b.Position, t);
        a.Uv = Vector2.Lerp(a.Uv, b.Uv, t);
        a.At = Vector2.Lerp(a.At, b.At, t);
        if (a.Color != b.Color) a.Color = Engine.Color.Lerp(a.Color, b.Color, t);
        return a;
    }
}
