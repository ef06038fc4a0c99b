namespace Hollowmere.Presentation;

/// <summary>Ends trips when their trains arrive. Cargo that the player need not collect is unloaded at once.</summary>
public sealed class ActiveTrainManagerBehaviour : ManagerBehaviourBase<ActiveTrainManager>
{
    const int Period = 4;
    const int BeforeOthers = -1;

    readonly List<TrainData> _arrived = [];

    /// <summary>The trains whose trip has yet to be ended.</summary>
    public HashSet<TrainData> TrainsOnTrip { get; } = [];

    public ITrainModel TrainModel => Context.GetModel<ITrainModel>();

    public void Add(int trainId)
    {
        if (TrainModel.GetById(trainId) is { } train) TrainsOnTrip.Add(train);
    }

    /// <summary>Ends the trips of all trains that have arrived.</summary>
    public void Purge()
    {
        foreach (var train in TrainsOnTrip)
            if (TrainModel.GetRoute(train.InstanceId).ArrivalTime <= Context.ServerTime) _arrived.Add(train);
        _arrived.ForEach(Finish);
        _arrived.Clear();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        TrainModel.GetTrains(_arrived, train => IsOnTrip(train.InstanceId));
        TrainsOnTrip.UnionWith(_arrived);
        _arrived.Clear();
        RegisterEvent<TrainEvents.OnTrainDispatched>(e => Add(e.TrainId), BeforeOthers);
    }

    protected override void EveryFrame()
    {
        if (Clock.Frame % Period == 0 && TrainsOnTrip.Count > 0) Purge();
    }

    /// <summary>Whether a train's trip has yet to be ended. This includes trains that arrived while the game was starting.</summary>
    bool IsOnTrip(int id) => TrainModel.GetRoute(id).RouteType is RouteCategory.Job or RouteCategory.Destination
        && !TrainModel.CanBeDispatched(id, Context.ServerTime) && !TrainModel.IsWaitingForUnload(id, Context.ServerTime);

    void Finish(TrainData train)
    {
        TrainsOnTrip.Remove(train);
        if (!TrainModel.RequireCollect(train.InstanceId))
            TrainModel.UnloadAndTrySendToDepot(train.InstanceId, TrainModel.GetCargo(train.InstanceId).Amount);
        TriggerEvent(new ActiveTrainManager.OnTrainTripFinishedEvent(train.InstanceId));
    }
}
