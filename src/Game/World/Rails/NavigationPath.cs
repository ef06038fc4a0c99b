namespace Hollowmere.World;

/// <summary>A segment of a route, run from its end to its start when reversed.</summary>
public readonly record struct OrientedSegment(NavigationPathSegment Segment, bool Reversed)
{
    public NavigationLocationPoint Entry => Reversed ? Segment.End : Segment.Start;
    public NavigationLocationPoint Exit => Reversed ? Segment.Start : Segment.End;
}

/// <summary>A crossing on a route.</summary>
public sealed record CrossroadsPoint(NavigationLocationPoint Point, float DistanceFromPathStart);

/// <summary>A route over the rails, from place to place. It can be extended while a train is on it.</summary>
public sealed partial class NavigationPath
{
    public List<OrientedSegment> Segments { get; } = [];
    public float Length { get; private set; }
    public List<CrossroadsPoint> CrossroadsPoints { get; } = [];

    public NavigationLocationPoint StartPoint => Segments[0].Entry;
    public NavigationLocationPoint EndPoint => Segments[^1].Exit;

    public void AddSegment(NavigationPathSegment segment, bool reversed)
    {
        var added = new OrientedSegment(segment, reversed);
        Segments.Add(added);
        segment.SegmentUsedInPath = true;
        Length += segment.Length;
        if (added.Exit is { Crossroads: true } crossing) CrossroadsPoints.Add(new(crossing, Length));
    }

    public void JoinPath(NavigationPath path)
    {
        foreach (var (segment, reversed) in path.Segments) AddSegment(segment, reversed);
    }

    /// <summary>Returns the direction that leads out of the route at its start.</summary>
    public Vector3 CalculateStartDirection() =>
        Segments[0].Reversed ? Segments[0].Segment.CalculateEndDirection() : Segments[0].Segment.CalculateStartDirection();

    /// <summary>Returns the direction that leads out of the route at its end.</summary>
    public Vector3 CalculateEndDirection() =>
        Segments[^1].Reversed ? Segments[^1].Segment.CalculateStartDirection() : Segments[^1].Segment.CalculateEndDirection();

    /// <summary>Returns the position at a distance from the start. For distances outside the route, it is the end.</summary>
    public Vector3 PointOnPath(float distanceFromStart, out Vector3 direction, out Vector3 normal)
    {
        float entry = 0;
        foreach (var (segment, reversed) in Segments)
        {
            if (distanceFromStart >= entry && distanceFromStart <= entry + segment.Length)
                return segment.PointOnPath(distanceFromStart - entry, reversed, out direction, out normal);
            entry += segment.Length;
        }
        var last = Segments[^1];
        return last.Segment.PointOnPath(last.Segment.Length, last.Reversed, out direction, out normal);
    }

    public CrossroadsPoint? GetNextCrossroadPoint(float distanceFromStart)
    {
        foreach (var crossing in CrossroadsPoints)
        {
            if (crossing.DistanceFromPathStart >= distanceFromStart) return crossing;
        }
        return null;
    }

    public void RemoveCrossroadPointsBefore(float distanceFromStart)
    {
        for (int i = CrossroadsPoints.Count - 1; i >= 0; i--)
        {
            if (CrossroadsPoints[i].DistanceFromPathStart < distanceFromStart) CrossroadsPoints.RemoveAt(i);
        }
    }
}
