using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A smooth line over the map through points (x, z), written as <c>x,z x,z x,z</c> and measured in metres along its length.</summary>
public sealed class MapLine
{
    const float Step = 2;
    const int PiecesPerPoint = 24;

    readonly Vector2[] _points;

    public MapLine(ReadOnlySpan<Vector2> corners)
    {
        if (corners.Length < 2) throw new FormatException("a line needs two points at least");
        _points = Measure(Round(corners));
    }

    public static MapLine Parse(string text)
    {
        string[] words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        return new(Array.ConvertAll(words, static word =>
        {
            string[] numbers = word.Split(',');
            float z = 0;
            bool whole = numbers.Length == 2 & float.TryParse(numbers[0], CultureInfo.InvariantCulture, out float x)
                && float.TryParse(numbers[1], CultureInfo.InvariantCulture, out z);
            return whole ? new Vector2(x, z) : throw new FormatException($"'{word}' is no point like 12,-4.5");
        }));
    }

    public float Length => (_points.Length - 1) * Step;
    public Vector2 End => _points[^1];

    /// <summary>A point at a distance from the start, and the heading there in degrees.</summary>
    public (Vector3 Position, float Heading) At(float distance)
    {
        float at = Math.Clamp(distance / Step, 0, _points.Length - 1.001f);
        Vector2 a = _points[(int)at], b = _points[(int)at + 1], p = Vector2.Lerp(a, b, at % 1);
        return (new(p.X, 0, p.Y), MathF.Atan2(b.X - a.X, b.Y - a.Y) * 180 / MathF.PI);
    }

    /// <summary>How far a point is from the line: positive to its right, seen along it.</summary>
    public float Side(Vector2 point)
    {
        float nearest = float.MaxValue, side = 1;
        for (int i = 1; i < _points.Length; i++)
        {
            Vector2 a = _points[i - 1], along = _points[i] - a, to = point - a;
            float t = Vector2.Dot(to, along) / along.LengthSquared();
            if (i > 1) t = MathF.Max(t, 0);                              // at both ends the line goes on straight
            if (i < _points.Length - 1) t = MathF.Min(t, 1);
            float far = (to - along * t).LengthSquared();
            if (far >= nearest) continue;
            nearest = far;
            side = to.X * along.Y - to.Y * along.X >= 0 ? 1 : -1;
        }
        return side * MathF.Sqrt(nearest);
    }

    public bool IsNear(Vector2 point, float distance)
    {
        foreach (var p in _points)
        {
            if (MathF.Abs(p.X - point.X) < distance && MathF.Abs(p.Y - point.Y) < distance) return true;
        }
        return false;
    }

    static List<Vector2> Round(ReadOnlySpan<Vector2> corners)
    {
        var line = new List<Vector2>();
        for (int i = 0; i + 1 < corners.Length; i++)
        {
            Vector2 b = corners[i], c = corners[i + 1], a = i > 0 ? corners[i - 1] : 2 * b - c;
            var d = i + 2 < corners.Length ? corners[i + 2] : 2 * c - b;
            for (int k = 0; k < PiecesPerPoint; k++) line.Add(Between(a, b, c, d, k / (float)PiecesPerPoint));
        }
        line.Add(corners[^1]);
        return line;
    }

    /// <summary>Equal steps along the line.</summary>
    static Vector2[] Measure(List<Vector2> line)
    {
        var points = new List<Vector2>();
        float left = 0;
        for (int i = 1; i < line.Count; i++)
        {
            float length = Vector2.Distance(line[i - 1], line[i]);
            for (; left < length; left += Step) points.Add(Vector2.Lerp(line[i - 1], line[i], left / length));
            left -= length;
        }
        if (points.Count < 2) points.Add(line[^1]);
        return [.. points];
    }

    static Vector2 Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
