namespace Hollowmere.World;

/// <summary>All trains that run through the world: those of the player follow the clock of the server.</summary>
public sealed class WorldTrainsBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const int WhistleTrainCargo = 1000;

    readonly Dictionary<int, TrainManagerBehaviour> _trainManagers = [];
    readonly List<AIWorldTrain> _worldTrains = [];

    [Wire] LocalMapWorldScreenBehaviour? _localMap;

    [Wire]
    public bool ClickableTrains { get; set; } = true;

    ITrainModel Trains => Context.GetModel<ITrainModel>();

    /// <summary>If a region has two managers, the one that was registered last is used.</summary>
    public void Register(TrainManagerBehaviour trainManager) => _trainManagers[trainManager.RegionId] = trainManager;

    public void Unregister(TrainManagerBehaviour trainManager)
    {
        if (_trainManagers.GetValueOrDefault(trainManager.RegionId) == trainManager) _trainManagers.Remove(trainManager.RegionId);
    }

    public bool Exists(int instanceId) => _worldTrains.Exists(train => train.InstanceId == instanceId);

    /// <summary>Returns the train, or null while it is not shown anywhere.</summary>
    public AIWorldTrain? Get(int instanceId) => _worldTrains.Find(train => train.InstanceId == instanceId && train.TrainInstance.Alive());

    /// <summary>Returns the train that was sent out last.</summary>
    /// <param name="definitionId">The kind of train; 0 for any.</param>
    public AIWorldTrain? GetLastTrainOnTrip(int definitionId = 0) => _worldTrains.FindLast(train =>
        train.TrainInstance.Alive() && (definitionId == 0 || train.Data.Train.DefinitionId == definitionId));

    public bool IsAssignmentFree(AIAssignmentBehaviour assignment) =>
        assignment.IsAvailable && !_worldTrains.Exists(train => train.HasAssignment(assignment));

    /// <summary>
    /// Adds a train. While the player is at the new station, which shows the player's trains by itself, only trains to a region are added.
    /// </summary>
    public void SpawnTrain(AITrainParameters parameters)
    {
        bool seenInRegion = parameters.TripTarget is { RegionId: not Regions.Station };
        if (!seenInRegion && Context.Screens.ActiveScreen == ScreenEnum.Station && Context.Definitions.IsStationReworked()) return;
        _worldTrains.Add(new(Context, _localMap, _trainManagers, parameters));
    }

    /// <summary>Lets a train rush past that brings nothing: it whistles, and is gone.</summary>
    /// <param name="articleId">Decides which wagons the train has.</param>
    /// <param name="trainId">The engine; 0 for any.</param>
    public void SpawnWhistleTrain(int articleId, int trainId, int wagonsCount, float maxMoveSpeed, AIAssignmentBehaviour customAssignment)
    {
        var engines = Context.Definitions.Get<TrainDefinition>()!;
        var engine = Context.Definitions.Find<TrainDefinition>(trainId) ?? engines[Rng.Range(0, engines.Count)];
        var (train, now) = (new TrainData(0, engine), Context.ServerTime);
        var route = new TrainRoute
        {
            RouteType = RouteCategory.Destination, DefinitionId = -1, DepartureTime = now.AddHours(-1), ArrivalTime = now,
        };
        SpawnTrain(new AITrainParameters
        {
            Data = new(train, route, Article.Empty), ForcedCargoState = CargoState.Visible, MaxMoveSpeed = maxMoveSpeed,
            UseHornAfterSpawn = true, SpawnCloseToCamera = true, IgnoreStopPoints = true, CustomAssignment = customAssignment,
            Wagons = TrainWagonSelector.SelectWagonAssets(train, new(articleId, WhistleTrainCargo), Context, wagonsCount),
        });
    }

    protected override void WhenCreated()
    {
        RegisterEvent<TrainEvents.OnTrainDispatched>(OnTrainDispatched, order: -1);
        RegisterEvent<TrainEvents.OnTrainSentToDepot>(OnTrainSentToDepot);
        RegisterEvent<AIEvents.OnTrainClicked>(OnTrainClicked);
        RegisterEvent<AIEvents.OnTrainWaitingForUnload>(OnTrainWaitingForUnload);
        RegisterEvent<OnScreenChangedEvent>(OnScreenChanged);
    }

    protected override void WhenStarted()
    {
        using var loan = ListPool<TrainData>.Get(out var underWay);
        Trains.GetEnRoute(underWay, contentCategory: 0);
        Trains.GetWaitingForUnload(underWay, contentCategory: 0);
        foreach (var train in underWay) SpawnTrain(train.InstanceId, AIWorldTrain.TrainSpawnType.Deserialized);
    }

    protected override void EveryFrame()
    {
        for (int i = 0; i < _worldTrains.Count; i++)
        {
            _worldTrains[i].UpdateWorldTrain();
            if (_worldTrains[i].IsFinalState) _worldTrains.RemoveAt(i--);
        }
    }

    void SpawnTrain(int trainId, AIWorldTrain.TrainSpawnType spawnType)
    {
        if (Trains.GetById(trainId) is not { } train) return;
        var (route, cargo) = (Trains.GetRoute(trainId), Trains.GetCargo(trainId));
        if (Context.GetModel<ILocationModel>().GetTripTargetByRoute(route) is not { } target)
        {
            Log.Warning($"Wrong train target! definitionId: {route.DefinitionId}");
            return;
        }
        SpawnTrain(new AITrainParameters
        {
            InstanceId = trainId, TripTarget = target, Data = new(train, route, cargo), SpawnType = spawnType,
            MaxMoveSpeed = AIVehicleManager.RandomMaxSpeed(), Wagons = TrainWagonSelector.SelectWagonAssets(train, cargo, Context),
        });
    }

    void OnTrainDispatched(TrainEvents.OnTrainDispatched e)
    {
        // Removes the train of the last trip, which may still be on its way home, unless the player can see it drive off at the station.
        if (_worldTrains.Find(train => train.OriginalId == e.TrainId) is { } last
            && !(last.IsRunningToDepot && Context.Screens.ActiveScreen == ScreenEnum.Station))
            last.Finish();
        SpawnTrain(e.TrainId, AIWorldTrain.TrainSpawnType.Dispatched);
    }

    void OnTrainSentToDepot(TrainEvents.OnTrainSentToDepot e) =>
        _worldTrains.Find(train => train.InstanceId == e.TrainId)?.OnTrainUnloaded();

    void OnScreenChanged(OnScreenChangedEvent e)
    {
        foreach (var train in _worldTrains) train.OnScreenChanged(e.ToScreen);
    }

    /// <summary>Unloads a train that waits for it. Any other train is followed by the camera.</summary>
    void OnTrainClicked(AIEvents.OnTrainClicked e)
    {
        if (!ClickableTrains || e.InstanceId <= 0 || !Context.Input.IsMarkerSelectable() || Trains.GetById(e.InstanceId) == null)
            return;
        if (e.IsWaitingForInteraction && Trains.IsWaitingForUnload(e.InstanceId, Context.ServerTime))
            Context.TryUnload(e.InstanceId, e.TrainInstance.Transform);
        else if (e.TrainInstance.Alive()
            && e.TrainInstance.Get<TrainInstanceBehaviour>() is { TrainManager: { AllowTrainRideFollow: true, RegionCamera: { } camera } })
        {
            if (e.TrainInstance.Get<AITrainBehaviour>()?.MainPivot is { } pivot)
                camera.StartFollowing(pivot, CameraFollowOptions.ForceFullZoomIn);
        }
    }

    void OnTrainWaitingForUnload(AIEvents.OnTrainWaitingForUnload e)
    {
        if (e.InstanceId > 0 && Get(e.InstanceId) is { } train)
            Context.Markers.Create<TrainUnloadMarker>(train.LeadingPivot!)
                ?.Init(train.Data, train.OnTrainClick);
    }
}
