namespace Hollowmere.Presentation;

/// <summary>Ends trips when their trains arrive. Cargo that the player need not collect is unloaded at once.</summary>
public sealed class ActiveTrainManagerBehaviour : ManagerBehaviourBase<ActiveTrainManager>
{
    const int Period = 4;
    const int BeforeOthers = -1;

    readonly List<TrainData> _trainsOnTrip = [], _arrived = [];

    protected override void WhenCreated()
    {
        base.WhenCreated();
        var trains = Context.GetModel<ITrainModel>();
        trains.GetTrains(_trainsOnTrip, train => IsOnTrip(trains, train.InstanceId));
        RegisterEvent<TrainEvents.OnTrainDispatched>(Add, BeforeOthers);
    }

    /// <summary>Whether a train's trip has yet to be ended. This includes trains that arrived while the game was starting.</summary>
    bool IsOnTrip(ITrainModel trains, int id) =>
        trains.GetRoute(id).RouteType is RouteCategory.Job or RouteCategory.Destination
        && !trains.CanBeDispatched(id, Context.ServerTime) && !trains.IsWaitingForUnload(id, Context.ServerTime);

    protected override void EveryFrame()
    {
        if (Clock.Frame % Period != 0 || _trainsOnTrip.Count == 0) return;
        var (trains, now) = (Context.GetModel<ITrainModel>(), Context.ServerTime);
        foreach (var train in _trainsOnTrip)
            if (trains.GetRoute(train.InstanceId).ArrivalTime <= now) _arrived.Add(train);
        foreach (var train in _arrived) Finish(trains, train);
        _arrived.Clear();
    }

    void Add(TrainEvents.OnTrainDispatched e)
    {
        if (Context.GetModel<ITrainModel>().GetById(e.TrainId) is { } train && !_trainsOnTrip.Contains(train)) _trainsOnTrip.Add(train);
    }

    void Finish(ITrainModel trains, TrainData train)
    {
        _trainsOnTrip.Remove(train);
        if (!trains.RequireCollect(train.InstanceId))
            trains.UnloadAndTrySendToDepot(train.InstanceId, trains.GetCargo(train.InstanceId).Amount);
        TriggerEvent(new ActiveTrainManager.OnTrainTripFinishedEvent(train.InstanceId));
    }
}
