namespace Hollowmere.World;

/// <summary>Decides by the clock where the train should be, and how it gets there.</summary>
public sealed partial class AIWorldTrain
{
    /// <summary>
    /// How many seconds before its first stop a new train appears, outside the camera's view. The first trips are short, so this is, too.
    /// </summary>
    const float SecondsToFirstStop = 7;

    /// <summary>A part of the trip and where it can be seen. The station is region -1.</summary>
    readonly record struct Phase(State State, float Remaining, ScreenEnum Screen, int Region);

    /// <summary>Updates the train when the player opens another screen. If it belongs there, it appears where it would be by now.</summary>
    public void OnScreenChanged(ScreenEnum toScreen)
    {
        if (IsFinalState) return;
        var desired = CalculateDesiredStateFromSessionTime();
        bool isOver = CalculateSafeTrainPurpose() == TrainPurpose.Job && desired.Remaining < 0;
        if (IsRunningToDepot || isOver || IsHiddenAtStation(desired))
        {
            Finish();
            return;
        }
        int newRegion = toScreen == ScreenEnum.LocalMap ? _localMap?.ActiveRegionId ?? -1 : -1;
        var present = PhaseOf(_state, 0);
        if (desired.Screen == toScreen && desired.Region == newRegion)
        {
            bool sameRegion = desired.Region == present.Region;
            if (sameRegion && !IsSchedulerFinished) return;
            Enter(desired.State);
            if (!sameRegion || _state == State.StationArrival) _scheduler?.SimulateRemainingTime(MathF.Max(0, desired.Remaining), allowSpawnInCamera: true);
        }
        else if (present.Screen == toScreen && present.Region == newRegion)
        {
            DestroyTrainInstance();
            _state = desired.State;
        }
    }

    void UpdateWorldTrainState()
    {
        var desired = CalculateDesiredStateFromSessionTime();
        bool isDesiredScreenActive = IsActive(desired);
        if (isDesiredScreenActive && IsHiddenAtStation(desired)) Finish();
        else if (IsInitialState) LeaveInitialState(isDesiredScreenActive, desired);
        else if (_state == desired.State) StayInCurrentState(isDesiredScreenActive, desired.Remaining);
        else if (IsActive(PhaseOf(_state, 0))) ChangeStateOnActiveScreen(desired.State);
        else ChangeStateOnInactiveScreen(isDesiredScreenActive, desired);
    }

    void LeaveInitialState(bool isDesiredScreenActive, in Phase desired)
    {
        if (!isDesiredScreenActive) return;
        bool wasUnderWay = _state == State.InitialDeserialized;
        Enter(desired.State);
        if (wasUnderWay) _scheduler?.SimulateRemainingTime(MathF.Max(0, desired.Remaining), allowSpawnInCamera: true);
        else if (_state == State.LocalMap) _scheduler?.SimulateRemainingTime(SecondsToFirstStop, allowSpawnInCamera: false);
    }

    /// <summary>Continues the present state. A train that has reached the end of its path with time left runs it once more.</summary>
    void StayInCurrentState(bool isDesiredScreenActive, float remaining)
    {
        if (_scheduler is { IsFinished: false })
        {
            if (!IsStationArrival || !_scheduler.IsWaitingForUserInteraction || !IsEmpty()) return;
            Log.Debug("Train waiting for user interaction is already unloaded!", LogTag);
            OnTrainUnloaded();
        }
        else if (IsRunningToDepot) Finish();
        else if (isDesiredScreenActive && (remaining > SkipTimeToEndOnLocalMap || IsStationArrival)) Enter(_state);
    }

    /// <summary>While the player can see the train, its state only changes when it has reached the end of its path.</summary>
    void ChangeStateOnActiveScreen(State desired)
    {
        if (!IsSchedulerFinished && !IsHeldBack) return;
        DestroyTrainInstance();
        _state = desired;
    }

    void ChangeStateOnInactiveScreen(bool isDesiredScreenActive, in Phase desired)
    {
        bool atStation = desired.Screen == ScreenEnum.Station;
        if (isDesiredScreenActive && (desired.Remaining > SkipTimeToEndOnLocalMap || atStation))
        {
            Enter(desired.State);
            if (atStation) _scheduler?.SimulateRemainingTime(MathF.Max(0, desired.Remaining), allowSpawnInCamera: false);
            return;
        }
        DestroyTrainInstance();
        _state = desired.State;
    }

    void Enter(State state)
    {
        DestroyTrainInstance();
        _state = state;
        CreateTrainInstance();
    }

    /// <summary>Removes the train from the world.</summary>
    public void Finish()
    {
        DestroyTrainInstance();
        _state = State.Final;
    }

    /// <summary>Returns the phase by the clock: the last seconds are the arrival, all before them is the run through the region.</summary>
    Phase CalculateDesiredStateFromSessionTime()
    {
        if (_state is State.RunningToDepot or State.Final) return PhaseOf(_state, 0);
        var route = Data.Route;
        double total = (route.ArrivalTime - route.DepartureTime).TotalSeconds;
        double elapsed = (_context.ServerTime - route.DepartureTime).TotalSeconds;
        if (elapsed > total - _stationArrivalTimePerTrain)
            return PhaseOf(Parameters.IgnoreStopPoints ? State.RunningToDepot : State.StationArrival, (float)(total - elapsed));
        if (elapsed < StationDepartureTime) return PhaseOf(State.StationDeparture, (float)(StationDepartureTime - elapsed));
        return PhaseOf(State.LocalMap, (float)(total - _stationArrivalTimePerTrain - elapsed));
    }

    Phase PhaseOf(State state, float remaining) => state == State.LocalMap
        ? new(state, remaining, ScreenEnum.LocalMap, TripTarget?.RegionId ?? -1)
        : new(state, remaining, ScreenEnum.Station, -1);

    bool IsActive(in Phase phase)
    {
        var screen = _context.Screens.ActiveScreen;
        int region = screen == ScreenEnum.LocalMap ? _localMap?.ActiveRegionId ?? -1 : -1;
        return phase.Screen == screen && phase.Region == region;
    }

    bool IsHiddenAtStation(in Phase phase) => _isHiddenAtStation && phase.State != State.LocalMap;

    TrainPurpose CalculateSafeTrainPurpose()
    {
        var purpose = Data.GetPurpose();
        bool carries = purpose is TrainPurpose.Cargo or TrainPurpose.People;
        if (IsEmpty()) return carries ? TrainPurpose.Job : purpose;
        return carries || purpose == TrainPurpose.Event ? purpose : TrainPurpose.Cargo;
    }
}
