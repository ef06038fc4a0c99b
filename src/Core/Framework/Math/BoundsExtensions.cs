namespace Utils.Extensions.Math;

public static class BoundsExtensions
{
    public static Bounds MoveTo(this in Bounds b, Vector3 center) => b with { Center = center };
    public static Bounds Resize(this in Bounds b, Vector3 size) => b with { Extent = size / 2 };

    /// <summary>Grows to the smallest box that holds all points too.</summary>
    public static void Encapsulate(this ref Bounds b, IEnumerable<Vector3> points)
    {
        var (min, max) = (b.Min, b.Max);
        foreach (var point in points) (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        b = Bounds.MinMax(min, max);
    }

    public static Vector3 RandomPositionInside(this Bounds b) =>
        new(Rng.Range(b.Min.X, b.Max.X), Rng.Range(b.Min.Y, b.Max.Y), Rng.Range(b.Min.Z, b.Max.Z));

    /// <summary>Boxes that only touch do not intersect.</summary>
    public static bool Intersect(this Bounds b, Bounds other, out Bounds intersection)
    {
        intersection = default;
        if (!Scalar.Overlap(b.Min.X, b.Max.X, other.Min.X, other.Max.X) || !Scalar.Overlap(b.Min.Y, b.Max.Y, other.Min.Y, other.Max.Y)
            || !Scalar.Overlap(b.Min.Z, b.Max.Z, other.Min.Z, other.Max.Z)) return false;
        intersection = Bounds.MinMax(Vector3.Max(b.Min, other.Min), Vector3.Min(b.Max, other.Max));
        return true;
    }
}
