namespace Hollowmere.Ui;

/// <summary>A curved path through some objects. Every second one is not on the path, but bends it between its neighbours.</summary>
public sealed class BezierCurve : Behaviour
{
    [Wire] List<Transform> _points = [];

    public int SegmentCount => (_points.Count - 1) / 2;

    public Vector3 Evaluate(int segmentIndex, float t)
    {
        if (segmentIndex >= SegmentCount) return Vector3.Zero;
        Vector3 from = _points[2 * segmentIndex].Position;
        Vector3 bend = _points[2 * segmentIndex + 1].Position;
        Vector3 to = _points[2 * segmentIndex + 2].Position;
        return (1 - t) * (1 - t) * from + 2 * (1 - t) * t * bend + t * t * to;
    }

    protected override void WhenCreated()
    {
        if (_points.Count < 3 || _points.Count % 2 == 0)
            Log.Warning("Bezier curve needs to have at least 3 points and the number of points has to be uneven.");
    }
}
