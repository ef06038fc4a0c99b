namespace Engine;

/// <summary>Calculations with the corners of a closed line.</summary>
static class Outline
{
    public static bool IsConvex(ReadOnlySpan<Vector2> corners)
    {
        const float straight = 1e-4f;
        bool left = false, right = false;
        for (int i = 0; i < corners.Length; i++)
        {
            float turn = Turn(corners[i], corners[(i + 1) % corners.Length], corners[(i + 2) % corners.Length]);
            left |= turn > straight;
            right |= turn < -straight;
        }
        return !(left && right);
    }

    /// <summary>Returns twice the enclosed area. It is negative if the corners go round clockwise.</summary>
    public static float Area(ReadOnlySpan<Vector2> corners)
    {
        float area = 0;
        for (int i = 2; i < corners.Length; i++) area += Turn(corners[0], corners[i - 1], corners[i]);
        return area;
    }

    /// <summary>
    /// Divides an outline into triangles by cutting off one corner after another. It can have a hole, if it
    /// goes there and back along a slit.
    /// </summary>
    public static List<(Vector2 A, Vector2 B, Vector2 C)> Triangles(ReadOnlySpan<Vector2> corners)
    {
        List<Vector2> left = [.. corners];
        if (Area(corners) < 0) left.Reverse();
        List<(Vector2, Vector2, Vector2)> triangles = [];
        for (int tried = 0, i = 0; left.Count > 2 && tried < left.Count; tried++, i++)
        {
            int corner = i % left.Count;
            var (a, b, c) = (left[(corner + left.Count - 1) % left.Count], left[corner], left[(corner + 1) % left.Count]);
            float turn = Turn(a, b, c);
            if (turn < 0 || turn > 0 && left.Exists(other => Holds(a, b, c, other))) continue;
            if (turn > 0) triangles.Add((a, b, c));
            left.RemoveAt(corner);
            tried = -1;
        }
        return triangles;
    }

    static bool Holds(Vector2 a, Vector2 b, Vector2 c, Vector2 point) =>
        point != a && point != b && point != c && Turn(a, b, point) >= 0 && Turn(b, c, point) >= 0 && Turn(c, a, point) >= 0;

    /// <summary>Above zero when the way from a over b to c turns left.</summary>
    static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - b.Y) - (b.Y - a.Y) * (c.X - b.X);
}
