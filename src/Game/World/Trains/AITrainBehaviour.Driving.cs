/*
 * Moves the train along its path, one step per frame, depending on Data.State. TryStart puts it on
 * the rails once there is room, and may shift it ahead to make up for time that has passed. Drive
 * then measures the free distance, adapts the speed and lets ClampMoveDistance decide whether the
 * train goes on, waits or has arrived. Distances are those of the train's head from the start of
 * the path.
 */
namespace Hollowmere.World;

/// <summary>Places the train on the rails, and drives it there.</summary>
public sealed partial class AITrainBehaviour
{
    const float Margin = AIVehicleLogic.DistanceToObstacleThreshold + AIVehicleLogic.SafeDistanceToObstacle;

    /// <summary>
    /// Places the train at the beginning of its path as soon as there is room. Its first vehicle is on the path, and the others follow out
    /// of its start.
    /// </summary>
    void TryStart()
    {
        // Returning leaves the state unchanged, so EveryFrame tries again in the next frame.
        if (Data.Path == null || _trainManager is { CanSpawnVehicle: false }) return;
        float free = Data.Path.DistanceToNearestLockForward(0, Data);
        if (free < AIVehicleLogic.SafeDistanceToObstacle + AIVehicleLogic.SafeSpawnDistance) return;
        AIVehicleManager.SetActive(Data.LeadingVehicle, active: true);
        AIVehicleLogic.SwitchCargo(Data, Data.Cargo, wasSpawn: true, delay: 0);
        // WhenDestroyed lowers this count only if IsUnderWay is set, so the two must change
        // together.
        _trainManager?.IncrementSpawnedVehicleCount();
        IsUnderWay = true;
        (Data.TraveledDistance, Data.CurrentSpeed) = (Data.MaxVehicleLength, 0);
        Data.State = Data.WaitTime > 0 ? VehicleState.Waiting : VehicleState.Running;
        // Needs the state set above, since only a running train is moved by time. It changes just
        // the distance and speed, so the vehicles are aligned and the path is locked afterwards.
        DoSimulationOfRemainingTime(_trainManager?.RegionCamera is { Camera: { ActiveAndEnabled: true } camera } ? camera : null);
        AIVehicleLogic.Align(Data, Data.TraveledDistance);
        AIVehicleLogic.RelockPath(Data);
        _worldTrain?.PlayTrainRideAudio(MainPivot!.Object);
    }

    /// <summary>
    /// Moves a train that was already under way while the player was elsewhere to where it would be by now: so far along the path that it
    /// arrives in time at full speed. It is only placed in the camera's view if that is allowed.
    /// </summary>
    void DoSimulationOfRemainingTime(Camera? camera)
    {
        float? asked = Data.SimulateRemainingTime;
        // A request counts only once, even if it turns out to be too old.
        Data.SimulateRemainingTime = null;
        float ahead;
        float passed = (float)Clock.Now - Data.TimeAtSimulationRequest;
        if (asked is { } left && Data.State == VehicleState.Running && passed <= AIVehicleLogic.MaxTimeAfterSimulationRequestToTeleport)
            ahead = DistanceFor(MathF.Max(0, left - passed) + 1, camera);
        else if (_worldTrain is { Parameters.SpawnCloseToCamera: true } && camera != null)
            ahead = Data.Path!.FindTrainStartOutsideCameraView(camera, Data.ConvoyLength, 0);
        else return;
        Data.TraveledDistance += ahead;
        // Room is measured again from the new position, so that the train doesn't start too fast
        // to stop.
        Data.CurrentSpeed = MathF.Min(Data.MaxSpeed, AIVehicleLogic.RollingSpeed(Room()));
    }

    float Room()
    {
        float free = AIVehicleLogic.CalculateDistanceToNearestObstacle(Data, Data.TraveledDistance, endOfPathIsObstacle: true);
        return MathF.Min(free, AIVehicleLogic.CalculateDistanceToNextStop(Data, Data.TraveledDistance))
            - AIVehicleLogic.SafeDistanceToObstacle;
    }

