namespace Hollowmere.World;

/// <summary>The trains of one region: the ways that they may take, and the rails below them.</summary>
public sealed class TrainManagerBehaviour : AIVehicleManager, IChecked
{
    /// <summary>The id of the region; 0 for the station.</summary>
    [Wire]
    public int RegionId { get; private set; }

    /// <summary>The camera that follows a train when the player clicks it.</summary>
    [Wire]
    public CameraBehaviour? RegionCamera { get; set; }

    [Wire]
    public bool AllowTrainRideFollow { get; private set; } = true;

    /// <summary>Where trains come into the region and leave it, unless their assignment has points of its own.</summary>
    [Wire] AIAssignmentPointBehaviour? _spawnPoint, _despawnPoint;

    readonly Queue<AITrainParameters> _trainQueue = [];
    readonly List<AITrainBehaviour> _passing = [];

    WorldTrainsBehaviour? _worldTrains;

    /// <summary>The ways of this region. The scene may add some that aren't below this object.</summary>
    [Wire]
    public List<AIAssignmentBehaviour> AiAssignmentsBehaviour { get; private set; } = [];

    /// <summary>
    /// Returns the least used assignment for arrivals or departures; if there is none, one for jobs or for any purpose; if there is none
    /// either, any.
    /// </summary>
    public AIAssignmentBehaviour? FindAIAssignment(AIAssignmentBehaviour.ArrivalDepartureType arrivalDeparture)
    {
        var usable = AiAssignmentsBehaviour.Where(static one => one is { IsAvailable: true, ActiveAndEnabled: true }).ToList();
        if (LeastUsed(usable, one => IsFullMatch(one, arrivalDeparture)) is { } fitting) return fitting;
        var suiting = LeastUsed(usable, IsPurposeMatch);
        Log.Error(suiting == null ? "AI assignmentBehaviour not found! Using random AI assignmentBehaviour!"
            : $"AI assignmentBehaviour not found! Searching by arrival or departure type! ({arrivalDeparture})", LogTag);
        return suiting ?? LeastUsed(usable, static _ => true);
    }

    /// <summary>Returns the least used assignment for a place, or any if none leads there.</summary>
    public AIAssignmentBehaviour? FindAIAssignment(int locationId)
    {
        if (LeastUsed(AiAssignmentsBehaviour, one => locationId == -1 || locationId != 0 && one.LocationId == locationId) is { } fitting)
            return fitting;
        Log.Error($"AI assignmentBehaviour not found! Using random AI assignment! (Location id: {locationId})", LogTag);
        return LeastUsed(AiAssignmentsBehaviour, static _ => true);
    }

    public void Init(AIAssignmentBehaviour assignment) => assignment.Init(NavigationManager.Paths, _spawnPoint, _despawnPoint);

    public SceneObject CreateTrainInstance(IEnumerable<string> vehicles, WorldTrainData data, AIWorldTrain worldTrain, CargoState cargo)
    {
        var instance = CreateRoot($"Id:{data.Train.InstanceId} Location:{data.Route.GetLocationId(Context.GameModel)}", Transform);
        var train = instance.Add<AITrainBehaviour>();
        (train.Data.Cargo, train.Data.CargoId) = (cargo, TrainWagonSelector.GetCargoId(data.Train, data.Cargo, Context));
        train.Init(vehicles, this, worldTrain);
        instance.Add<TrainInstanceBehaviour>().Init(this, worldTrain.OnTrainClick);
        return instance;
    }

    /// <summary>
    /// Lets a train that belongs to nobody run through the region as soon as there is room for it. It needs an assignment of its own.
    /// </summary>
    public void Enqueue(AITrainParameters train) => _trainQueue.Enqueue(train);

    public IEnumerable<Fault> FindFaults()
    {
        var finder = new NavigationPathfinder(NavigationManager.CreateLayout().Build());
        var all = new List<AIAssignmentBehaviour>();
        GetAllInChildren(all, inactive: true);
        foreach (var assignment in all)
        {
            assignment.Init(finder.Paths, _spawnPoint, _despawnPoint);
            if (!assignment.HasWay(finder))
                yield return new(assignment.Object, $"no train finds a way to '{assignment.Transform.Parent?.Name}' and out again");
        }
    }

    protected override void WhenEnabled()
    {
        if (_worldTrains != null) return;
        CheckAndFixAssignments();
        _worldTrains = GetInParents<WorldTrainsBehaviour>()
            ?? throw new InvalidOperationException($"{Object.Path} stands outside the world.");
        _worldTrains.Register(this);
    }

    protected override void WhenDestroyed() => _worldTrains?.Unregister(this);

    protected override void EveryFrame()
    {
        if (CanSpawnVehicle && _trainQueue.TryDequeue(out var next)) SpawnTrain(next);
        if (_passing.Find(static train => train.IsArrived) is { } last) DespawnTrain(last);
    }

    void SpawnTrain(AITrainParameters entry)
    {
        Init(entry.CustomAssignment!);
        if (FindPath(entry.CustomAssignment!) is not { } path) return;
        var vehicles = new ConvoyAsyncLoader().LoadConvoyAssetsAsync(entry.Locomotive, entry.Wagons).GetVehicles();
        string name = $"Id:{entry.InstanceId} Route:{entry.Data.Route} Hash:{Rng.Range(0, ushort.MaxValue):X}";
        Spawn(name, vehicles, default, Transform, (instance, convoy) =>
        {
            convoy.MaxSpeed = entry.MaxMoveSpeed;
            convoy.Cargo = entry.ForcedCargoState ?? (entry.Data.IsEmpty() ? CargoState.Hidden : CargoState.Visible);
            var train = instance.Add<AITrainBehaviour>();
            train.Init(convoy);
            AIVehicleLogic.Go(convoy, path, float.MaxValue, reverse: false, SqueezeAtEnd.Yes);
            _passing.Add(train);
        });
    }

    void DespawnTrain(AITrainBehaviour train)
    {
        _passing.Remove(train);
        Despawn(train.Data, train.Object);
    }

    void CheckAndFixAssignments()
    {
        var found = new List<AIAssignmentBehaviour>();
        GetAllInChildren(found, inactive: true);
        AiAssignmentsBehaviour = [.. found.Union(AiAssignmentsBehaviour)];
    }

    static bool IsFullMatch(AIAssignmentBehaviour entry, AIAssignmentBehaviour.ArrivalDepartureType wanted) =>
        entry.ArrivalDeparture == wanted || entry.ArrivalDeparture == AIAssignmentBehaviour.ArrivalDepartureType.Unspecified;

    static bool IsPurposeMatch(AIAssignmentBehaviour entry) => entry.Purpose is TrainPurpose.Job or TrainPurpose.None;

    static AIAssignmentBehaviour? LeastUsed(IEnumerable<AIAssignmentBehaviour> all, Func<AIAssignmentBehaviour, bool> fits) =>
        all.Where(fits).MinBy(static one => one.UsedCount);
}
