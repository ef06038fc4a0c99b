namespace Utils.Extensions.Math;

/// <summary>Components by name, in any order: <c>v.XZY()</c> reads, <c>v.XZ(other)</c> writes.</summary>
public static partial class Vector3Extensions
{
    public static Vector3 XXX(this Vector3 v) => new(v.X, v.X, v.X);
    public static Vector3 XXY(this Vector3 v) => new(v.X, v.X, v.Y);
    public static Vector3 XXZ(this Vector3 v) => new(v.X, v.X, v.Z);
    public static Vector3 XYX(this Vector3 v) => new(v.X, v.Y, v.X);
    public static Vector3 XYY(this Vector3 v) => new(v.X, v.Y, v.Y);
    public static Vector3 XYZ(this Vector3 v) => new(v.X, v.Y, v.Z);
    public static Vector3 XZX(this Vector3 v) => new(v.X, v.Z, v.X);
    public static Vector3 XZY(this Vector3 v) => new(v.X, v.Z, v.Y);
    public static Vector3 XZZ(this Vector3 v) => new(v.X, v.Z, v.Z);
    public static Vector3 YXX(this Vector3 v) => new(v.Y, v.X, v.X);
    public static Vector3 YXY(this Vector3 v) => new(v.Y, v.X, v.Y);
    public static Vector3 YXZ(this Vector3 v) => new(v.Y, v.X, v.Z);
    public static Vector3 YYX(this Vector3 v) => new(v.Y, v.Y, v.X);
    public static Vector3 YYY(this Vector3 v) => new(v.Y, v.Y, v.Y);
    public static Vector3 YYZ(this Vector3 v) => new(v.Y, v.Y, v.Z);
    public static Vector3 YZX(this Vector3 v) => new(v.Y, v.Z, v.X);
    public static Vector3 YZY(this Vector3 v) => new(v.Y, v.Z, v.Y);
    public static Vector3 YZZ(this Vector3 v) => new(v.Y, v.Z, v.Z);
    public static Vector3 ZXX(this Vector3 v) => new(v.Z, v.X, v.X);
    public static Vector3 ZXY(this Vector3 v) => new(v.Z, v.X, v.Y);
    public static Vector3 ZXZ(this Vector3 v) => new(v.Z, v.X, v.Z);
    public static Vector3 ZYX(this Vector3 v) => new(v.Z, v.Y, v.X);
    public static Vector3 ZYY(this Vector3 v) => new(v.Z, v.Y, v.Y);
    public static Vector3 ZYZ(this Vector3 v) => new(v.Z, v.Y, v.Z);
    public static Vector3 ZZX(this Vector3 v) => new(v.Z, v.Z, v.X);
    public static Vector3 ZZY(this Vector3 v) => new(v.Z, v.Z, v.Y);
    public static Vector3 ZZZ(this Vector3 v) => new(v.Z, v.Z, v.Z);
    public static Vector2 XX(this Vector3 v) => new(v.X, v.X);
    public static Vector2 XY(this Vector3 v) => new(v.X, v.Y);
    public static Vector2 XZ(this Vector3 v) => new(v.X, v.Z);
    public static Vector2 YX(this Vector3 v) => new(v.Y, v.X);
    public static Vector2 YY(this Vector3 v) => new(v.Y, v.Y);
    public static Vector2 YZ(this Vector3 v) => new(v.Y, v.Z);
    public static Vector2 ZX(this Vector3 v) => new(v.Z, v.X);
    public static Vector2 ZY(this Vector3 v) => new(v.Z, v.Y);
    public static Vector2 ZZ(this Vector3 v) => new(v.Z, v.Z);

    public static void XYZ(this ref Vector3 v, Vector3 other) => (v.X, v.Y, v.Z) = (other.X, other.Y, other.Z);
    public static void XZY(this ref Vector3 v, Vector3 other) => (v.X, v.Z, v.Y) = (other.X, other.Y, other.Z);
    public static void YXZ(this ref Vector3 v, Vector3 other) => (v.Y, v.X, v.Z) = (other.X, other.Y, other.Z);
    public static void YZX(this ref Vector3 v, Vector3 other) => (v.Y, v.Z, v.X) = (other.X, other.Y, other.Z);
    public static void ZXY(this ref Vector3 v, Vector3 other) => (v.Z, v.X, v.Y) = (other.X, other.Y, other.Z);
    public static void ZYX(this ref Vector3 v, Vector3 other) => (v.Z, v.Y, v.X) = (other.X, other.Y, other.Z);
    public static void XY(this ref Vector3 v, Vector2 other) => (v.X, v.Y) = (other.X, other.Y);
    public static void XZ(this ref Vector3 v, Vector2 other) => (v.X, v.Z) = (other.X, other.Y);
    public static void YX(this ref Vector3 v, Vector2 other) => (v.Y, v.X) = (other.X, other.Y);
    public static void YZ(this ref Vector3 v, Vector2 other) => (v.Y, v.Z) = (other.X, other.Y);
    public static void ZX(this ref Vector3 v, Vector2 other) => (v.Z, v.X) = (other.X, other.Y);
    public static void ZY(this ref Vector3 v, Vector2 other) => (v.Z, v.Y) = (other.X, other.Y);
}
