namespace Hollowmere.World;

/// <summary>How convoys move: they keep their distance to locked track, brake for it, and never stop on a busy crossing.</summary>
public static class AIVehicleLogic
{
    public const float SafeDistanceToObstacle = 60;
    public const float DistanceToPointThreshold = 0.5f;
    public const float DistanceToObstacleThreshold = 0.1f;
    public const float MaxTimeAfterSimulationRequestToTeleport = 0.7f;
    public const float SafeSpawnDistance = 120;
    public const float MaxAudioVolumeChangePerSecond = 1;

    const float BrakingPower = 3, TouchingObstacle = 0.001f;

    /// <summary>How far ahead a convoy claims points: the safe distance, and what the fastest usual trains need to roll out.</summary>
    const float PointsReach = 280;

    /// <summary>Sends a convoy on: onto a new path, or further along its present one.</summary>
    public static void Go(AIConvoyData convoy, NavigationPath? path, float nextStopFromPathStart, bool reverse, SqueezeAtEnd squeezeAtEnd)
    {
        if (path != null)
        {
            bool underWay = convoy.PathLock != null;
            Unlock(convoy);
            (convoy.Path, convoy.TraveledDistance) = (path, convoy.ConvoyLength);
            if (underWay) RelockPath(convoy);
        }
        (convoy.SqueezeAtEnd, convoy.Reverse, convoy.NextStopDistanceFromStart) = (squeezeAtEnd, reverse, nextStopFromPathStart);
        ResetFinalState(convoy);
    }

    /// <summary>Lets a convoy run again that has arrived or has finished waiting.</summary>
    public static void ResetFinalState(AIConvoyData convoy)
    {
        if (convoy.State is VehicleState.ArrivedToNextStop or VehicleState.ArrivedToPathEnd or VehicleState.WaitingFinished)
            convoy.State = VehicleState.WaitingForFreeRail;
    }

    public static void Wait(AIConvoyData convoy, float waitTime)
    {
        convoy.WaitTime = waitTime;
        if (convoy.State != VehicleState.WaitingForSpawn) convoy.State = VehicleState.Waiting;
    }

    public static void SimulateRemainingTime(AIConvoyData convoy, float remainingTime, bool allowSpawnInCamera) =>
        (convoy.SimulateRemainingTime, convoy.AllowSpawnInCameraAfterSimulation, convoy.TimeAtSimulationRequest) =
        (remainingTime, allowSpawnInCamera, (float)Clock.Now);

    /// <summary>Returns the distance that a convoy needs to stop from this speed.</summary>
    public static float DecelerationDistance(float speed)
    {
        float time = (speed - AIVehicleManager.MinMoveSpeed) / AIVehicleManager.Deceleration;
        return AIVehicleManager.Deceleration / 2 * time * time + MathF.Max(speed, AIVehicleManager.MinMoveSpeed) * time;
    }

    /// <summary>
    /// Speeds the convoy up, or slows it down before an obstacle. <see cref="Decelerate"/> only acts in the last few metres, which looks
    /// like an emergency stop, so the speed is also limited to one from which the convoy rolls out evenly.
    /// </summary>
    public static void UpdateSpeed(IConvoyData convoy, float decelerationDistance, float distanceToNearestObstacle, float deltaTime)
    {
        if (decelerationDistance <= distanceToNearestObstacle) Accelerate(convoy, deltaTime);
        else
        {
            Decelerate(convoy, distanceToNearestObstacle, deltaTime);
            convoy.CurrentSpeed = MathF.Min(convoy.CurrentSpeed, RollingSpeed(distanceToNearestObstacle));
        }
    }

    /// <summary>Returns the speed from which a convoy rolls out evenly within this distance.</summary>
    public static float RollingSpeed(float distance) =>
        AIVehicleManager.MinMoveSpeed + MathF.Sqrt(AIVehicleManager.Deceleration * MathF.Max(0, distance));

    public static void Accelerate(IConvoyData convoy, float deltaTime) =>
        convoy.CurrentSpeed = MathF.Min(convoy.CurrentSpeed + AIVehicleManager.Acceleration * deltaTime, convoy.MaxSpeed);

    /// <summary>Slows the convoy down, but never to a standstill: it creeps up to the obstacle, where its last step is cut short.</summary>
    public static void Decelerate(IConvoyData convoy, float distanceToNearestObstacle, float deltaTime)
    {
        float excess = convoy.CurrentSpeed - AIVehicleManager.MinMoveSpeed;
        float deceleration = distanceToNearestObstacle < TouchingObstacle ? 0
            : BrakingPower * excess * excess / (2 * distanceToNearestObstacle * distanceToNearestObstacle);
        convoy.CurrentSpeed = MathF.Max(convoy.CurrentSpeed - deceleration * deltaTime, AIVehicleManager.MinMoveSpeed);
    }

