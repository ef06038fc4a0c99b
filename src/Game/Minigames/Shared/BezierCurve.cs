namespace Adventure.RailBuilder;

/// <summary>A chain of quadratic Bézier curves. It passes every other point; the points between them are control points.</summary>
public sealed class BezierCurve(IReadOnlyList<Vector3> points)
{
    public int SegmentCount => points.Count / 2;
    public Vector3 Finish => points[^1];

    public Vector3 Evaluate(int segmentIndex, float t)
    {
        float u = 1 - t;
        return u * u * points[2 * segmentIndex] + 2 * u * t * points[2 * segmentIndex + 1] + t * t * points[2 * segmentIndex + 2];
    }

    /// <summary>Returns points along the curve, from its start to its finish.</summary>
    public List<Vector3> Sample(int pointsPerSegment) =>
    [
        .. Enumerable.Range(0, SegmentCount * pointsPerSegment)
            .Select(i => Evaluate(i / pointsPerSegment, (float)(i % pointsPerSegment) / pointsPerSegment)),
        Finish,
    ];
}
