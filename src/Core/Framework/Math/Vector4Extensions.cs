/*
 * Works on Vector4 by component, with W treated like the other three and never as a divisor. It
 * offers changed copies, clamps and tolerance tests, and results come back as new values. Clamp01
 * calls Clamp, and NotZero negates IsZero, so a change to either base method reaches its partner.
 */
namespace Utils.Extensions.Math;

/// <summary>Functions for vectors. Only those that take a vector by reference change it.</summary>
public static partial class Vector4Extensions
{
    /// <summary>
    /// Allows var (x, y, z, w) = vector.
    /// </summary>
    public static void Deconstruct(this Vector4 v, out float x, out float y, out float z, out float w) =>
        (x, y, z, w) = (v.X, v.Y, v.Z, v.W);

    public static bool IsNaN(this Vector4 v) => float.IsNaN(v.X) || float.IsNaN(v.Y) || float.IsNaN(v.Z) || float.IsNaN(v.W);

    public static Vector4 WithX(this Vector4 v, float x) => v with { X = x };
    public static Vector4 WithY(this Vector4 v, float y) => v with { Y = y };
    public static Vector4 WithZ(this Vector4 v, float z) => v with { Z = z };
    public static Vector4 WithW(this Vector4 v, float w) => v with { W = w };

    public static Vector4 Clamp01(this Vector4 v) => v.Clamp(0, 1);
    public static Vector4 Clamp(this Vector4 v, float min, float max) =>
        new(Scalar.Clamp(v.X, min, max), Scalar.Clamp(v.Y, min, max), Scalar.Clamp(v.Z, min, max), Scalar.Clamp(v.W, min, max));
    /// <summary>
    /// Every component has its own range: (5, 5, 5, 5) with a max of (1, 2, 3, 4) and a min of zero
    /// becomes (1, 2, 3, 4).
    /// </summary>
    public static Vector4 Clamp(this Vector4 v, Vector4 min, Vector4 max) =>
        new(
            Scalar.Clamp(v.X, min.X, max.X), Scalar.Clamp(v.Y, min.Y, max.Y), Scalar.Clamp(v.Z, min.Z, max.Z),
            Scalar.Clamp(v.W, min.W, max.W));
    public static Vector4 ClampX(this Vector4 v, float min, float max) => v with { X = Scalar.Clamp(v.X, min, max) };
    public static Vector4 ClampY(this Vector4 v, float min, float max) => v with { Y = Scalar.Clamp(v.Y, min, max) };
    public static Vector4 ClampZ(this Vector4 v, float min, float max) => v with { Z = Scalar.Clamp(v.Z, min, max) };
    public static Vector4 ClampW(this Vector4 v, float min, float max) => v with { W = Scalar.Clamp(v.W, min, max) };

    /// <summary>With the default tolerance, returns whether both are equal.</summary>
    public static bool Approximately(this Vector4 v, Vector4 other, float tolerance = float.Epsilon) =>
        Vector4.DistanceSquared(v, other) <= tolerance * tolerance;

    /// <summary>
    /// Measures the length of the whole vector, not single components. With a tolerance of 0.5,
    /// (0.3, 0.3, 0.3, 0.3) is not zero, because 0.36 exceeds 0.25.
    /// </summary>
    public static bool IsZero(this Vector4 v, float tolerance = float.Epsilon) => v.LengthSquared() <= tolerance * tolerance;
    /// <summary>
    /// Also true for a vector with a NaN component, since IsZero is false for it.
    /// </summary>
    public static bool NotZero(this Vector4 v, float tolerance = float.Epsilon) => !v.IsZero(tolerance);
}
