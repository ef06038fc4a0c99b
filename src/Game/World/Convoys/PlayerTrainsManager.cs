namespace Hollowmere.World;

/// <summary>
/// Shows the player's trains at the station: they stand at the platforms, leave when the player sends them, and come back a little before
/// their arrival time, to be unloaded. What happens while the player is elsewhere is not shown afterwards, except for the departure of a
/// train that they have just sent.
/// </summary>
public abstract class PlayerTrainsManager : OrvelKestraBehavior<PresentationContext>, IChecked
{
    /// <summary>For how many seconds after its departure time a train may still be seen leaving.</summary>
    const double DepartureSeenWithin = 20;

    /// <summary>
    /// The share of its trip after which a train is no longer seen leaving. Otherwise, the player could see the same train leave and return
    /// at the same time.
    /// </summary>
    const double DepartureSeenShare = 0.25;

    protected sealed record Departure(int? TrainId, DateTime SeenUntil);

    [Wire] ConvoyInstancesManager _instancesManager = null!;
    [Wire] List<ConvoyAssignment> _platforms = [];
    [Wire] ConvoyAssignment _wayOut = null!;

    /// <summary>Other routes out of the station, depending on where a train goes; null if there are none.</summary>
    [Wire] LocationAssignmentProvider? _locationAssignments;

    /// <summary>The parent of the trains. They stay when another manager takes over.</summary>
    [Wire] Transform _trainsParent = null!;

    DateTime _nextArrival;

    protected ConvoyInstancesManager Convoys => _instancesManager;
    protected StationAssignmentManager Platforms => Context.GetManager<StationAssignmentManager>()!;
    protected ConvoyAssignment WayOut => _wayOut;
    protected int OpenPlatformCount => _platforms.Count(static platform => platform.IsAvailable());
    ITrainModel Trains => Context.GetModel<ITrainModel>();

    /// <summary>Returns the convoy of a train; null while the train is not at the station.</summary>
    public ConvoyData? Get(int trainId) => _instancesManager.Get(convoy => convoy.GetData<TrainData>()?.InstanceId == trainId);

    /// <summary>Returns the convoy of a train, even while it is leaving.</summary>
    public ConvoyData? GetInSight(int trainId) =>
        Get(trainId) ?? _instancesManager.Get(convoy => convoy.GetData<Departure>()?.TrainId == trainId);

    /// <summary>Brings in a train with goods, to wait until it is unloaded. Returns false if there is no platform for it yet.</summary>
    /// <param name="comingIn">Whether the train drives in. Otherwise it is already there.</param>
    public bool TrySpawnTrain(TrainData train, bool comingIn = true)
    {
        if (!Trains.RequireCollect(train.InstanceId)) return true;
        if (FindPlatformForUnload() is not { } platform) return false;
        if (Bring(train, platform, comingIn)?.WithCargo(CargoState.Visible).Itinerary is not { } itinerary) return false;
        itinerary.Add(new WaitForInteractionTask(ConvoyInteraction.Unload));
        itinerary.Add(new LoadCargoTaskSettings().Create());
        return true;
    }

    /// <summary>Brings one of the player's trains to a platform.</summary>
    /// <param name="comingIn">Whether the train drives in. Otherwise it is already there.</param>
    ConvoyData? Bring(TrainData train, ConvoyAssignment platform, bool comingIn)
    {
        var cargo = Trains.GetCargo(train.InstanceId);
        var wagons = TrainWagonSelector.SelectWagonAssets(train, cargo, Context);
        if (_instancesManager.Spawn(train.Definition.ConvoyOf(wagons, _trainsParent), platform) is not { } convoy) return null;
        Assign(convoy, platform).WithData(train).CargoId = cargo.Id;
        if (!comingIn) convoy.Itinerary!.Tasks.OfType<VisitPointTask>().First().InstantMove = true;
        return convoy;
    }

