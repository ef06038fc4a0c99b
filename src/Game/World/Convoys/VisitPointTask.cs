namespace Hollowmere.World;

/// <summary>Drives a convoy to one of several places. At a waypoint, the convoy doesn't stop.</summary>
public sealed class VisitPointTask(ConvoyAssignmentPointSet pointSet, bool isWaypoint) : ConvoyTask
{
    const float Margin = AIVehicleLogic.DistanceToObstacleThreshold + AIVehicleLogic.SafeDistanceToObstacle;

    bool _hasPath, _isWaitingForFreeRail;
    float _traveledDistanceAtStart, _lastSegmentStartDistance, _pathEndOverlap;

    /// <summary>
    /// Whether the convoy is placed at its destination at once, or as close to it as the track is free. This is for trains that are already
    /// at the station when the player arrives there.
    /// </summary>
    public bool InstantMove { get; set; }

    /// <summary>Finds the path from where the convoy is, or will be, to the place with the fewest convoys.</summary>
    public bool TryCalculatePath()
    {
        Data.SourcePoint?.Unassign(Data.Id);
        (Data.SourcePoint, Data.TargetPoint) = (Data.TargetPoint, null);
        var paths = Data.Navigation.Paths;
        var from = Data.Path?.EndPoint
            ?? (Data.SpawnPoint == null ? null : paths.FindClosestLocationPoint(Data.SpawnPoint.Transform.Position));
        if (from == null) return CannotStart("Spawn point is null.");
        if (pointSet.Get() is not { } target) return CannotStart($"No target point found for set '{pointSet.Name}'");
        var to = paths.FindClosestLocationPoint(target.Transform.Position);
        if (Data.Navigation.Pathfinder.FindPath(from.Name, to.Name) is not { } path)
            return CannotStart($"Path from '{from}' to '{to}' not found.");
        if (Data.Path == null) Data.Path = path;
        else Data.Path.JoinPath(path);
        Data.TargetPoint = target;
        target.Assign(Data.Id);
        return _hasPath = true;
    }

    public override void Start()
    {
        _traveledDistanceAtStart = Data.TraveledDistance;
        if (!_hasPath && !TryCalculatePath()) return;
        _lastSegmentStartDistance = Data.Path!.Length - Data.Path.Segments[^1].Segment.Length;
        if (Data.Itinerary!.NextTask is DespawnTask { SqueezeAtEnd: SqueezeAtEnd.Yes })
            _pathEndOverlap = Data.ConvoyLength - Data.MaxVehicleLength;
        if (InstantMove) Jump();
        State = AITaskState.Running;
    }

    public override void Tick(float deltaTime)
    {
        if (_isWaitingForFreeRail)
        {
            var (free, crossing) = Ahead();
            _isWaitingForFreeRail = MathF.Min(free, crossing) - Margin < AIVehicleManager.DefaultDecelerationDistance;
            return;
        }
        Drive(deltaTime);
        if (Data.SourcePoint == null || Data.TraveledDistance - _traveledDistanceAtStart < Data.ConvoyLength) return;
        Data.SourcePoint.Unassign(Data.Id);
        Data.SourcePoint = null;
    }

    public override void End()
    {
        if (!isWaypoint) Data.CurrentSpeed = 0;
    }

    bool CannotStart(string reason)
    {
        Fail($"Can't start {nameof(VisitPointTask)} for vehicle '{Data}'! {reason}");
        return false;
    }

    /// <summary>Moves the convoy to the end of its path at once, or as far as the track is free.</summary>
    void Jump()
    {
        float free = AIVehicleLogic.CalculateDistanceToNearestObstacle(Data, 0, endOfPathIsObstacle: false);
        Data.TraveledDistance = MathF.Max(Data.MaxVehicleLength, MathF.Min(free - Margin, Data.Path!.Length + _pathEndOverlap));
        Data.CurrentSpeed = Data.MaxSpeed;
        AIVehicleLogic.Align(Data, Data.TraveledDistance);
        AIVehicleLogic.RelockPath(Data);
    }

    (float Free, float Crossing) Ahead()
    {
        float free = Data.Path!.DistanceToNearestLockForward(Data.TraveledDistance, Data);
        return (free, AIVehicleLogic.CalculateDistanceToNearestCrossroads(Data, Data.TraveledDistance, free));
    }

    void Drive(float deltaTime)
    {
        var (free, crossing) = Ahead();
        if (crossing < AIVehicleLogic.SafeDistanceToObstacle)            // the convoy can't stop before the crossing any more
        {
            Data.Path!.RemoveCrossroadPointsBefore(Data.TraveledDistance + AIVehicleLogic.SafeDistanceToObstacle);
            crossing = float.MaxValue;
        }
        float end = Data.Path!.Length + _pathEndOverlap;
        float available = MathF.Min(MathF.Min(free, crossing) - Margin, end - Data.TraveledDistance);
        bool passes = isWaypoint && Data.TraveledDistance >= _lastSegmentStartDistance;
        AIVehicleLogic.UpdateSpeed(
            Data, passes ? float.MinValue : AIVehicleLogic.DecelerationDistance(Data.CurrentSpeed), available, deltaTime);
        AIVehicleLogic.Move(Data, Clamp(Data.CurrentSpeed * deltaTime, available, end));
    }

    float Clamp(float move, float available, float end)
    {
        if (Data.TraveledDistance + move <= Data.Path!.Length && available < move)
        {
            _isWaitingForFreeRail = true;
            Data.CurrentSpeed = 0;
            return available < 0 ? available - AIVehicleLogic.DistanceToObstacleThreshold : 0;
        }
        if (Data.TraveledDistance + move < end) return move;
        State = AITaskState.Done;
        return end - Data.TraveledDistance;
    }
}
