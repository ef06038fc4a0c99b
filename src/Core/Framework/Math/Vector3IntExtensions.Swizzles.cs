/*
 * Reorders the components of Int3 by method name. The methods without an argument build a new Int3
 * or Int2, and there the letters name the sources. Those with an argument assign to the vector
 * they are called on, and there the letters name the targets. Both kinds share names such as XZY,
 * so only the argument tells a read from a write.
 */
namespace Utils.Extensions.Math;

/// <summary>Components by name, in any order: <c>v.XZY()</c> reads, <c>v.XZ(other)</c> writes.</summary>
public static partial class Vector3IntExtensions
{
    /// <summary>
    /// The position of a letter is the place in the result, the letter itself the component read. A
    /// letter may repeat: (1, 2, 3) gives (1, 1, 1) here and (3, 1, 2) with ZXY.
    /// </summary>
    public static Int3 XXX(this Int3 v) => new(v.X, v.X, v.X);
    public static Int3 XXY(this Int3 v) => new(v.X, v.X, v.Y);
    public static Int3 XXZ(this Int3 v) => new(v.X, v.X, v.Z);
    public static Int3 XYX(this Int3 v) => new(v.X, v.Y, v.X);
    public static Int3 XYY(this Int3 v) => new(v.X, v.Y, v.Y);
    public static Int3 XYZ(this Int3 v) => new(v.X, v.Y, v.Z);
    public static Int3 XZX(this Int3 v) => new(v.X, v.Z, v.X);
    public static Int3 XZY(this Int3 v) => new(v.X, v.Z, v.Y);
    public static Int3 XZZ(this Int3 v) => new(v.X, v.Z, v.Z);
    public static Int3 YXX(this Int3 v) => new(v.Y, v.X, v.X);
    public static Int3 YXY(this Int3 v) => new(v.Y, v.X, v.Y);
    public static Int3 YXZ(this Int3 v) => new(v.Y, v.X, v.Z);
    public static Int3 YYX(this Int3 v) => new(v.Y, v.Y, v.X);
    public static Int3 YYY(this Int3 v) => new(v.Y, v.Y, v.Y);
    public static Int3 YYZ(this Int3 v) => new(v.Y, v.Y, v.Z);
    public static Int3 YZX(this Int3 v) => new(v.Y, v.Z, v.X);
    public static Int3 YZY(this Int3 v) => new(v.Y, v.Z, v.Y);
    public static Int3 YZZ(this Int3 v) => new(v.Y, v.Z, v.Z);
    public static Int3 ZXX(this Int3 v) => new(v.Z, v.X, v.X);
    public static Int3 ZXY(this Int3 v) => new(v.Z, v.X, v.Y);
    public static Int3 ZXZ(this Int3 v) => new(v.Z, v.X, v.Z);
    public static Int3 ZYX(this Int3 v) => new(v.Z, v.Y, v.X);
    public static Int3 ZYY(this Int3 v) => new(v.Z, v.Y, v.Y);
    public static Int3 ZYZ(this Int3 v) => new(v.Z, v.Y, v.Z);
    public static Int3 ZZX(this Int3 v) => new(v.Z, v.Z, v.X);
    public static Int3 ZZY(this Int3 v) => new(v.Z, v.Z, v.Y);
    public static Int3 ZZZ(this Int3 v) => new(v.Z, v.Z, v.Z);
    /// <summary>
    /// The result has only X and Y, whatever the letters were: XZ on (1, 2, 3) gives (1, 3), with
    /// the old Z now in Y.
    /// </summary>
    public static Int2 XX(this Int3 v) => new(v.X, v.X);
    public static Int2 XY(this Int3 v) => new(v.X, v.Y);
    public static Int2 XZ(this Int3 v) => new(v.X, v.Z);
    public static Int2 YX(this Int3 v) => new(v.Y, v.X);
    public static Int2 YY(this Int3 v) => new(v.Y, v.Y);
    public static Int2 YZ(this Int3 v) => new(v.Y, v.Z);
    public static Int2 ZX(this Int3 v) => new(v.Z, v.X);
    public static Int2 ZY(this Int3 v) => new(v.Z, v.Y);
    public static Int2 ZZ(this Int3 v) => new(v.Z, v.Z);

    /// <summary>
    /// The receiver is taken by reference, so it must be a variable that can be assigned. The
    /// argument is a copy, so passing the vector itself is fine: the values are read before they
    /// are overwritten. No writer repeats a letter, since that would assign one component twice.
    /// </summary>
    public static void XYZ(this ref Int3 v, Int3 other) => (v.X, v.Y, v.Z) = (other.X, other.Y, other.Z);
    public static void XZY(this ref Int3 v, Int3 other) => (v.X, v.Z, v.Y) = (other.X, other.Y, other.Z);
    public static void YXZ(this ref Int3 v, Int3 other) => (v.Y, v.X, v.Z) = (other.X, other.Y, other.Z);
    /// <summary>
    /// Writing undoes reading with the same letters, it does not repeat it. Writing (1, 2, 3) sets
    /// Y to 1, Z to 2 and X to 3, which leaves (3, 1, 2). Reading YZX from that returns (1, 2, 3).
    /// </summary>
    public static void YZX(this ref Int3 v, Int3 other) => (v.Y, v.Z, v.X) = (other.X, other.Y, other.Z);
    public static void ZXY(this ref Int3 v, Int3 other) => (v.Z, v.X, v.Y) = (other.X, other.Y, other.Z);
    public static void ZYX(this ref Int3 v, Int3 other) => (v.Z, v.Y, v.X) = (other.X, other.Y, other.Z);
    public static void XY(this ref Int3 v, Int2 other) => (v.X, v.Y) = (other.X, other.Y);
    /// <summary>
    /// The component that is not named keeps its value: writing (7, 8) to (1, 2, 3) gives (7, 2,
    /// 8), and ZX would give (8, 2, 7).
    /// </summary>
    public static void XZ(this ref Int3 v, Int2 other) => (v.X, v.Z) = (other.X, other.Y);
    public static void YX(this ref Int3 v, Int2 other) => (v.Y, v.X) = (other.X, other.Y);
    public static void YZ(this ref Int3 v, Int2 other) => (v.Y, v.Z) = (other.X, other.Y);
    public static void ZX(this ref Int3 v, Int2 other) => (v.Z, v.X) = (other.X, other.Y);
    public static void ZY(this ref Int3 v, Int2 other) => (v.Z, v.Y) = (other.X, other.Y);
}