    public IEnumerable<Fault> FindFaults()
    {
        var finder = new NavigationPathfinder(GetInParents<NavigationManagerBehaviour>()!.CreateLayout().Build());
        var waysOut = (_locationAssignments?.Ways ?? []).Prepend(_wayOut);
        foreach (var (platform, wayOut) in _platforms.SelectMany(platform => waysOut.Select(way => (platform, way))))
        {
            var sets = platform.Sets.Concat(wayOut.Sets).ToList();
            if (!sets.Zip(sets.Skip(1), Leads).All(static leads => leads))
                yield return new(platform.Object, $"no train finds a way to '{platform.Name}' and out again by '{wayOut.Name}'");
        }

        bool Leads(ConvoyAssignmentPointSet from, ConvoyAssignmentPointSet to) =>
            from.Points.All(start => to.Points.All(end => finder.FindPath(NameOf(start), NameOf(end)) != null));

        string NameOf(ConvoyAssignmentPoint point) => finder.Paths.FindClosestLocationPoint(point.Transform.Position).Name;
    }

    protected override void WhenCreated()
    {
        RegisterEvent<TrainEvents.OnTrainDispatched>(OnTrainDispatched);
        RegisterEvent<TrainEvents.OnTrainAdded>(OnTrainAdded);
        RegisterEvent<TrainEvents.OnTrainRemoved>(OnTrainRemoved);
        RegisterEvent<TrainEvents.OnTrainSpedUp>(_ => LookAgain());
        RegisterEvent<ConvoyEvents.OnTaskDone>(OnTaskDone);
        RegisterEvent<ConvoyEvents.OnStationAssignmentReleased>(_ => LookAgain());
    }

    protected override void WhenEnabled()
    {
        foreach (var gone in _instancesManager.GetAll(convoy => convoy.GetData<Departure>()?.SeenUntil < Context.ServerTime).ToList())
            _instancesManager.Despawn(gone.Id);
        BringTrains(comingIn: false);
    }

    protected override void EveryFrame()
    {
        if (UpdateState.MediumPriorityPrimeUpdate && Context.ServerTime >= _nextArrival) BringTrains(comingIn: true);
    }

    /// <summary>Brings in the trains that are back: first those with cargo, then idle ones, as long as there are platforms.</summary>
    protected virtual void BringTrains(bool comingIn)
    {
        var now = Context.ServerTime;
        var horizon = now.AddSeconds(TrainsForUnloadManager.EnRouteSpawnThreshold);
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetTrains(trains, train => Get(train.InstanceId) == null && Trains.GetRoute(train.InstanceId).HasArrived(horizon));
        foreach (var train in trains.OrderBy(train => !Trains.RequireCollect(train.InstanceId)))
        {
            bool drivesIn = comingIn || !Trains.GetRoute(train.InstanceId).HasArrived(now);
            // Goods for a job stay recorded as cargo until the trip is over, so only RequireCollect tells whether the train is loaded.
            if (Trains.RequireCollect(train.InstanceId)) TrySpawnTrain(train, drivesIn);
            else if (FindFreePlatform() is { } platform) Bring(train, platform, drivesIn);
        }
        trains.Clear();
        Trains.GetEnRoute(trains, contentCategory: 0);
        trains.RemoveAll(train => Trains.GetRoute(train.InstanceId).HasArrived(horizon));
        _nextArrival = trains.Count == 0
            ? DateTime.MaxValue
            : trains.Min(train => Trains.GetRoute(train.InstanceId).ArrivalTime).AddSeconds(-TrainsForUnloadManager.EnRouteSpawnThreshold);
    }

    protected static bool Rests(ConvoyData convoy) => convoy.Itinerary is { IsFinished: true } && convoy.GetData<TrainData>() != null;

    protected ConvoyAssignment? FindFreePlatform() => Platforms.GetLowestAssignedFrom(_platforms, requireEmpty: true);

    /// <summary>Returns a platform for a train that brings goods. If there is no free one, an idle train is sent away.</summary>
    protected virtual ConvoyAssignment? FindPlatformForUnload()
    {
        if (FindFreePlatform() is { } free) return free;
        if (_instancesManager.Get(Rests) is not { } resting) return null;
        SendOff(resting, Context.ServerTime);
        return FindFreePlatform();
    }

