namespace Engine;

public enum Axis { Horizontal, Vertical }

/// <summary>Where something stands within the room it has. In a direction that isn't given, it is centred.</summary>
[Flags]
public enum Align { None = 0, Left = 1, Center = 2, Right = 4, Top = 8, Middle = 16, Bottom = 32, Justify = 64 }

/// <summary>Distances from four edges. Content writes left, top, right, bottom; or horizontal and vertical; or one for all.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public Insets(float all) : this(all, all, all, all) { }
    public Insets(float horizontal, float vertical) : this(horizontal, vertical, horizontal, vertical) { }

    public float Horizontal => Left + Right;
    public float Vertical => Top + Bottom;
    public Vector2 Size => new(Left + Right, Top + Bottom);

    /// <summary>The distance before the first child along an axis: from the left, or from the top.</summary>
    public float Start(Axis axis) => axis == Axis.Horizontal ? Left : Top;
    public float Along(Axis axis) => axis == Axis.Horizontal ? Horizontal : Vertical;

    public static Insets Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var n = Array.ConvertAll(words, word => float.Parse(word, CultureInfo.InvariantCulture));
        return n.Length switch
        {
            1 => new(n[0]),
            2 => new(n[0], n[1]),
            4 => new(n[0], n[1], n[2], n[3]),
            _ => throw new FormatException($"'{text}' is not one, two or four distances."),
        };
    }
}

public static class Axes
{
    public static float Along(this Vector2 v, Axis axis) => axis == Axis.Horizontal ? v.X : v.Y;
    public static Vector2 With(this Vector2 v, Axis axis, float value) =>
        axis == Axis.Horizontal ? v with { X = value } : v with { Y = value };
    public static Axis Other(this Axis axis) => axis == Axis.Horizontal ? Axis.Vertical : Axis.Horizontal;

    /// <summary>The share of free room that stays before the content: 0, a half or 1. Vertically 0 is the top.</summary>
    public static float Share(this Align align, Axis axis) => axis == Axis.Horizontal
        ? align.HasFlag(Align.Right) ? 1 : align.HasFlag(Align.Left) ? 0 : 0.5f
        : align.HasFlag(Align.Bottom) ? 1 : align.HasFlag(Align.Top) ? 0 : 0.5f;
}
