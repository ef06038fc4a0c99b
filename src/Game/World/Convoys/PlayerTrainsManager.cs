using Hollowmere.Models.Trains;
using Hollowmere.Presentation;

namespace Hollowmere.World;

/// <summary>
/// The player's trains at his station: they stand at the platforms, drive off when he sends them, and come back a little
/// before the clock says so, to be unloaded. What happens while he is elsewhere has happened when he returns.
/// </summary>
public sealed class PlayerTrainsManager : OrvelKestraBehavior<PresentationContext>
{
    const double EnRouteSpawnThreshold = 10;

    [Wire] ConvoyInstancesManager _instancesManager = null!;
    [Wire] List<ConvoyAssignment> _platforms = [];
    [Wire] ConvoyAssignment _wayOut = null!;

    DateTime _nextArrival;

    ITrainModel Trains => Context.GetModel<ITrainModel>();
    StationAssignmentManager Platforms => Context.GetManager<StationAssignmentManager>()!;

    /// <summary>None while the train is not at the station.</summary>
    public ConvoyData? Get(int trainId) => _instancesManager.Get(convoy => convoy.GetData<TrainData>()?.InstanceId == trainId);

    protected override void WhenCreated()
    {
        RegisterEvent<TrainEvents.OnTrainDispatched>(OnTrainDispatched);
        RegisterEvent<TrainEvents.OnTrainAdded>(OnTrainAdded);
        RegisterEvent<TrainEvents.OnTrainRemoved>(OnTrainRemoved);
    }

    protected override void WhenEnabled() => BringTrains(comingIn: false);

    protected override void EveryFrame()
    {
        if (UpdateState.MediumPriorityPrimeUpdate && Context.ServerTime >= _nextArrival) BringTrains(comingIn: true);
    }

    protected override void WhenDestroyed()
    {
        UnregisterEvent<TrainEvents.OnTrainDispatched>(OnTrainDispatched);
        UnregisterEvent<TrainEvents.OnTrainAdded>(OnTrainAdded);
        UnregisterEvent<TrainEvents.OnTrainRemoved>(OnTrainRemoved);
    }

    /// <summary>First those with a load, then, as long as there are platforms, those that rest.</summary>
    void BringTrains(bool comingIn)
    {
        var now = Context.ServerTime;
        var horizon = now.AddSeconds(EnRouteSpawnThreshold);
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetTrains(trains, train => Get(train.InstanceId) == null && Trains.GetRoute(train.InstanceId).HasArrived(horizon));
        foreach (var train in trains.OrderBy(train => Trains.GetCargo(train.InstanceId).IsEmpty()))
            Bring(train, comingIn || !Trains.GetRoute(train.InstanceId).HasArrived(now));
        trains.Clear();
        Trains.GetEnRoute(trains, contentCategory: 0);
        trains.RemoveAll(train => Trains.GetRoute(train.InstanceId).HasArrived(horizon));
        _nextArrival = trains.Count == 0 ? DateTime.MaxValue : trains.Min(train => Trains.GetRoute(train.InstanceId).ArrivalTime).AddSeconds(-EnRouteSpawnThreshold);
    }

    void Bring(TrainData train, bool comingIn)
    {
        var cargo = Trains.GetCargo(train.InstanceId);
        if (FindPlatform(mayClear: !cargo.IsEmpty()) is not { } platform) return;
        var wagons = TrainWagonSelector.SelectWagonAssets(train, cargo, Context);
        if (_instancesManager.Spawn(train.Definition.ConvoyOf(wagons, Transform), platform) is not { } convoy) return;
        convoy.WithData(train).WithMaxSpeed(AIVehicleManager.RandomMaxSpeed());
        Platforms.Assign(convoy.Id, platform);
        if (!comingIn) convoy.Itinerary!.Tasks.OfType<VisitPointTask>().First().InstantMove = true;
        if (cargo.IsEmpty()) return;
        convoy.Cargo = CargoState.Visible;
        convoy.Itinerary!.Add(new WaitForInteractionTask(ConvoyInteraction.Unload));
        convoy.Itinerary.Add(new LoadCargoTaskSettings().Create());
    }

    /// <summary>Who rests makes room for who brings something.</summary>
    ConvoyAssignment? FindPlatform(bool mayClear)
    {
        if (Platforms.GetLowestAssignedFrom(_platforms, requireEmpty: true) is { } free) return free;
        if (!mayClear || _instancesManager.Get(static convoy => convoy is { Itinerary.CurrentTask: null } && convoy.GetData<TrainData>() != null) is not { } resting) return null;
        SendOff(resting);
        return Platforms.GetLowestAssignedFrom(_platforms, requireEmpty: true);
    }

    void SendOff(ConvoyData convoy)
    {
        Platforms.ReleaseAssignmentFor(convoy.Id);
        if (ActiveAndEnabled) _wayOut.CreateTasksFor(convoy);
        else _instancesManager.Despawn(convoy.Id);
    }

    void OnTrainDispatched(TrainEvents.OnTrainDispatched e)
    {
        if (Get(e.TrainId) is { } convoy)
        {
            convoy.RemoveData<TrainData>();                              // another one will come back
            SendOff(convoy);
        }
        if (ActiveAndEnabled) BringTrains(comingIn: true);
    }

    void OnTrainAdded(TrainEvents.OnTrainAdded e)
    {
        if (ActiveAndEnabled) BringTrains(comingIn: true);
    }

    void OnTrainRemoved(TrainEvents.OnTrainRemoved e)
    {
        if (Get(e.TrainId) is { } convoy) SendOff(convoy);
    }
}
