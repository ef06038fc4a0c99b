namespace Hollowmere.World;

/// <summary>
/// One train of the player in the world. The model only knows when the train left and when it is back, so the clock decides whether it is
/// leaving the station, running through its region or coming home. The train has an object only while the player looks at that place.
/// </summary>
public sealed partial class AIWorldTrain
{
    public enum TrainSpawnType { Dispatched, Deserialized }

    enum State { InitialDeserialized, InitialDispatched, StationDeparture, LocalMap, StationArrival, RunningToDepot, Final }

    const string LogTag = nameof(AIWorldTrain);

    /// <summary>Durations in seconds. Slow trains may take up to <see cref="ArrivalTimeTolerance"/> longer for their way home.</summary>
    const float StationDepartureTime = 0, StationArrivalTime = 12, ArrivalTimeTolerance = 4, SkipTimeToEndOnLocalMap = 5;

    const float AutoHornAfterDistanceFromSpawn = 1000;

    readonly PresentationContext _context;
    readonly LocalMapWorldScreenBehaviour? _localMap;
    readonly IReadOnlyDictionary<int, TrainManagerBehaviour> _trainManagers;
    readonly List<string> _vehicles;
    readonly float _stationArrivalTimePerTrain;

    /// <summary>Whether the train isn't shown at the station, because the new station shows the player's trains by itself.</summary>
    readonly bool _isHiddenAtStation;
    State _state;
    AIScheduler? _scheduler;
    Transform? _timedPivot;

    public AIWorldTrain(
        PresentationContext context, LocalMapWorldScreenBehaviour? localMap, IReadOnlyDictionary<int, TrainManagerBehaviour> trainManagers,
        AITrainParameters parameters)
    {
        (_context, _localMap, _trainManagers, Parameters) = (context, localMap, trainManagers, parameters);
        _stationArrivalTimePerTrain = StationArrivalTime + ArrivalTimeTolerance * Math.Clamp((90 - parameters.MaxMoveSpeed) / 30, 0, 1);
        _vehicles = new ConvoyAsyncLoader().LoadConvoyAssetsAsync(parameters.Locomotive, parameters.Wagons).GetVehicles();
        OriginalId = parameters.InstanceId;
        _isHiddenAtStation = context.Definitions.IsStationReworked();
        _state = parameters.SpawnType == TrainSpawnType.Dispatched ? State.InitialDispatched : State.InitialDeserialized;
    }

    public AITrainParameters Parameters { get; }
    public WorldTrainData Data => Parameters.Data;
    public ITripTarget? TripTarget => Parameters.TripTarget;
    public int InstanceId => Parameters.InstanceId;

    /// <summary>The train's id when it left. <see cref="InstanceId"/> becomes 0 once the player can send the train again.</summary>
    public int OriginalId { get; }

    /// <summary>The train's object; null while the train is not where the player looks.</summary>
    public SceneObject? TrainInstance { get; private set; }

    /// <summary>The object over which the train's markers hang; null while the train has no vehicles.</summary>
    public Transform? LeadingPivot => TrainInstance.Alive() ? TrainInstance.Get<AITrainBehaviour>()?.MainPivot : null;

    public bool IsFinalState => _state == State.Final;
    public bool IsInitialState => _state is State.InitialDeserialized or State.InitialDispatched;
    public bool IsSchedulerFinished => _scheduler?.IsFinished ?? true;
    public bool IsStationArrival => _state == State.StationArrival;
    public bool IsRunningToDepot => _state == State.RunningToDepot;

    /// <summary>Whether the train still waits out of sight, since others are in its way.</summary>
    bool IsHeldBack => TrainInstance.Alive() && TrainInstance.Get<AITrainBehaviour>() is { IsUnderWay: false };

    public bool HasAssignment(AIAssignmentBehaviour assignment) => _scheduler?.HasAssignment(assignment) ?? false;
    public bool IsEmpty() => Data.IsEmpty();

    /// <summary>Whether the train leaves empty and comes back loaded. All others leave loaded and are unloaded on their way.</summary>
    public bool TrainBringsWares() =>
        TripTarget is { } target
            ? target is { Purpose: TrainPurpose.Cargo } or JobData { JobType.IsDepletable: true }
            : Data.GetPurpose() == TrainPurpose.Event;

    /// <summary>Must be called once a frame.</summary>
    public void UpdateWorldTrain()
    {
        if (IsFinalState) return;
        UpdateWorldTrainState();
        UpdateTrainData();
        _scheduler?.UpdateScheduler(_context.ServerTime);
        if (_state == State.LocalMap && InstanceId > 0) ShowTimeLeft();
    }

    public void OnTrainUnloaded()
    {
        if (IsHeldBack)
        {
            Finish();
            return;
        }
        _scheduler?.OnUserFinishedInteraction();
        if (_state == State.LocalMap && TrainInstance.Alive() && TrainInstance.Get<AITrainBehaviour>() is { } train)
        {
            AIVehicleLogic.SwitchCargo(train.Data, CargoState.Hidden, wasSpawn: false, delay: 0); // it is still on its way home
            train.AiTask.SkipLoading();
        }
        _state = State.RunningToDepot;
        Data.SetCargo(Article.Empty);
        Data.SetRoute(default);
        if (LeadingPivot is { } pivot) _context.Markers.Remove(pivot);
    }

