using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A smooth line over the map through points (x, z), written as <c>x,z x,z x,z</c> and measured in metres along its length.
/// </summary>
public sealed class MapLine
{
    const float Step = 2;
    const int PiecesPerPoint = 24;

    const int Pieces = 16;

    readonly Vector2[] _points;
    readonly (Vector2 Center, float Radius)[] _stretches;
    readonly bool _finite;

    public MapLine(ReadOnlySpan<Vector2> corners)
    {
        if (corners.Length < 2) throw new FormatException("a line needs two points at least");
        IsClosed = corners[0] == corners[^1];
        _points = Measure(Round(corners), IsClosed);
        _stretches = Group(_points);
    }

    MapLine(Vector2[] points, bool finite) => (_points, _stretches, _finite) = (points, Group(points), finite);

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

    /// <summary>Whether the line ends where it began.</summary>
    public bool IsClosed { get; }

    /// <summary>
    /// Returns a point at a distance from the start, and the heading there in degrees. The heading changes as evenly as the line bends.
    /// </summary>
    public (Vector3 Position, float Heading) At(float distance)
    {
        float at = Math.Clamp(distance / Step, 0, _points.Length - 1.001f);
        int i = (int)at;
        Vector2 p = Vector2.Lerp(_points[i], _points[i + 1], at % 1), along = Vector2.Lerp(Along(i), Along(i + 1), at % 1);
        return (new(p.X, 0, p.Y), MathF.Atan2(along.X, along.Y) * 180 / MathF.PI);
    }

    Vector2 Along(int point) => _points[Math.Min(point + 1, _points.Length - 1)] - _points[Math.Max(point - 1, 0)];

    /// <summary>
    /// Returns the part between two distances from the start. It ends there, while a whole line continues straight for ever.
    /// </summary>
    public MapLine Part(float from, float to) =>
        new(_points[(int)(from / Step)..Math.Min((int)(to / Step) + 1, _points.Length)], finite: true);

    /// <summary>How far a point is from the line: positive to its right, seen along it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]               // called a hundred thousand times to build a land
    public float Side(Vector2 point)
    {
        var (nearest, side) = (float.MaxValue, 1);
        int start = NearestStretch(point);
        Look(point, start * Pieces + 1, (start + 1) * Pieces, ref nearest, ref side);
        Look(point, 1, 1, ref nearest, ref side);                        // the line continues for ever at both ends
        Look(point, _points.Length - 1, _points.Length - 1, ref nearest, ref side);
        for (int i = 0; i < _stretches.Length; i++)
        {
            if (i == start) continue;
            float least = Vector2.Distance(point, _stretches[i].Center) - _stretches[i].Radius;
            if (least * MathF.Abs(least) < nearest) Look(point, i * Pieces + 1, (i + 1) * Pieces, ref nearest, ref side);
        }
        return side * MathF.Sqrt(nearest);
    }

    public bool IsNear(Vector2 point, float distance)
    {
        foreach (var (center, radius) in _stretches)
        {
            if (Vector2.Distance(point, center) < radius + distance) return MathF.Abs(Side(point)) < distance;
        }
        return false;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int NearestStretch(Vector2 point)
    {
        int nearest = 0;
        for (int i = 1; i < _stretches.Length; i++)
        {
            if (Vector2.DistanceSquared(point, _stretches[i].Center) < Vector2.DistanceSquared(point, _stretches[nearest].Center))
                nearest = i;
        }
        return nearest;
    }

    /// <summary>Finds the nearest of some pieces of the line, which continues straight at both ends unless it is only a part.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Look(Vector2 point, int first, int last, ref float nearest, ref int side)
    {
        for (int i = first; i <= last && i < _points.Length; i++)
        {
            Vector2 a = _points[i - 1], along = _points[i] - a, to = point - a;
            float t = Vector2.Dot(to, along) / along.LengthSquared();
            if (i > 1 || _finite) t = MathF.Max(t, 0);
            if (i < _points.Length - 1 || _finite) t = MathF.Min(t, 1);
            float far = (to - along * t).LengthSquared();
            if (far >= nearest) continue;
            nearest = far;
            side = to.X * along.Y - to.Y * along.X >= 0 ? 1 : -1;
        }
    }

    /// <summary>Circles around stretches of the line, most of which a search can skip.</summary>
    static (Vector2, float)[] Group(Vector2[] points)
    {
        var circles = new (Vector2, float)[(points.Length - 2) / Pieces + 1];
        for (int i = 0; i < circles.Length; i++)
        {
            var part = points.AsSpan(i * Pieces, Math.Min(Pieces + 1, points.Length - i * Pieces));
            var center = (part[0] + part[^1]) / 2;
            float radius = 0;
            foreach (var point in part) radius = MathF.Max(radius, Vector2.Distance(point, center));
            circles[i] = (center, radius);
        }
        return circles;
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

    /// <summary>Equal steps along the line. Those of a closed one are a little longer, so that the last ends at its beginning.</summary>
    static Vector2[] Measure(List<Vector2> line, bool closed)
    {
        var points = new List<Vector2>();
        float left = 0, step = Step;
        if (closed)
        {
            float round = 0;
            for (int i = 1; i < line.Count; i++) round += Vector2.Distance(line[i - 1], line[i]);
            step = round / MathF.Floor(round / Step);
        }
        for (int i = 1; i < line.Count; i++)
        {
            float length = Vector2.Distance(line[i - 1], line[i]);
            for (; left < length; left += step) points.Add(Vector2.Lerp(line[i - 1], line[i], left / length));
            left -= length;
        }
        if (points.Count < 2 || closed && Vector2.Distance(points[^1], line[^1]) > Step / 2) points.Add(line[^1]);
        return [.. points];
    }

    static Vector2 Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
