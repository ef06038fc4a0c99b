namespace Utils.Extensions.Math;

public static partial class Vector2IntExtensions
{
    public static Int2 WithX(this Int2 v, int x) => v with { X = x };
    public static Int2 WithY(this Int2 v, int y) => v with { Y = y };

    public static Int2 Clamp(this Int2 v, int min, int max) => new(Scalar.Clamp(v.X, min, max), Scalar.Clamp(v.Y, min, max));
    public static Int2 Clamp(this Int2 v, Int2 min, Int2 max) => new(Scalar.Clamp(v.X, min.X, max.X), Scalar.Clamp(v.Y, min.Y, max.Y));

    public static bool IsZero(this Int2 v) => v == default;
    public static bool NotZero(this Int2 v) => v != default;

    public static Int2 RotateBy90CW(this Int2 v) => new(v.Y, -v.X);
    public static Int2 RotateBy90CCW(this Int2 v) => new(-v.Y, v.X);

    /// <summary>Whether the point is in the rectangle, whose size may be negative.</summary>
    public static bool IsInside(this Int2 v, IntRect rect) =>
        Scalar.IsInside(v.X, rect.X, rect.Width) && Scalar.IsInside(v.Y, rect.Y, rect.Height);
}
