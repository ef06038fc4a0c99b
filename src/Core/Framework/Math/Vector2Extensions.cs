namespace Utils.Extensions.Math;

/// <summary>Functions for vectors. Only those that take a vector by reference change it.</summary>
public static partial class Vector2Extensions
{
    public static void Deconstruct(this Vector2 v, out float x, out float y) => (x, y) = (v.X, v.Y);

    public static bool IsNaN(this Vector2 v) => float.IsNaN(v.X) || float.IsNaN(v.Y);

    public static Vector2 WithX(this Vector2 v, float x) => v with { X = x };
    public static Vector2 WithY(this Vector2 v, float y) => v with { Y = y };

    public static Vector2 Clamp01(this Vector2 v) => v.Clamp(0, 1);
    public static Vector2 Clamp(this Vector2 v, float min, float max) => new(Scalar.Clamp(v.X, min, max), Scalar.Clamp(v.Y, min, max));
    public static Vector2 Clamp(this Vector2 v, Vector2 min, Vector2 max) =>
        new(Scalar.Clamp(v.X, min.X, max.X), Scalar.Clamp(v.Y, min.Y, max.Y));
    public static Vector2 ClampX(this Vector2 v, float min, float max) => v with { X = Scalar.Clamp(v.X, min, max) };
    public static Vector2 ClampY(this Vector2 v, float min, float max) => v with { Y = Scalar.Clamp(v.Y, min, max) };

    /// <summary>With the default tolerance, returns whether both are equal.</summary>
    public static bool Approximately(this Vector2 v, Vector2 other, float tolerance = float.Epsilon) =>
        Vector2.DistanceSquared(v, other) <= tolerance * tolerance;

    public static bool IsZero(this Vector2 v, float tolerance = float.Epsilon) => v.LengthSquared() <= tolerance * tolerance;
    public static bool NotZero(this Vector2 v, float tolerance = float.Epsilon) => !v.IsZero(tolerance);

    public static Vector2 RotateBy90CW(this Vector2 v) => new(v.Y, -v.X);
    public static Vector2 RotateBy90CCW(this Vector2 v) => new(-v.Y, v.X);

    public static bool IsInside(this Vector2 v, Rect rect) => rect.Contains(v);
}
