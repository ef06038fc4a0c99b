/*
 * Works on Vector3 one component at a time: changed copies, clamps, tolerance tests, rounding and
 * a cut to Int3. The vector comes in by value, so a caller sees a change only in the returned
 * vector. Nothing here keeps state, and no order of calls is needed. A few methods lean on others:
 * Clamp01 calls Clamp, and NotZero is the negation of IsZero.
 */
namespace Utils.Extensions.Math;

/// <summary>Functions for vectors. Only those that take a vector by reference change it.</summary>
public static partial class Vector3Extensions
{
    public static void Deconstruct(this Vector3 v, out float x, out float y, out float z) => (x, y, z) = (v.X, v.Y, v.Z);

    /// <summary>
    /// One NaN component is enough. The test needs float.IsNaN, because NaN compares unequal even
    /// to itself.
    /// </summary>
    public static bool IsNaN(this Vector3 v) => float.IsNaN(v.X) || float.IsNaN(v.Y) || float.IsNaN(v.Z);

    public static Vector3 WithX(this Vector3 v, float x) => v with { X = x };
    public static Vector3 WithY(this Vector3 v, float y) => v with { Y = y };
    public static Vector3 WithZ(this Vector3 v, float z) => v with { Z = z };

    /// <summary>
    /// The axes are limited separately, so the direction can change: (3, 0.5, 0) becomes (1, 0.5,
    /// 0).
    /// </summary>
    public static Vector3 Clamp01(this Vector3 v) => v.Clamp(0, 1);
    public static Vector3 Clamp(this Vector3 v, float min, float max) =>
        new(Scalar.Clamp(v.X, min, max), Scalar.Clamp(v.Y, min, max), Scalar.Clamp(v.Z, min, max));
    /// <summary>
    /// The two vectors act as opposite corners of a box, with the lower value of every axis in min.
    /// </summary>
    public static Vector3 Clamp(this Vector3 v, Vector3 min, Vector3 max) =>
        new(Scalar.Clamp(v.X, min.X, max.X), Scalar.Clamp(v.Y, min.Y, max.Y), Scalar.Clamp(v.Z, min.Z, max.Z));
    public static Vector3 ClampX(this Vector3 v, float min, float max) => v with { X = Scalar.Clamp(v.X, min, max) };
    public static Vector3 ClampY(this Vector3 v, float min, float max) => v with { Y = Scalar.Clamp(v.Y, min, max) };
    public static Vector3 ClampZ(this Vector3 v, float min, float max) => v with { Z = Scalar.Clamp(v.Z, min, max) };

    /// <summary>With the default tolerance, returns whether both are equal.</summary>
    public static bool Approximately(this Vector3 v, Vector3 other, float tolerance = float.Epsilon) =>
        Vector3.DistanceSquared(v, other) <= tolerance * tolerance;

    /// <summary>
    /// Compares squares, which saves a root. The default tolerance squared underflows to 0, so the
    /// squared length must be exactly 0. A NaN component fails the comparison, which makes NotZero
    /// true.
    /// </summary>
    public static bool IsZero(this Vector3 v, float tolerance = float.Epsilon) => v.LengthSquared() <= tolerance * tolerance;
    public static bool NotZero(this Vector3 v, float tolerance = float.Epsilon) => !v.IsZero(tolerance);

    public static bool IsInside(this Vector3 v, Bounds bounds) => bounds.Contains(v);

    /// <summary>
    /// Multiplies axis by axis, so it is neither a dot nor a cross product: (1, 2, 3) and (4, 5, 6)
    /// give (4, 10, 18).
    /// </summary>
    public static Vector3 Mul(this Vector3 v, Vector3 other) => v * other;
    public static Vector3 Abs(this Vector3 v) => Vector3.Abs(v);

    /// <summary>An exact half goes to the even neighbour.</summary>
    public static Vector3 Round(this Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z));

    /// <summary>1 or -1, never 0.</summary>
    public static Vector3 Sign(this Vector3 v) => new(v.X >= 0 ? 1 : -1, v.Y >= 0 ? 1 : -1, v.Z >= 0 ? 1 : -1);

    /// <summary>Drops the fractions.</summary>
    public static Int3 ToVector3Int(this Vector3 v) => new((int)v.X, (int)v.Y, (int)v.Z);
}