    protected ConvoyData Assign(ConvoyData convoy, ConvoyAssignment platform)
    {
        Platforms.Assign(convoy.Id, platform);
        return convoy.WithMaxSpeed(AIVehicleManager.RandomMaxSpeed()).WithData(platform);
    }

    /// <summary>
    /// Sends a convoy out of the station. The train to which it belonged gets a new convoy when it comes back. A convoy that is still
    /// driving in doesn't wait at the platform.
    /// </summary>
    protected void SendOff(ConvoyData convoy, DateTime seenUntil, ConvoyAssignment? way = null)
    {
        Platforms.ReleaseAssignmentFor(convoy.Id);
        if (convoy.Itinerary!.LastTask is not DespawnTask) (way ?? _wayOut).CreateTasksFor(convoy);
        convoy.WithData(new Departure(convoy.GetData<TrainData>()?.InstanceId, seenUntil))
            .WithInteraction(ConvoyInteraction.None).RemoveData<TrainData>();
    }

    void LookAgain() => _nextArrival = DateTime.MinValue;

    void OnTrainDispatched(TrainEvents.OnTrainDispatched e)
    {
        var route = Trains.GetRoute(e.TrainId);
        double seen = Math.Min(DepartureSeenWithin, (route.ArrivalTime - route.DepartureTime).TotalSeconds * DepartureSeenShare);
        if (Get(e.TrainId) is { } convoy)
        {
            CoupleWagons(convoy);
            SendOff(convoy, route.DepartureTime.AddSeconds(seen), _locationAssignments?.Get(route.GetLocationId(Context.GameModel)));
        }
        LookAgain();
    }

    /// <summary>
    /// Gives a train the wagons for its trip: full ones if it delivers goods, otherwise empty ones. The player doesn't see the change,
    /// because the popup in which they send trains hides the world. The train may become longer, so this is only done if no other train is
    /// behind it.
    /// </summary>
    void CoupleWagons(ConvoyData convoy)
    {
        if (!Rests(convoy) || Platforms.AssignedCount(convoy.GetData<ConvoyAssignment>()!) > 1) return;
        var train = convoy.GetData<TrainData>()!;
        var goods = Trains.GetCargo(train.InstanceId);
        convoy.CargoId = goods.Id;
        convoy.Itinerary!.Add(new CoupleWagonsTask(
            TrainWagonSelector.SelectWagonAssets(train, goods, Context),
            Trains.RequireCollect(train.InstanceId) ? CargoState.Hidden : CargoState.Visible));
    }

    /// <summary>Checks the trains again: one that is idle now can make room for one that waits outside.</summary>
    void OnTaskDone(ConvoyEvents.OnTaskDone e) => LookAgain();

    /// <summary>
    /// When the player gets an engine that a train at a platform advertises, replaces that train by the player's new one. It looks as if
    /// the train stayed.
    /// </summary>
    void OnTrainAdded(TrainEvents.OnTrainAdded e)
    {
        LookAgain();
        if (Trains.GetById(e.TrainId) is not { } train
            || _instancesManager.Get(convoy => IsSpawnedPromoTrain(convoy, train.DefinitionId)) is not { } promo)
            return;
        var platform = promo.GetData<ConvoyAssignment>()!;
        Platforms.ReleaseAssignmentFor(promo.Id);
        _instancesManager.Despawn(promo.Id);
        Bring(train, platform, comingIn: false);
    }

    /// <summary>Whether a convoy waits at a platform to advertise this engine.</summary>
    static bool IsSpawnedPromoTrain(ConvoyData convoy, int trainDefinitionId) =>
        convoy.GetData<SpecialOfferData>()?.Metadata.SpecificTrainId == trainDefinitionId
        && convoy.Itinerary?.CurrentTask is WaitForInteractionTask;

    void OnTrainRemoved(TrainEvents.OnTrainRemoved e)
    {
        if (Get(e.TrainId) is { } convoy) SendOff(convoy, Context.ServerTime);
    }
}