    public static void Move(IConvoyData convoy, float distance)
    {
        convoy.TraveledDistance += distance;
        if (distance > 0 && convoy.PathLock is { } taken)
        {
            convoy.Path!.MoveLock(taken, distance);
            convoy.Path.ClaimPoints(taken, convoy.TraveledDistance, PointsReach);
        }
        if (distance < 0) RelockPath(convoy);
        if (distance != 0) Align(convoy, convoy.TraveledDistance);
    }

    public static void Align(IConvoyData convoy, float head) =>
        VehicleAlignment.Align(convoy.LeadingVehicle!, convoy.Path!, convoy.Reverse ? head - convoy.ConvoyLength : head, convoy.Reverse);

    /// <summary>Locks the track below the convoy and the safe distance ahead.</summary>
    public static void RelockPath(IConvoyData convoy)
    {
        Unlock(convoy);
        convoy.PathLock = convoy.Path!.Lock(
            convoy.TraveledDistance - convoy.ConvoyLength, convoy.TraveledDistance + SafeDistanceToObstacle, convoy);
    }

    public static void Unlock(IConvoyData convoy)
    {
        if (convoy is { Path: { } path, PathLock: { } taken }) path.Unlock(taken);
        convoy.PathLock = null;
    }

    public static float CalculateDistanceToNearestObstacle(IConvoyData convoy, float startFrom, bool endOfPathIsObstacle)
    {
        float free = convoy.Path!.DistanceToNearestLockForward(startFrom, convoy);
        return free == float.MaxValue && endOfPathIsObstacle ? convoy.Path.Length - startFrom : free;
    }

    /// <summary>
    /// Returns the distance to the next crossing if the convoy would block it, since there is no room for all of it behind; otherwise the
    /// largest number.
    /// </summary>
    public static float CalculateDistanceToNearestCrossroads(
        IConvoyData convoy, float distanceFromPathStart, float distanceToNearestObstacle)
    {
        if (convoy.Path!.GetNextCrossroadPoint(distanceFromPathStart) is not var (point, at)) return float.MaxValue;
        bool outOfReach = at - distanceFromPathStart > SafeDistanceToObstacle + AIVehicleManager.DefaultDecelerationDistance;
        bool roomBehind = distanceFromPathStart + distanceToNearestObstacle - at > convoy.ConvoyLength + SafeDistanceToObstacle;
        return outOfReach || roomBehind || !point.IsPotentialJamPoint() ? float.MaxValue : at - distanceFromPathStart;
    }

    public static float CalculateDistanceToNextStop(AIConvoyData convoy, float startFrom) =>
        convoy.NextStopDistanceFromStart == float.MaxValue ? float.MaxValue : MathF.Max(0, convoy.NextStopDistanceFromStart - startFrom);

    /// <summary>Adjusts the volume to the speed, without sudden changes.</summary>
    public static void UpdateTrainRideSound(IConvoyData convoy)
    {
        if (convoy.LeadingVehicle?.MainPivot.Object.Get<AudioSource>() is not { } source) return;
        float target = convoy.TraveledDistance >= convoy.Path?.Length ? 0 : Math.Clamp(convoy.CurrentSpeed / convoy.MaxSpeed, 0, 1);
        float most = MaxAudioVolumeChangePerSecond * Clock.Delta;
        source.Volume += Math.Clamp(target - source.Volume, -most, most);
    }

    /// <summary>Loads or unloads all vehicles from the front, spread over the delay.</summary>
    public static void SwitchCargo(IConvoyData convoy, CargoState cargoState, bool wasSpawn, float delay)
    {
        convoy.Cargo = cargoState;
        if (wasSpawn)
            foreach (var wagon in convoy.Vehicles) wagon.Get<UniversalWagonCargoSwitcher>()?.Switch(convoy.CargoId);
        SwitchCargoAsync(convoy, cargoState, wasSpawn, delay / Math.Max(1, convoy.Vehicles.Count)).Forget();
    }

    static async Task SwitchCargoAsync(IConvoyData convoy, CargoState cargoState, bool wasSpawn, float delayBetweenVehicles)
    {
        for (var vehicle = convoy.LeadingVehicle; vehicle.Alive(); vehicle = vehicle.NextVehicle)
        {
            vehicle.SwitchCargo(cargoState, wasSpawn);
            for (double next = Clock.Now + delayBetweenVehicles; Clock.Now < next;) await Task.Yield();      // until the next frame
        }
    }
}
