namespace Utils.Extensions.Math;

/// <summary>Components by name, in any order: <c>v.YX()</c> reads, <c>v.YX(other)</c> writes.</summary>
public static partial class Vector2Extensions
{
    public static Vector2 XX(this Vector2 v) => new(v.X, v.X);
    public static Vector2 XY(this Vector2 v) => new(v.X, v.Y);
    public static Vector2 YX(this Vector2 v) => new(v.Y, v.X);
    public static Vector2 YY(this Vector2 v) => new(v.Y, v.Y);

    public static void XY(this ref Vector2 v, Vector2 other) => (v.X, v.Y) = (other.X, other.Y);
    public static void YX(this ref Vector2 v, Vector2 other) => (v.Y, v.X) = (other.X, other.Y);
}
