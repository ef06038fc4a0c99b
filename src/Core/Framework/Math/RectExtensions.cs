namespace Utils.Extensions.Math;

public static class RectExtensions
{
    public static void Deconstruct(this Rect r, out Vector2 position, out Vector2 size) => (position, size) = (r.Min, r.Size);

    public static void SetMinMax(this ref Rect r, Vector2 min, Vector2 max) => r = Rect.MinMax(min, max);

    public static void Encapsulate(this ref Rect r, Vector2 point) => r.SetMinMax(Vector2.Min(r.Min, point), Vector2.Max(r.Max, point));

    public static void Encapsulate(this ref Rect r, IEnumerable<Vector2> points)
    {
        var (min, max) = (r.Min, r.Max);
        foreach (var point in points) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        r.SetMinMax(min, max);
    }

    public static void Encapsulate(this ref Rect r, Rect rect) => r.SetMinMax(Vector2.Min(r.Min, rect.Min), Vector2.Max(r.Max, rect.Max));

    public static Vector2 RandomPositionInside(this Rect r) => new(Rng.Range(r.Min.X, r.Max.X), Rng.Range(r.Min.Y, r.Max.Y));

    /// <summary>Rectangles that only touch do not intersect.</summary>
    public static bool Intersect(this Rect r, Rect other, out Rect intersection)
    {
        intersection = default;
        if (!Scalar.Overlap(r.Min.X, r.Max.X, other.Min.X, other.Max.X) || !Scalar.Overlap(r.Min.Y, r.Max.Y, other.Min.Y, other.Max.Y))
            return false;
        intersection.SetMinMax(Vector2.Max(r.Min, other.Min), Vector2.Min(r.Max, other.Max));
        return true;
    }
}