    float DistanceFor(float remaining, Camera? camera)
    {
        // With 100 of room, a top speed of 10 and 5 seconds remaining, the train starts 50 ahead.
        // With 12 seconds the result would be -20: a train that comes home then starts at 0,
        // another one somewhere between 50 and 100.
        float room = Room(), ahead = room - remaining * Data.MaxSpeed;
        bool comesHome = _worldTrain is { IsStationArrival: true } or { IsRunningToDepot: true };
        if (ahead < 0) ahead = comesHome ? 0 : Rng.Range(0.5f, 1) * MathF.Max(0, room);
        if (camera == null || Data.AllowSpawnInCameraAfterSimulation || _worldTrain is { IsStationArrival: true }) return ahead;
        float head = Data.TraveledDistance + ahead;
        // The camera search returns a place on the path. Subtracting the distance travelled turns
        // it into a step again, which is never backwards.
        return MathF.Max(0, Data.Path!.FindTrainStartOutsideCameraView(camera, head, head - Data.ConvoyLength) - Data.TraveledDistance);
    }

    void Wait()
    {
        Data.WaitTime = MathF.Max(0, Data.WaitTime - Clock.Delta);
        if (Data.WaitTime == 0) Data.State = VehicleState.WaitingFinished;
    }

    void WaitForFreeRail()
    {
        float free = Data.Path!.DistanceToNearestLockForward(Data.TraveledDistance, Data);
        float crossing = AIVehicleLogic.CalculateDistanceToNearestCrossroads(Data, Data.TraveledDistance, free);
        // Asks for a whole braking distance beyond the margin, so that the train doesn't start
        // again for each small gap.
        if (MathF.Min(free, crossing) - Margin >= AIVehicleManager.DefaultDecelerationDistance) Data.State = VehicleState.Running;
    }

    void Drive()
    {
        // The end of the path is left to ClampMoveDistance, which treats it as an arrival, not as
        // an obstacle.
        float free = AIVehicleLogic.CalculateDistanceToNearestObstacle(Data, Data.TraveledDistance, endOfPathIsObstacle: false);
        float crossing = AIVehicleLogic.CalculateDistanceToNearestCrossroads(Data, Data.TraveledDistance, free);
        if (crossing < AIVehicleLogic.SafeDistanceToObstacle)            // the train can't stop before the crossing any more
        {
            Data.Path!.RemoveCrossroadPointsBefore(Data.TraveledDistance + AIVehicleLogic.SafeDistanceToObstacle);
            crossing = float.MaxValue;
        }
        // The margin applies to crossings and obstacles, but not to the next stop, which the train
        // has to reach.
        float limit = MathF.Min(
            AIVehicleLogic.CalculateDistanceToNextStop(Data, Data.TraveledDistance), MathF.Min(crossing, free) - Margin);
        AIVehicleLogic.UpdateSpeed(Data, AIVehicleLogic.DecelerationDistance(Data.CurrentSpeed), limit, Clock.Delta);
        float move = Data.CurrentSpeed * Clock.Delta;
        Data.State = ClampMoveDistance(ref move, limit);
        if (Data.State != VehicleState.Running) Data.CurrentSpeed = 0;
        AIVehicleLogic.Move(Data, move);
    }

    VehicleState ClampMoveDistance(ref float move, float limit)
    {
        // Checked first, so that reaching a stop counts as arrival and not as waiting for a free
        // rail.
        if (Data.TraveledDistance + move >= Data.NextStopDistanceFromStart - AIVehicleLogic.DistanceToPointThreshold)
        {
            move = 0;
            return VehicleState.ArrivedToNextStop;
        }
        if (move > limit)
        {
            // A negative limit means that the train is already too close, so it is moved back by
            // the excess and the threshold.
            move = limit < 0 ? limit - AIVehicleLogic.DistanceToObstacleThreshold : 0;
            return VehicleState.WaitingForFreeRail;
        }
        // When squeezing, the head runs on past the end: with a path of 200, a convoy of 60 and a
        // longest vehicle of 20, it stops at 240.
        float end = Data.Path!.Length + (Data.SqueezeAtEnd == SqueezeAtEnd.Yes ? Data.ConvoyLength - Data.MaxVehicleLength : 0);
        if (Data.TraveledDistance + move < end) return VehicleState.Running;
        move = end - Data.TraveledDistance;
        return VehicleState.ArrivedToPathEnd;
    }
}
