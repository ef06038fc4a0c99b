/*
 * Gives Int3 changed copies, clamps, zero and box tests, and arithmetic by component. All of them
 * leave the given vector alone and return a result.
 */
namespace Utils.Extensions.Math;

public static partial class Vector3IntExtensions
{
    public static Int3 WithX(this Int3 v, int x) => v with { X = x };
    public static Int3 WithY(this Int3 v, int y) => v with { Y = y };
    public static Int3 WithZ(this Int3 v, int z) => v with { Z = z };

    public static Int3 Clamp(this Int3 v, int min, int max) =>
        new(Scalar.Clamp(v.X, min, max), Scalar.Clamp(v.Y, min, max), Scalar.Clamp(v.Z, min, max));
    public static Int3 Clamp(this Int3 v, Int3 min, Int3 max) =>
        new(Scalar.Clamp(v.X, min.X, max.X), Scalar.Clamp(v.Y, min.Y, max.Y), Scalar.Clamp(v.Z, min.Z, max.Z));

    /// <summary>
    /// Integers compare exactly, so no tolerance is needed here.
    /// </summary>
    public static bool IsZero(this Int3 v) => v == default;
    public static bool NotZero(this Int3 v) => v != default;

    /// <summary>Whether the point is in the box, whose size may be negative.</summary>
    public static bool IsInside(this Int3 v, IntBounds rect) => Scalar.IsInside(v.X, rect.Min.X, rect.Size.X)
        && Scalar.IsInside(v.Y, rect.Min.Y, rect.Size.Y) && Scalar.IsInside(v.Z, rect.Min.Z, rect.Size.Z);

    /// <summary>
    /// Unless the build checks arithmetic, a product too large for int wraps around: 65536 * 65536
    /// gives 0.
    /// </summary>
    public static Int3 Mul(this Int3 v, Int3 other) => new(v.X * other.X, v.Y * other.Y, v.Z * other.Z);

    /// <summary><see cref="int.MinValue"/> has no positive counterpart and stays as it is.</summary>
    public static Int3 Abs(this Int3 v) => new(Scalar.Abs(v.X), Scalar.Abs(v.Y), Scalar.Abs(v.Z));

    /// <summary>
    /// Uses the implicit conversion. A float holds whole numbers exactly only up to 16,777,216, so
    /// 16,777,217 loses its last unit.
    /// </summary>
    public static Vector3 ToVector3(this Int3 v) => v;
}
