namespace Hollowmere.World;

/// <summary>Who holds which part of a segment.</summary>
public sealed partial class NavigationPathSegment
{
    /// <summary>A part that somebody holds, both ends included, measured from the segment's start.</summary>
    public sealed class LockedArea(object owner, float distanceToBegin, float distanceToEnd)
    {
        public object Owner { get; set; } = owner;
        public float DistanceToBegin { get; set; } = distanceToBegin;
        public float DistanceToEnd { get; set; } = distanceToEnd;

        /// <summary>Nobody is in his own way.</summary>
        public bool IsOverlapping(float otherDistanceToBegin, float otherDistanceToEnd, object other) =>
            other != Owner && otherDistanceToEnd >= DistanceToBegin && otherDistanceToBegin <= DistanceToEnd;
    }

    /// <summary>The last one that was given back: a train that passes leaves no garbage.</summary>
    LockedArea? _spare = new("", 0, 0);

    public List<LockedArea> LockedAreas { get; } = new(4);

    /// <summary>Those that run so close to this one, at the points, that two trains would touch.</summary>
    public List<NavigationPathSegment> Fouled { get; } = [];

    /// <summary>The points are set for him, though his lock is not here yet.</summary>
    public object? Claimant { get; set; }

    /// <summary>Somebody else is on the other arm of the points, or about to be.</summary>
    public bool IsFouledFor(object? owner)
    {
        foreach (var beside in Fouled)
        {
            if (beside.Claimant != null && beside.Claimant != owner) return true;
            foreach (var area in beside.LockedAreas)
            {
                if (area.Owner != owner) return true;
            }
        }
        return false;
    }

    public bool CanLock(float begin, float end, object owner)
    {
        foreach (var area in LockedAreas)
        {
            if (area.IsOverlapping(begin, end, owner)) return false;
        }
        return true;
    }

    /// <summary>Locks never refuse: who moves asks for the free distance instead.</summary>
    public LockedArea Lock(float begin, float end, object owner, bool clampBegin, bool clampEnd)
    {
        if (clampBegin) begin = Math.Clamp(begin, 0, Length);
        if (clampEnd) end = Math.Clamp(end, 0, Length);
        var area = _spare ?? new(owner, begin, end);
        (area.Owner, area.DistanceToBegin, area.DistanceToEnd, _spare) = (owner, begin, end, null);
        LockedAreas.Add(area);
        Release(owner);
        return area;
    }

    public void Unlock(LockedArea area)
    {
        if (LockedAreas.Remove(area)) _spare = area;
    }

    public void Release(object claimant)
    {
        if (Claimant == claimant) Claimant = null;
    }

    public void ClearLocks()
    {
        LockedAreas.Clear();
        Claimant = null;
    }

    /// <summary>How far it is free towards the end; says whether a lock limits it.</summary>
    public bool DistanceToNearestLockForward(float distanceFromStart, object? ignoreThisObject, out float distance)
    {
        distance = Length - distanceFromStart;
        bool found = false;
        foreach (var area in LockedAreas)
        {
            if (area.Owner == ignoreThisObject || distanceFromStart > area.DistanceToEnd) continue;
            found |= Approach(area.DistanceToBegin - distanceFromStart, ref distance);
        }
        return found;
    }

    /// <summary>The same towards the start.</summary>
    public bool DistanceToNearestLockBackward(float distanceFromStart, object? ignoreThisObject, out float distance)
    {
        distance = distanceFromStart;
        bool found = false;
        foreach (var area in LockedAreas)
        {
            if (area.Owner == ignoreThisObject || distanceFromStart < area.DistanceToBegin) continue;
            found |= Approach(distanceFromStart - area.DistanceToEnd, ref distance);
        }
        return found;
    }

    /// <summary>Who stands inside a lock has no way left.</summary>
    static bool Approach(float gap, ref float distance)
    {
        if (gap <= 0) distance = 0;
        else if (gap < distance) distance = gap;
        else return false;
        return true;
    }
}
