/*
 * Turns a stretch of a route, given as distances from its start, into locks on its segments and on
 * the places between them, and keeps these in step with the train. An owner calls Lock first,
 * passes the result to MoveLock and ClaimPoints as it travels, and ends with Unlock. Moving
 * doesn't check for other owners, so DistanceToNearestLockForward has to be asked first. Segments
 * store distances from their own start, so on a reversed one the front of the lock is
 * DistanceToBegin.
 */
namespace Hollowmere.World;

/// <summary>The part of a route that one owner has locked: an area on each segment from the rear to the front.</summary>
public sealed class NavigationPathLock(object owner)
{
    public object Owner => owner;
    /// <summary>
    /// LockedAreas[i] lies on segment BeginSegmentIdx + i of the route. Extending the route only
    /// appends segments, so both indexes stay valid.
    /// </summary>
    public int BeginSegmentIdx { get; set; }
    public int EndSegmentIdx { get; set; }
    public List<NavigationPathSegment.LockedArea> LockedAreas { get; } = new(16);
}

/// <summary>Each moving train locks the track below it and a stretch ahead. Other trains brake for that.</summary>
public sealed partial class NavigationPath
{
    const int PointOutsideCameraIterations = 5;

    public NavigationPathLock Lock(float distanceFromStartBegin, float distanceFromStartEnd, object owner)
    {
        var taken = new NavigationPathLock(owner);
        // A range such as -20 to 30 has its rear on no segment, so it counts as inside from the
        // first one on, and the start of the route is locked too.
        bool inside = distanceFromStartEnd >= 0 && distanceFromStartBegin <= 0;
        float entry = 0;
        for (int i = 0; i < Segments.Count; entry += Segments[i++].Segment.Length)
        {
            var (segment, reversed) = Segments[i];
            float begin = distanceFromStartBegin - entry, end = distanceFromStartEnd - entry;
            if (inside)
            {
                if (end < 0) break;
                Segments[i].Entry.Lock(owner);
            }
            else if (begin >= 0 && begin <= segment.Length) taken.BeginSegmentIdx = i;
            else continue;
            inside = true;
            taken.EndSegmentIdx = i;
            bool first = i == 0, last = i == Segments.Count - 1;
            // Only the outer ends of the route are left unclamped, so a lock can stick out there.
            // With segments of 100 and 50, the second reversed, locking 80 to 120 gives 80 to 100
            // and then 30 to 50.
            taken.LockedAreas.Add(reversed
                ? segment.Lock(segment.Length - end, segment.Length - begin, owner, clampBegin: !last, clampEnd: !first)
                : segment.Lock(begin, end, owner, clampBegin: !first, clampEnd: !last));
        }
        return taken;
    }

    public void MoveLock(NavigationPathLock pathLock, float moveDistance)
    {
        if (moveDistance <= 0 || pathLock.LockedAreas.Count == 0) return;
        // The front goes first, so that MoveRear finds an area on the next segment when it drops
        // one.
        MoveFront(pathLock, moveDistance);
        MoveRear(pathLock, moveDistance);
    }

    /// <summary>
    /// The lock must not be used afterwards, because a segment hands out a released area again for
    /// its next lock.
    /// </summary>
    public void Unlock(NavigationPathLock pathLock)
    {
        for (int i = 0; i < pathLock.LockedAreas.Count; i++)
        {
            var segment = Segments[pathLock.BeginSegmentIdx + i];
            segment.Segment.Unlock(pathLock.LockedAreas[i]);
            segment.Entry.Unlock(pathLock.Owner);
        }
        // Claims can lie ahead of the locked areas, so the whole route is searched for them.
        foreach (var (segment, _) in Segments) segment.Release(pathLock.Owner);
    }

    /// <summary>
    /// Claims the points (switches) ahead within a reach, as far as the track is free, so that a train on the other arm learns of it while
    /// it can still brake.
    /// </summary>
    public void ClaimPoints(NavigationPathLock pathLock, float distanceFromStart, float reach)
    {
        float entry = 0, until = distanceFromStart + MathF.Min(reach, DistanceToNearestLockForward(distanceFromStart, pathLock.Owner) - 1);
        for (int i = 0; i < Segments.Count && entry < until; entry += Segments[i++].Segment.Length)
        {
            // The first claimant keeps the points. Segments up to the front are skipped: locking
            // has ended their claim, and MoveRear wouldn't release a new one.
            if (i > pathLock.EndSegmentIdx && Segments[i].Segment is { Conflicts.Count: > 0 } points) points.Claimant ??= pathLock.Owner;
        }
    }

