namespace Hollowmere.World;

/// <summary>Where the search for a route has entered a segment, and from which one. The data are only valid for one search.</summary>
public sealed partial class NavigationPathSegment
{
    internal int PathfinderVisitedStamp { get; private set; }
    internal TerminationPoint PathfinderCameFromTerminationPoint { get; private set; }
    internal NavigationPathSegment? PathfinderCameFromSegment { get; private set; }

    /// <summary>
    /// Whether a route leads through the segment from its end to its start. The search runs backwards, so a route leaves a segment where
    /// the search has entered it.
    /// </summary>
    internal bool PathfinderReverseSegment => PathfinderCameFromTerminationPoint == TerminationPoint.Start;

    internal void VisitedByPathfinder(int stamp, TerminationPoint cameFromTerminationPoint, NavigationPathSegment? cameFromSegment) =>
        (PathfinderVisitedStamp, PathfinderCameFromTerminationPoint, PathfinderCameFromSegment) =
            (stamp, cameFromTerminationPoint, cameFromSegment);
}

/// <summary>
/// Finds the shortest route between two places that a train can follow: it can't turn back at a junction, and has to go straight on at a
/// crossing. The search begins at the destination and runs backwards.
/// </summary>
public sealed class NavigationPathfinder(NavigationPaths paths)
{
    const string LogTag = nameof(NavigationPathfinder);
    const int CrossingArms = 4;

    /// <summary>
    /// The cosine of the angle between two arms must be below this for a train to go from one to the other. Where four arms meet, they have
    /// to be almost opposite to each other.
    /// </summary>
    const float MaxConnectableSegmentAngleCos4 = -0.98f, MaxConnectableSegmentAngleCos3 = -0.1f;

    /// <summary>
    /// The segments to visit and their costs. They are read one after the other and never removed, since each segment is added only once.
    /// </summary>
    readonly List<(float Cost, NavigationPathSegment Segment)> _queue = [];
    int _stamp;

    public NavigationPaths Paths => paths;

    public NavigationPath? FindPath(string locationFrom, string locationTo)
    {
        if (paths.Find(locationFrom) is not { } from || paths.Find(locationTo) is not { } to) return null;
        _stamp++;
        _queue.Clear();
        foreach (var segment in to.ConnectedSegments) Enqueue(segment, to, null, 0);
        for (int next = 0; next < _queue.Count; next++)
        {
            var (cost, segment) = _queue[next];
            var far = segment.PathfinderReverseSegment ? segment.End : segment.Start;
            if (far == from) return CreateNavigationPath(segment);
            EnqueueConnectedPathSegments(far, segment, cost);
        }
        return null;
    }

    /// <summary>
    /// Finds a route through all waypoints in turn. Returns null if the first or the last part has no route; other parts without a route
    /// are left out.
    /// </summary>
    public NavigationPath? FindPath(string from, IReadOnlyList<string> waypoints, string to)
    {
        if (waypoints.Count == 0) return FindPath(from, to);
        if (Leg(from, waypoints[0]) is not { } path) return null;
        for (int i = 1; i < waypoints.Count; i++)
        {
            if (Leg(waypoints[i - 1], waypoints[i]) is { } leg) path.JoinPath(leg);
        }
        if (Leg(waypoints[^1], to) is not { } last) return null;
        path.JoinPath(last);
        return path;
    }

    NavigationPath? Leg(string from, string to)
    {
        var leg = FindPath(from, to);
        if (leg == null) Log.Error($"No path found between {from} and {to}", LogTag);
        return leg;
    }

    void EnqueueConnectedPathSegments(NavigationLocationPoint point, NavigationPathSegment from, float cost)
    {
        var arms = point.ConnectedSegments;
        var way = DirectionFrom(point, from);
        int entered = point == from.Start ? from.IndexOfThisSegmentInStartPoint : from.IndexOfThisSegmentInEndPoint;
        float limit = arms.Count == CrossingArms ? MaxConnectableSegmentAngleCos4 : MaxConnectableSegmentAngleCos3;
        for (int i = 0; i < arms.Count; i++)
        {
            if (arms[i].PathfinderVisitedStamp == _stamp) continue;
            bool leads = point.Crossroads && arms.Count == CrossingArms
                ? i == (entered ^ 2)
                : Vector3.Dot(way, DirectionFrom(point, arms[i])) < limit;
            if (leads) Enqueue(arms[i], point, from, cost);
        }
    }

    void Enqueue(NavigationPathSegment segment, NavigationLocationPoint at, NavigationPathSegment? cameFrom, float cost)
    {
        segment.VisitedByPathfinder(_stamp, segment.Start == at ? TerminationPoint.Start : TerminationPoint.End, cameFrom);
        cost += segment.Length;
        int place = _queue.Count;
        while (place > 0 && _queue[place - 1].Cost >= cost) place--;     // of equal cost, the later comes first
        _queue.Insert(place, (cost, segment));
    }

    static NavigationPath CreateNavigationPath(NavigationPathSegment segment)
    {
        var path = new NavigationPath();
        for (var next = segment; next != null; next = next.PathfinderCameFromSegment) path.AddSegment(next, next.PathfinderReverseSegment);
        return path;
    }

    /// <summary>Returns the horizontal direction from a point into one of its segments.</summary>
    static Vector3 DirectionFrom(NavigationLocationPoint point, NavigationPathSegment segment)
    {
        var way = segment.End == point ? segment.CalculateEndDirection() : segment.CalculateStartDirection();
        return NavigationPathSegment.Unit(-way with { Y = 0 });
    }
}
