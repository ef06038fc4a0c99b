using System.Numerics;

namespace Hollowmere;

public static class GeometryUtils
{
    /// <summary>A point of a quadrilateral: (0, 0) is c, (1, 0) d, (0, 1) a, (1, 1) b.</summary>
    public static Vector3 QuadLerp(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float u, float v)
    {
        u = Math.Clamp(u, 0, 1);
        v = Math.Clamp(v, 0, 1);
        return Vector3.Lerp(Vector3.Lerp(c, d, u), Vector3.Lerp(a, b, u), v);
    }
}
