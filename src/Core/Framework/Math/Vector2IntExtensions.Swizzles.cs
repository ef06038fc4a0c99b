namespace Utils.Extensions.Math;

/// <summary>Components by name, in any order: <c>v.YX()</c> reads, <c>v.YX(other)</c> writes.</summary>
public static partial class Vector2IntExtensions
{
    public static Int2 XX(this Int2 v) => new(v.X, v.X);
    public static Int2 XY(this Int2 v) => new(v.X, v.Y);
    public static Int2 YX(this Int2 v) => new(v.Y, v.X);
    public static Int2 YY(this Int2 v) => new(v.Y, v.Y);

    public static void XY(this ref Int2 v, Int2 other) => (v.X, v.Y) = (other.X, other.Y);
    public static void YX(this ref Int2 v, Int2 other) => (v.Y, v.X) = (other.X, other.Y);
}
