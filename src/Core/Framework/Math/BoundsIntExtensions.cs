namespace Utils.Extensions.Math;

/// <summary>
/// Boxes with integer coordinates. If the size is negative, <c>Min</c> is the upper corner. The upper corner is not part of the box.
/// </summary>
public static class BoundsIntExtensions
{
    /// <summary>Returns the center and the size.</summary>
    public static void Deconstruct(
        this IntBounds b, out float x, out float y, out float z, out float width, out float height, out float depth)
    {
        (x, y, z) = b.Center();
        (width, height, depth) = b.Size.ToVector3();
    }

    /// <summary>Puts the lower corner, not the middle, at the given point.</summary>
    public static IntBounds MoveTo(this in IntBounds b, Int3 center) => b with { Min = center };
    public static IntBounds Move(this in IntBounds b, Int3 offset) => b with { Min = b.Min + offset };
    public static IntBounds Resize(this in IntBounds b, Int3 size) => b with { Size = size };
    public static IntBounds Expand(this in IntBounds b, Int3 amount) => new(b.Min - amount, b.Size + amount + amount);
    public static IntBounds Expand(this in IntBounds b, int amount) => b.Expand(new Int3(amount, amount, amount));

    public static Vector3 Center(this IntBounds b) => (Vector3)b.Min + (Vector3)b.Size / 2;

    public static void Encapsulate(this ref IntBounds b, Int3 point) => b = Span(Min(Lower(b), point), Max(Upper(b), point));

    public static void Encapsulate(this ref IntBounds b, IEnumerable<Int3> points)
    {
        var (min, max) = (Lower(b), Upper(b));
        foreach (var point in points) (min, max) = (Min(min, point), Max(max, point));
        b = Span(min, max);
    }

    public static void Encapsulate(this ref IntBounds b, IntBounds bounds) =>
        b = Span(Min(Lower(b), Lower(bounds)), Max(Upper(b), Upper(bounds)));

    public static Int3 RandomPositionInside(this IntBounds b)
    {
        var (min, max) = (Lower(b), Upper(b));
        return new Int3(Rng.Range(min.X, max.X), Rng.Range(min.Y, max.Y), Rng.Range(min.Z, max.Z));
    }

    /// <summary>Boxes that only touch do not intersect.</summary>
    public static bool Intersect(this IntBounds b, IntBounds other, out IntBounds intersection)
    {
        var (min, max, otherMin, otherMax) = (Lower(b), Upper(b), Lower(other), Upper(other));
        bool overlap = Scalar.Overlap(min.X, max.X, otherMin.X, otherMax.X) && Scalar.Overlap(min.Y, max.Y, otherMin.Y, otherMax.Y)
            && Scalar.Overlap(min.Z, max.Z, otherMin.Z, otherMax.Z);
        intersection = overlap ? Span(Max(min, otherMin), Min(max, otherMax)) : default;
        return overlap;
    }

    static IntBounds Span(Int3 min, Int3 max) => new(min, max - min);
    static Int3 Lower(IntBounds b) => Min(b.Min, b.Min + b.Size);
    static Int3 Upper(IntBounds b) => Max(b.Min, b.Min + b.Size);
    static Int3 Min(Int3 a, Int3 b) => new(System.Math.Min(a.X, b.X), System.Math.Min(a.Y, b.Y), System.Math.Min(a.Z, b.Z));
    static Int3 Max(Int3 a, Int3 b) => new(System.Math.Max(a.X, b.X), System.Math.Max(a.Y, b.Y), System.Math.Max(a.Z, b.Z));
}
