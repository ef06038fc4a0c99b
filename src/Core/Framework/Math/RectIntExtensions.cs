namespace Utils.Extensions.Math;

/// <summary>
/// Rectangles with integer coordinates. If the size is negative, <c>Min</c> is the upper corner. The upper corner is not part of the
/// rectangle.
/// </summary>
public static class RectIntExtensions
{
    public static void Deconstruct(this IntRect r, out Int2 position, out Int2 size) =>
        (position, size) = (r.Min, new Int2(r.Width, r.Height));

    public static void Encapsulate(this ref IntRect r, Int2 point) => r = Span(Min(Lower(r), point), Max(Upper(r), point));

    public static void Encapsulate(this ref IntRect r, IEnumerable<Int2> points)
    {
        var (min, max) = (Lower(r), Upper(r));
        foreach (var point in points) (min, max) = (Min(min, point), Max(max, point));
        r = Span(min, max);
    }

    public static void Encapsulate(this ref IntRect r, IntRect rect) => r = Span(Min(Lower(r), Lower(rect)), Max(Upper(r), Upper(rect)));

    public static Vector2 RandomPositionInside(this IntRect r)
    {
        var (min, max) = (Lower(r), Upper(r));
        return new Vector2(Rng.Range(min.X, max.X), Rng.Range(min.Y, max.Y));
    }

    /// <summary>Rectangles that only touch do not intersect.</summary>
    public static bool Intersect(this IntRect r, IntRect other, out IntRect intersection)
    {
        var (min, max, otherMin, otherMax) = (Lower(r), Upper(r), Lower(other), Upper(other));
        bool overlap = Scalar.Overlap(min.X, max.X, otherMin.X, otherMax.X) && Scalar.Overlap(min.Y, max.Y, otherMin.Y, otherMax.Y);
        intersection = overlap ? Span(Max(min, otherMin), Min(max, otherMax)) : default;
        return overlap;
    }

    static IntRect Span(Int2 min, Int2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    static Int2 Lower(IntRect r) => Min(r.Min, r.Max);
    static Int2 Upper(IntRect r) => Max(r.Min, r.Max);
    static Int2 Min(Int2 a, Int2 b) => new(System.Math.Min(a.X, b.X), System.Math.Min(a.Y, b.Y));
    static Int2 Max(Int2 a, Int2 b) => new(System.Math.Max(a.X, b.X), System.Math.Max(a.Y, b.Y));
}
