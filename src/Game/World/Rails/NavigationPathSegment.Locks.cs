namespace Hollowmere.World;

/// <summary>The locks on parts of a segment.</summary>
public sealed partial class NavigationPathSegment
{
    /// <summary>A part that is locked, both ends included, measured from the segment's start.</summary>
    public sealed class LockedArea(object owner, float distanceToBegin, float distanceToEnd)
    {
        public object Owner { get; set; } = owner;
        public float DistanceToBegin { get; set; } = distanceToBegin;
        public float DistanceToEnd { get; set; } = distanceToEnd;

        /// <summary>Whether the area overlaps another one. Areas of the same owner don't count.</summary>
        public bool IsOverlapping(float otherDistanceToBegin, float otherDistanceToEnd, object other) =>
            other != Owner && otherDistanceToEnd >= DistanceToBegin && otherDistanceToBegin <= DistanceToEnd;
    }

    /// <summary>The last area that was unlocked. It is reused, so that passing trains produce no garbage.</summary>
    LockedArea? _spare = new("", 0, 0);

    public List<LockedArea> LockedAreas { get; } = new(4);

    /// <summary>The segments that are so close to this one, near points (switches), that two trains would touch.</summary>
    public List<NavigationPathSegment> Conflicts { get; } = [];

    /// <summary>The train for which the points are set, although its lock doesn't reach this segment yet.</summary>
    public object? Claimant { get; set; }

    /// <summary>Whether another train is on the other arm of the points, or about to be.</summary>
    public bool IsBlockedFor(object? owner)
    {
        foreach (var beside in Conflicts)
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

    /// <summary>
    /// Locks an area. This never fails, even if another one overlaps it: trains ask for the free distance before they move.
    /// </summary>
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

    /// <summary>Finds how far the segment is free towards its end. Returns whether a lock limits that.</summary>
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

    /// <summary>Finds how far the segment is free towards its start. Returns whether a lock limits that.</summary>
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

    /// <summary>Reduces the free distance to the gap before a lock, and returns whether it did. Inside a lock, the distance is 0.</summary>
    static bool Approach(float gap, ref float distance)
    {
        if (gap <= 0) distance = 0;
        else if (gap < distance) distance = gap;
        else return false;
        return true;
    }
}
