/*
 * Runs a train through a state machine that UpdateScheduler advances. Each leg is handed to the
 * train's task list, and the next state is entered once that list is finished. A stop where the
 * train waits for the player is reserved when it is chosen at the split, and released when the
 * train leaves or despawns. If no path is found, the train goes straight to Final.
 */
namespace Hollowmere.World;

/// <summary>Leads a train along its assignment: in, past a point where it may choose its stop, to that stop, and out again.</summary>
public sealed class AIScheduler(
    NavigationManagerBehaviour navigation, AIAssignmentBehaviour assignment, AIWorldTrain worldTrain,
    AITrainBehaviour train, AITrainParameters parameters)
{
    const string LogTag = "AI";

    enum State { Initial, RunningToSplit, RunningToStop, WaitingForUserInteraction, RunningToDespawn, Final }

    State _state;
    NavigationLocationPoint? _reservedPoint;

    public bool IsFinished => _state == State.Final;
    public bool IsWaitingForUserInteraction => _state == State.WaitingForUserInteraction;

    bool MayStop => assignment.Stops.Count > 0 && !parameters.IgnoreStopPoints;

    public bool HasAssignment(AIAssignmentBehaviour? other) => other != null && other == assignment;

    public void UpdateScheduler(DateTime serverTime)
    {
        switch (_state)
        {
            case State.Initial: UpdateBeforeStart(); break;
            case State.RunningToSplit when train.AiTask.IsFinished: UpdateRunningToSplit(); break;
            case State.RunningToStop when train.AiTask.IsFinished:
                _state = State.WaitingForUserInteraction;
                worldTrain.OnTrainArrivedToUserInteractionPoint();
                break;
            // Emptiness is checked before the expiry, so an empty train leaves even if its time is
            // up. Expiry itself doesn't change the state: the train stays here until it is empty
            // or OnUserFinishedInteraction is called.
            case State.WaitingForUserInteraction when worldTrain.IsEmpty(): OnUserFinishedInteraction(); break;
            case State.WaitingForUserInteraction when serverTime >= parameters.ExpiresAt: worldTrain.OnTrainUnloaded(); break;
            case State.RunningToDespawn when train.AiTask.IsFinished: _state = State.Final; break;
        }
    }

    /// <summary>
    /// Lets the train begin where it would be with so many seconds left to run. Must be called before the train starts. A train that should
    /// have arrived already gets its stop now, not on the way.
    /// </summary>
    public void SimulateRemainingTime(float remainingTime, bool allowSpawnInCamera)
    {
        if (_state != State.Initial) return;
        // With no time left, the train skips the split and runs from its spawn point to a free
        // stop. If time is left, a point is missing or no stop is free, it begins like an ordinary
        // train.
        if (remainingTime > 0 || assignment is not { Split: not null, Spawn: { } from } || !TryRunToFreeStop(from)) UpdateBeforeStart();
        AIVehicleLogic.SimulateRemainingTime(train.Data, remainingTime, allowSpawnInCamera);
    }

    public void OnUserFinishedInteraction()
    {
        // Both UpdateScheduler and outside callers can end the wait. The check lets only the first
        // of them send the train out.
        if (_state != State.WaitingForUserInteraction) return;
        CancelPointReservation();
        train.AiTask.AddUnloadWaitTask();
        RunOut(from: null, stop: null);
    }

    /// <summary>Releases the train's stop for others.</summary>
    public void BeforeDespawn() => CancelPointReservation();

    void ReservePoint(NavigationLocationPoint point)
    {
        // A train holds at most one point, so the old one is given back first. If the new one is
        // taken, _reservedPoint stays null, and a later cancellation can't release a point that
        // belongs to another train.
        CancelPointReservation();
        if (point.Reserved) Log.Error($"Point is already reserved! {point}", LogTag);
        else (_reservedPoint = point).Reserved = true;
    }

    void CancelPointReservation()
    {
        if (_reservedPoint != null) _reservedPoint.Reserved = false;
        _reservedPoint = null;
    }

    void UpdateBeforeStart()
    {
        if (assignment.Spawn is not { } from)
        {
            // The state stays Initial, so the next update tries again.
            Log.Warning("Invalid AI assignment! Cannot start train!", LogTag);
            return;
        }
        // Only the way past a split looks for a free stop. Without a split, the stop is drawn at
        // random and not reserved.
        if (assignment.Split != null)
            Run(State.RunningToSplit, from, new(assignment.Split, null, assignment.SpawnStops, [], SlowdownAtEnd.No, SqueezeAtEnd.No));
        else if (!MayStop) RunOut(from, stop: null);
        else RunToStop(from, Rng.Range(0, assignment.Stops.Count));
    }

    /// <summary>Sends the train to the first free stop. While there is none, it waits.</summary>
    void UpdateRunningToSplit()
    {
        if (!MayStop)
        {
            RunOut(from: null, stop: null);
            return;
        }
        // The result isn't needed: if no stop is free, the state remains RunningToSplit and the
        // next update searches again.
        TryRunToFreeStop(from: null);
    }

    bool TryRunToFreeStop(NavigationLocationPoint? from)
    {
        // MayStop is checked here too, because SimulateRemainingTime calls this without asking
        // first.
        for (int i = 0; i < assignment.Stops.Count && MayStop; i++)
        {
            if (!assignment.Stops[i].IsRailFree) continue;
            // A stop that the train only passes isn't reserved.
            if (WaitsForUser(i)) ReservePoint(assignment.Stops[i]);
            RunToStop(from, i);
            return true;
        }
        return false;
    }

    void RunToStop(NavigationLocationPoint? from, int stop)
    {
        // A stop without waiting is just a point on the way out: the train enters RunningToDespawn
        // at once and is never reported as waiting.
        if (!WaitsForUser(stop)) RunOut(from, assignment.Stops[stop]);
        else
            Run(
                State.RunningToStop, from,
                new(assignment.Stops[stop], null, from == null ? [] : assignment.SpawnStops, [], SlowdownAtEnd.Yes, SqueezeAtEnd.No));
    }

    /// <summary>
    /// The stops of the spawn point only matter to a train that begins there; with no starting
    /// point given, it has already left them behind.
    /// </summary>
    void RunOut(NavigationLocationPoint? from, NavigationLocationPoint? stop) => Run(State.RunningToDespawn, from,
        new(
            assignment.Despawn!, stop, from == null ? [] : assignment.SpawnStops, assignment.StopDespawns,
            SlowdownAtEnd.No, SqueezeAtEnd.Yes));

    /// <summary>
    /// Stops and StopPoints are read with the same index, so both lists must have the same order.
    /// </summary>
    bool WaitsForUser(int stop) => assignment.StopPoints[stop].Type == AIAssignmentPointBehaviour.PointType.StopAndWaitForUser;

    void Run(State state, NavigationLocationPoint? from, in TrainLeg leg)
    {
        // The state is set first and replaced by Final if there is no path, so callers needn't
        // check for failure.
        _state = state;
        if (train.AiTask.AddSubtasks(navigation.Pathfinder, from, leg)) return;
        Log.Error($"Pathfinding error! Cannot find path from {from} to {leg.To}", LogTag);
        _state = State.Final;
    }
}
