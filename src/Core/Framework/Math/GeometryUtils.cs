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

    /// <summary>
    /// Returns a positive number if the point is on the right of the line from a to b, a negative one if it is on the
    /// left, and 0 if it is on the line.
    /// </summary>
    public static float CheckLineSide(Vector2 a, Vector2 b, Vector2 point) => (a.X - b.X) * (point.Y - a.Y) + (b.Y - a.Y) * (point.X - a.X);

    public static float CalculateTriangleArea(Vector2 a, Vector2 b, Vector2 c) => MathF.Abs(CheckLineSide(a, b, c)) / 2;

    /// <summary>
    /// Whether the point is in the triangle. Its edges and corners belong to it; a triangle without area contains no point.
    /// </summary>
    public static bool IsInsideTriangle(Vector2 a, Vector2 b, Vector2 c, Vector2 point)
    {
        float whole = CheckLineSide(a, b, c);
        return whole != 0 && CheckLineSide(a, b, point) / whole >= 0
            && CheckLineSide(b, c, point) / whole >= 0 && CheckLineSide(c, a, point) / whole >= 0;
    }
}
