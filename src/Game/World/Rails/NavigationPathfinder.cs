namespace Hollowmere.World;

/// <summary>Where the search for a way entered a segment, and from which one. It holds for one search only.</summary>
public sealed partial class NavigationPathSegment
{
    internal int PathfinderVisitedStamp { get; private set; }
    internal TerminationPoint PathfinderCameFromTerminationPoint { get; private set; }
    internal NavigationPathSegment? PathfinderCameFromSegment { get; private set; }

    /// <summary>The search runs backward: a route leaves by the end at which it entered.</summary>
    internal bool PathfinderReverseSegment => PathfinderCameFromTerminationPoint == TerminationPoint.Start;

    internal void VisitedByPathfinder(int stamp, TerminationPoint cameFromTerminationPoint, NavigationPathSegment? cameFromSegment) =>
        (PathfinderVisitedStamp, PathfinderCameFromTerminationPoint, PathfinderCameFromSegment) =
            (stamp, cameFromTerminationPoint, cameFromSegment);
}

/// <summary>
/// Finds the way from one place to another over track that a train can follow: from its destination backward, the shortest
/// way first, and at every junction only nearly straight on.
/// </summary>
public sealed class NavigationPathfinder(NavigationPaths paths)
{
    const string LogTag = nameof(NavigationPathfinder);
    const int CrossingArms = 4;

    /// <summary>How far the two arms must point away from each other: more so where four of them meet.</summary>
    const float MaxConnectableSegmentAngleCos4 = -0.98f, MaxConnectableSegmentAngleCos3 = -0.1f;

    /// <summary>With what each costs. They are read in turn and never taken out: each segment enters once.</summary>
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

    /// <summary>Through all waypoints in turn. One in the middle that cannot be reached is left out.</summary>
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

    /// <summary>From a point into one of its segments, seen from above.</summary>
    static Vector3 DirectionFrom(NavigationLocationPoint point, NavigationPathSegment segment)
    {
        var way = segment.End == point ? segment.CalculateEndDirection() : segment.CalculateStartDirection();
        return NavigationPathSegment.Unit(-way with { Y = 0 });
    }
}
