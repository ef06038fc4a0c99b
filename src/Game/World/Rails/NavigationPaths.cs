namespace Hollowmere.World;

/// <summary>The track network of a scene: places, and the segments that join them. All trains move along this network.</summary>
public sealed class NavigationPaths
{
    public List<NavigationLocationPoint> LocationPoints { get; } = [];

    /// <summary>Points know their segments by the index in this list.</summary>
    public List<NavigationPathSegment> PathSegments { get; } = [];

    /// <summary>Resolves names and indexes. Further calls change nothing.</summary>
    public void CalculateCachedData()
    {
        foreach (var segment in PathSegments)
        {
            Resolve(segment, TerminationPoint.Start, "path start not found in points: ");
            Resolve(segment, TerminationPoint.End, "path end not found in points: ");
            segment.CalculateLength();
        }
        foreach (var point in LocationPoints)
        {
            point.ConnectedSegments.Clear();
            foreach (int index in point.ConnectedSegmentIndexes) point.ConnectedSegments.Add(PathSegments[index]);
            point.CalculateCachedData();
        }
    }

    public NavigationLocationPoint? Find(string name) => LocationPoints.Find(point => point.Name == name);

    /// <summary>
    /// Returns the closest point where a train may begin, end or stop. That is never in the middle of a crossing, unless there is nothing
    /// else.
    /// </summary>
    public NavigationLocationPoint FindClosestLocationPoint(Vector3 position)
    {
        var (closest, least) = (LocationPoints[0], float.MaxValue);
        foreach (var point in LocationPoints)
        {
            if (point.Crossroads) continue;
            float distance = Vector3.DistanceSquared(point.Position, position);
            if (distance < least) (closest, least) = (point, distance);
        }
        return closest;
    }

    /// <summary>Frees all tracks: a new scene never inherits the locks of the last one.</summary>
    public void ClearNavigationCaches()
    {
        foreach (var point in LocationPoints) point.ClearLocks();
        foreach (var segment in PathSegments) segment.ClearLocks();
    }

    void Resolve(NavigationPathSegment segment, TerminationPoint end, string problem)
    {
        string? name = segment.TerminationPoints[(int)end]?.Name;
        segment.TerminationPoints[(int)end] = name == null ? null : Find(name);
        if (segment.TerminationPoints[(int)end] == null) Log.Error(problem + name, NavigationManagerBehaviour.LogTag);
    }
}
