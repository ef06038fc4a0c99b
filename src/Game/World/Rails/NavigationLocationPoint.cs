namespace Hollowmere.World;

/// <summary>A named place on the rails at which segments meet.</summary>
public sealed class NavigationLocationPoint(string name, Vector3 position, Vector3 normal)
{
    const int JamArms = 4;

    public string Name { get; } = name;
    public Vector3 Position { get; } = position;
    public Vector3 Normal { get; } = normal;

    /// <summary>Whether tracks cross here. With four arms, a train can only go straight on.</summary>
    public bool Crossroads { get; set; }

    public List<int> ConnectedSegmentIndexes { get; } = [];
    public List<NavigationPathSegment> ConnectedSegments { get; } = [];

    /// <summary>The scene's marker at this place. It may only be available from a certain player level on.</summary>
    public AIAssignmentPointBehaviour? AssignmentPointBehaviour { get; set; }

    public bool Locked { get; private set; }
    public object? LockOwner { get; private set; }

    /// <summary>Whether the place is kept free for a train that will stop here.</summary>
    public bool Reserved { get; set; }

    public bool IsAvailable => AssignmentPointBehaviour is not { } marker || marker.IsAvailable;
    public bool IsRailFree => !Locked && !Reserved && IsAvailable;

    /// <summary>Whether routes use every arm, so that a train that stops here blocks all the others.</summary>
    public bool IsPotentialJamPoint()
    {
        if (ConnectedSegments.Count < JamArms) return false;
        foreach (var segment in ConnectedSegments)
        {
            if (!segment.SegmentUsedInPath) return false;
        }
        return true;
    }

    /// <summary>Locks the place, unless it is locked already.</summary>
    public void Lock(object owner)
    {
        if (!Locked) (Locked, LockOwner) = (true, owner);
    }

    public void Unlock(object owner)
    {
        if (Locked && LockOwner == owner) (Locked, LockOwner) = (false, null);
    }

    public void ClearLocks() => (Reserved, Locked, LockOwner) = (false, false, null);

    public void CalculateCachedData()
    {
        for (int i = 0; i < ConnectedSegments.Count; i++)
        {
            var segment = ConnectedSegments[i];
            if (segment.Start == this) segment.IndexOfThisSegmentInStartPoint = i;
            else segment.IndexOfThisSegmentInEndPoint = i;
        }
    }

    public override string ToString() => Name;
}