    /// <summary>Returns how far the track ahead is free; float.MaxValue if nothing is in the way up to the end.</summary>
    public float DistanceToNearestLockForward(float distanceFromStart, object? ignoreThisObject)
    {
        float entry = 0, free = 0;
        bool found = false;
        foreach (var oriented in Segments)
        {
            var segment = oriented.Segment;
            // Once the starting segment is found, each later one is measured from its entry. Its
            // own entry and conflicts aren't checked, as the train is already on it.
            float from = found ? 0 : distanceFromStart - entry;
            entry += segment.Length;
            if (from < 0 || from > segment.Length) continue;
            if (found && oriented.Entry is { Locked: true } point && point.LockOwner != ignoreThisObject) return free;
            if (found && segment.IsBlockedFor(ignoreThisObject)) return free;
            found = true;
            bool locked = oriented.Reversed
                ? segment.DistanceToNearestLockBackward(segment.Length - from, ignoreThisObject, out float distance)
                : segment.DistanceToNearestLockForward(from, ignoreThisObject, out distance);
            free += distance;
            if (locked) return free;
        }
        return float.MaxValue;
    }

    /// <summary>
    /// Returns where a train should start so that the player doesn't see it appear, as far along the route as possible. The start of the
    /// route counts as out of sight.
    /// </summary>
    public float FindTrainStartOutsideCameraView(Camera camera, float distanceFromStartTrainStart, float distanceFromStartTrainEnd)
    {
        float visible, hidden = 0;
        if (Sees(distanceFromStartTrainStart)) visible = distanceFromStartTrainStart;
        else if (Sees(distanceFromStartTrainEnd)) visible = distanceFromStartTrainEnd;
        else return distanceFromStartTrainStart;
        // Each round halves the gap between a hidden and a visible distance. From 320, with the
        // view beginning at 105, the hidden end goes from 0 to 80 and then 100.
        for (int i = 0; i < PointOutsideCameraIterations; i++)
        {
            float middle = (visible + hidden) / 2;
            if (Sees(middle)) visible = middle;
            else hidden = middle;
        }
        return hidden;

        bool Sees(float distance) => camera.Sees(new Bounds(PointOnPath(distance, out _, out _), Vector3.Zero));
    }

    void MoveFront(NavigationPathLock pathLock, float distance)
    {
        while (true)
        {
            var (segment, reversed) = Segments[pathLock.EndSegmentIdx];
            var area = pathLock.LockedAreas[^1];
            float left = reversed ? area.DistanceToBegin : segment.Length - area.DistanceToEnd;
            bool last = pathLock.EndSegmentIdx == Segments.Count - 1;
            // On the last segment the front may run past the end. If the route is then extended,
            // left is negative and carries the excess over: a front at 106 of 100, moved by 4,
            // lands at 10 on the next segment.
            float step = last ? distance : MathF.Min(distance, left);
            if (reversed) area.DistanceToBegin -= step;
            else area.DistanceToEnd += step;
            distance -= step;
            if (last || distance <= 0) return;
            var next = Segments[++pathLock.EndSegmentIdx];
            float entry = next.Reversed ? next.Segment.Length : 0;
            pathLock.LockedAreas.Add(next.Segment.Lock(entry, entry, pathLock.Owner, clampBegin: false, clampEnd: false));
            next.Entry.Lock(pathLock.Owner);
        }
    }

    void MoveRear(NavigationPathLock pathLock, float distance)
    {
        while (distance > 0)
        {
            var oriented = Segments[pathLock.BeginSegmentIdx];
            var (segment, reversed) = oriented;
            var area = pathLock.LockedAreas[0];
            float left = reversed ? area.DistanceToEnd : segment.Length - area.DistanceToBegin;
            // A rear exactly at the end of a segment still holds it. The last segment is never
            // dropped here, so LockedAreas doesn't become empty.
            if (distance <= left || pathLock.BeginSegmentIdx == Segments.Count - 1)
            {
                if (reversed) area.DistanceToEnd -= distance;
                else area.DistanceToBegin += distance;
                return;
            }
            segment.Unlock(area);
            pathLock.LockedAreas.RemoveAt(0);
            oriented.Entry.Unlock(pathLock.Owner);
            oriented.Exit.Unlock(pathLock.Owner);
            distance -= left;
            pathLock.BeginSegmentIdx++;
        }
    }
}
