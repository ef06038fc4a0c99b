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

    /// <summary>The safe distance, and what the fastest of the usual trains needs to roll out.</summary>
    const float PointsReach = 280;

    /// <summary>Sends it on: onto a new way, or further along the one it is on.</summary>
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

    /// <summary>Who has come to an end may run again.</summary>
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

    /// <summary>The way that it needs to stop from its present speed.</summary>
    public static float DecelerationDistance(float speed)
    {
        float time = (speed - AIVehicleManager.MinMoveSpeed) / AIVehicleManager.Deceleration;
        return AIVehicleManager.Deceleration / 2 * time * time + MathF.Max(speed, AIVehicleManager.MinMoveSpeed) * time;
    }

    /// <summary>
    /// Braking bites only in the last few metres, which would throw the passengers off their seats: so it never runs faster
    /// than lets it roll out evenly.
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

    /// <summary>From this speed it rolls out evenly within a distance.</summary>
    public static float RollingSpeed(float distance) =>
        AIVehicleManager.MinMoveSpeed + MathF.Sqrt(AIVehicleManager.Deceleration * MathF.Max(0, distance));

    public static void Accelerate(IConvoyData convoy, float deltaTime) =>
        convoy.CurrentSpeed = MathF.Min(convoy.CurrentSpeed + AIVehicleManager.Acceleration * deltaTime, convoy.MaxSpeed);

    /// <summary>Braking alone never stops it: it creeps up to the obstacle, where its last step is cut short.</summary>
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

    /// <summary>Holds the track below it and the safe distance ahead.</summary>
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

    /// <summary>A crossing counts only when it would be blocked: because there is no room for the whole convoy behind it.</summary>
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

    /// <summary>As loud as it is fast, changing softly.</summary>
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
            if (delayBetweenVehicles > 0) await Task.Delay(TimeSpan.FromSeconds(delayBetweenVehicles));
        }
    }
}