    public void OnTrainArrivedToUserInteractionPoint()
    {
        if (_context.ServerTime >= Parameters.ExpiresAt)
        {
            OnTrainUnloaded();
            return;
        }
        if (Data.IsWaitingForUnload(_context.ServerTime))
            _context.EventAggregator.TriggerAsync(new AIEvents.OnTrainWaitingForUnload(InstanceId, TrainInstance!));
        else if (!IsEmpty()) Log.Error("Cannot create marker - train is not ready yet!", LogTag);
        CreateMarkerForTrainFromJob();
    }

    public void OnTrainClick() =>
        _context.EventAggregator.TriggerAsync(
            new AIEvents.OnTrainClicked(InstanceId, TrainInstance!, _scheduler?.IsWaitingForUserInteraction ?? false));

    public void PlayTrainRideAudio(SceneObject target) => _context.Sounds.PlayAudioClipSpatial(Parameters.RideSound, target, loop: true);
    public void PlayTrainHornAudio(SceneObject target) => _context.Sounds.PlayAudioClipSpatial(Parameters.HornSound, target, loop: false);

    /// <summary>Releases the scheduler when the train's object is destroyed.</summary>
    public void CleanupScheduler(SceneObject instance)
    {
        if (instance != TrainInstance) return;
        _scheduler?.BeforeDespawn();
        _scheduler = null;
    }

    /// <summary>
    /// Once a train is back and empty, the player can send it again. This object then drives off without an owner (instance id 0).
    /// </summary>
    void UpdateTrainData()
    {
        if (IsFinalState || !IsEmpty() || InstanceId == 0 || !Data.Route.HasArrived(_context.ServerTime)) return;
        Data.Train = CreateFakeTrainDataClone(Data.Train);
        Parameters.InstanceId = 0;
    }

    static TrainData CreateFakeTrainDataClone(TrainData train)
    {
        var clone = train.Clone();
        clone.SetInstanceId(0);
        return clone;
    }

    /// <summary>Shows the customer's picture above a train that comes back from a job.</summary>
    void CreateMarkerForTrainFromJob()
    {
        if (TripTarget is not JobData { JobLocationId: var place }
            || _context.GetModel<IJobModel>().GetJobByJobLocationId(place) is not { } job)
            return;
        _context.Markers.Create<TrainFromJobMarker>(new SceneObject("AttachPoint", LeadingPivot).Transform, job);
    }

    /// <summary>Adds the marker with the remaining time as soon as the locomotive has loaded.</summary>
    void ShowTimeLeft()
    {
        if (LeadingPivot is not { } pivot || pivot == _timedPivot) return;
        _timedPivot = pivot;
        _context.Markers.Create<TrainTimeMarker>(pivot)?.Init(InstanceId, pivot);
    }

    void CreateTrainInstance()
    {
        int region = _state == State.LocalMap && TripTarget != null ? TripTarget.RegionId : 0;
        if (!_trainManagers.TryGetValue(region, out var manager))
        {
            Log.Error($"No train manager found for region id={region}", LogTag);
            return;
        }
        if (ChooseAssignment(manager) is not { } assignment)
        {
            Log.Error("Train assignmentBehaviour not found!", LogTag);
            return;
        }
        manager.Init(assignment);
        assignment.UsedCount++;
        if (_state == State.StationArrival && !assignment.NeedUserInteraction) _state = State.RunningToDepot;
        TrainInstance = manager.CreateTrainInstance(_vehicles, Data, this, CalculateCargoState(_state));
        var train = TrainInstance.Get<AITrainBehaviour>()!;
        _scheduler = new(manager.NavigationManager, assignment, this, train, Parameters);
        if (Parameters.UseHornAfterSpawn) train.AiTask.AddParallelSubtask(new AITrainSubtaskHorn(AutoHornAfterDistanceFromSpawn));
    }

    void DestroyTrainInstance()
    {
        if (TrainInstance is not { } instance) return;
        EngineObject.Destroy(instance);
        CleanupScheduler(instance);
        TrainInstance = null;
    }

    AIAssignmentBehaviour? ChooseAssignment(TrainManagerBehaviour manager)
    {
        var custom = Parameters.CustomAssignment;
        if (_state == State.LocalMap)
        {
            int location = Data.Route.GetLocationId(_context.GameModel);
            return custom != null && custom.LocationId == location ? custom : manager.FindAIAssignment(location);
        }
        var type = CalculateArrivalDeparture(_state);
        return custom != null && custom.ArrivalDeparture == type ? custom : manager.FindAIAssignment(type);
    }

    static AIAssignmentBehaviour.ArrivalDepartureType CalculateArrivalDeparture(State state) => state switch
    {
        State.StationDeparture => AIAssignmentBehaviour.ArrivalDepartureType.Departure,
        State.StationArrival or State.RunningToDepot => AIAssignmentBehaviour.ArrivalDepartureType.Arrival,
        _ => AIAssignmentBehaviour.ArrivalDepartureType.Unspecified,
    };

    CargoState CalculateCargoState(State state)
    {
        if (Parameters.ForcedCargoState is { } forced) return forced;
        bool loaded = state != State.RunningToDepot && TrainBringsWares() == (state == State.StationArrival);
        return loaded ? CargoState.Visible : CargoState.Hidden;
    }
}
