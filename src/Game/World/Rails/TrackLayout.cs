namespace Hollowmere.World;

/// <summary>A place at which trains begin, stop or end. It stands beside or on the track that it belongs to.</summary>
public interface IRailPoint
{
    Transform Transform { get; }
}

/// <summary>
/// Makes the network of a scene from its tracks: they join where the end of one lies on another, and are cut where something
/// stops and where they come too close for two trains.
/// </summary>
public sealed partial class TrackLayout
{
    /// <summary>
    /// Points that are closer to each other than MergeDistance are one place. A stop that is further than MaxStopDistance from the
    /// nearest track is off the rails. In metres.
    /// </summary>
    public const float MergeDistance = 2, MaxStopDistance = 140;

    const float Step = 2;

    readonly record struct PlacedSegment(NavigationPathSegment Segment, Track Track, float Middle);

    readonly List<Track> _tracks;
    readonly List<(Track Track, float At, string Name)> _cuts = [];
    readonly List<IRailPoint> _stops;
    readonly List<TrackConflict> _conflicts;
    readonly float _unitsPerMetre;

    public TrackLayout(List<Track> tracks, IEnumerable<IRailPoint> stops, float unitsPerMetre = 1)
    {
        (_tracks, _stops, _conflicts, _unitsPerMetre) = (tracks, [.. stops], TrackConflict.Of(tracks), unitsPerMetre);
        foreach (var track in tracks)
        {
            End(track, 0, $"{track.Object.Name}/start");
            End(track, track.Line.Length, $"{track.Object.Name}/end");
        }
        foreach (var stop in _stops)
        {
            if (Nearest(stop.Transform.Position, except: null) is var (track, at, away) && away < MaxStopDistance)
                Cut(track, at, stop.Transform.Object.Path);
        }
        foreach (var (track, from, to) in _conflicts.SelectMany(static conflict => new[] { conflict.One, conflict.Other }))
        {
            CutWhereApart(track, from, -Step);
            CutWhereApart(track, to, Step);
        }
    }

    public NavigationPaths Build()
    {
        var paths = new NavigationPaths();
        var laid = new List<PlacedSegment>();
        foreach (var track in _tracks)
        {
            var cuts = _cuts.Where(cut => cut.Track == track).OrderBy(static cut => cut.At).ToList();
            for (int i = 1; i < cuts.Count; i++)
                laid.Add(new(Add(paths, track, cuts[i - 1], cuts[i]), track, (cuts[i - 1].At + cuts[i].At) / 2));
        }
        foreach (var (one, other) in _conflicts)
        {
            AddConflicts(laid, one, other);
            AddConflicts(laid, other, one);
        }
        paths.CalculateCachedData();
        return paths;
    }

    /// <summary>Finds the track that is nearest to a place, where on it that is, and how far away.</summary>
    public (Track Track, float At, float Away)? Nearest(Vector3 place, Track? except)
    {
        (Track Track, float At, float Away)? nearest = null;
        foreach (var track in _tracks)
        {
            if (track == except) continue;
            var (at, away) = Nearest(track, place);
            if (nearest is not { } best || away < best.Away) nearest = (track, at, away);
        }
        return nearest;
    }

    /// <summary>Returns the position on the rails at a distance along the track.</summary>
    public static Vector3 PointOf(Track track, float at) =>
        track.Transform.ToWorld(track.Line.At(at).Position with { Y = Track.RailTop * track.Gauge });

    public static Vector3 DirectionOf(Track track, float at)
    {
        float heading = track.Line.At(at).Heading * MathF.PI / 180;
        return Vector3.Transform(new(MathF.Sin(heading), 0, MathF.Cos(heading)), track.Transform.Rotation);
    }

    static (float At, float Away) Nearest(Track track, Vector3 place)
    {
        var (best, least) = (0f, float.MaxValue);
        for (float at = 0; at <= track.Line.Length; at += Step) Try(at);
        for (float at = best - Step, end = best + Step; at <= end; at += Step / 10) Try(Math.Clamp(at, 0, track.Line.Length));
        return (best, MathF.Sqrt(least));

        void Try(float at)
        {
            var way = PointOf(track, at) - place;
            float distance = way.X * way.X + way.Z * way.Z;
            if (distance < least) (best, least) = (at, distance);
        }
    }

    /// <summary>Cuts a track at its end. If that touches another track, the other one is cut there too.</summary>
    void End(Track track, float at, string name)
    {
        Cut(track, at, name);
        if (Nearest(PointOf(track, at), except: track) is var (other, there, away) && away < MergeDistance) Cut(other, there, name);
    }

    /// <summary>Follows a track until it is apart from all others, and cuts it there. Stops before that at an existing cut.</summary>
    void CutWhereApart(Track track, float at, float outward)
    {
        for (; !_cuts.Exists(cut => cut.Track == track && MathF.Abs(cut.At - at) < MergeDistance); at += outward)
        {
            if (Nearest(PointOf(track, at), except: track) is not { Away: >= MergeDistance }) continue;
            Cut(track, at, $"{track.Object.Name}/{at}");
            return;
        }
    }

    void Cut(Track track, float at, string name)
    {
        if (!_cuts.Exists(cut => cut.Track == track && MathF.Abs(cut.At - at) < MergeDistance)) _cuts.Add((track, at, name));
    }

    static void AddConflicts(List<PlacedSegment> laid, TrackSection own, TrackSection beside)
    {
        foreach (var segment in On(own)) segment.Conflicts.AddRange(On(beside));

        IEnumerable<NavigationPathSegment> On(TrackSection section) =>
            laid.Where(one => section.Holds(one.Track, one.Middle)).Select(static one => one.Segment);
    }

    NavigationPathSegment Add(NavigationPaths paths, Track track, (Track, float At, string Name) from, (Track, float At, string Name) to)
    {
        NavigationLocationPoint start = PointAt(paths, track, from.At, from.Name), end = PointAt(paths, track, to.At, to.Name);
        var segment = new NavigationPathSegment($"{start.Name}-{end.Name}", start, end) { UnitsPerMetre = _unitsPerMetre };
        segment.Points.Add(new(0, start.Position, start.Normal));
        for (float at = from.At + Step; at < to.At - Step / 2; at += Step)
            segment.Points.Add(new(segment.Points.Count, PointOf(track, at), Vector3.UnitY));
        segment.Points.Add(new(segment.Points.Count, end.Position, end.Normal));
        start.ConnectedSegmentIndexes.Add(paths.PathSegments.Count);
        end.ConnectedSegmentIndexes.Add(paths.PathSegments.Count);
        paths.PathSegments.Add(segment);
        return segment;
    }

    /// <summary>Returns the point at a position on a track. Tracks that meet share one.</summary>
    static NavigationLocationPoint PointAt(NavigationPaths paths, Track track, float at, string name)
    {
        var position = PointOf(track, at);
        var point = paths.LocationPoints.Find(one => Vector3.Distance(one.Position, position) < MergeDistance);
        if (point == null) paths.LocationPoints.Add(point = new(name, position, Vector3.UnitY));
        return point;
    }
}
