namespace Hollowmere.World;

/// <summary>A place where something else crosses the rails. While anything but a train is in its zone, trains stop before it.</summary>
public sealed class VehicleCrossroadsBehaviour : Behaviour
{
    readonly record struct Stretch(NavigationPathSegment Segment, float From, float To);

    readonly List<NavigationPathSegment.LockedArea> _locks = [];

    List<Stretch>? _segments;
    int _visitors;

    protected override void WhenEntered(Collider c)
    {
        if (c.GetInParents<AIVehicleBehaviour>() != null || _visitors++ > 0) return;
        _segments ??= FindSegments();
        foreach (var (segment, from, to) in _segments) _locks.Add(segment.Lock(from, to, this, clampBegin: true, clampEnd: true));
    }

    protected override void WhenLeft(Collider c)
    {
        if (c.GetInParents<AIVehicleBehaviour>() == null && --_visitors == 0) Open();
    }

    /// <summary>Opens the crossing, because no event reports who leaves the zone while the region is hidden.</summary>
    protected override void WhenDisabled()
    {
        _visitors = 0;
        Open();
    }

    void Open()
    {
        for (int i = 0; i < _locks.Count; i++) _segments![i].Segment.Unlock(_locks[i]);
        _locks.Clear();
    }

    /// <summary>Finds the parts of the tracks that lie in the zone.</summary>
    List<Stretch> FindSegments()
    {
        var found = new List<Stretch>();
        var zone = Get<Collider>()!.Bounds;
        foreach (var segment in GetInParents<NavigationManagerBehaviour>()!.Paths.PathSegments)
        {
            if (StretchIn(zone, segment) is not { } stretch) continue;
            found.Add(stretch);
            Log.Debug($"Collider '{Object.Name}' contains {stretch.From}–{stretch.To} from '{segment}'");
        }
        return found;
    }

    static Stretch? StretchIn(Bounds zone, NavigationPathSegment segment)
    {
        Stretch? stretch = null;
        float at = 0;
        for (int i = 0; i < segment.Points.Count; i++)
        {
            if (i > 0) at += Vector3.Distance(segment.Points[i - 1].Position, segment.Points[i].Position) * segment.UnitsPerMetre;
            if (zone.Contains(segment.Points[i].Position)) stretch = new(segment, stretch?.From ?? at, at);
        }
        return stretch;
    }
}
