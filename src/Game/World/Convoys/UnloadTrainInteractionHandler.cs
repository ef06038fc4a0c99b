namespace Hollowmere.World;

/// <summary>Lets the player unload a train that has come back.</summary>
sealed class UnloadTrainInteractionHandler : ConvoyInteractionHandler
{
    TrainData? _train;
    bool _hasMarker;

    ITrainModel Trains => Context.GetModel<ITrainModel>();

    public override void Start()
    {
        _train = Convoy.GetData<TrainData>();
        if (_train == null)
            Log.Error($"Can't create interaction elements for '{Convoy}'! No {nameof(TrainData)} found.", ConvoySystem.LogTag);
        if (_train == null || HasLeftAgain(_train) || Trains.GetCargo(_train.InstanceId).IsEmpty())
        {
            Finish();
            return;
        }
        RegisterEvent<TrainEvents.OnTrainUnloaded>(OnTrainUnloaded);
        Tick();
    }

    /// <summary>
    /// Shows the marker as soon as the train can be unloaded. It can be at the platform a moment before its arrival time.
    /// </summary>
    public override void Tick()
    {
        if (_hasMarker || _train == null || !Trains.IsWaitingForUnload(_train.InstanceId, Context.ServerTime)) return;
        _hasMarker = true;
        Convoy.ClickHandler!.SetOnClickOverride(Unload);
        var data = new WorldTrainData(_train, Trains.GetRoute(_train.InstanceId), Trains.GetCargo(_train.InstanceId));
        Context.Markers.Create<TrainUnloadMarker>(Convoy.MarkerParent!)?.Init(data, Unload);
    }

    bool HasLeftAgain(TrainData train) => Trains.GetRoute(train.InstanceId).DepartureTime > Convoy.Itinerary!.CurrentTask!.PlannedAt;

    void Unload()
    {
        if (Trains.IsWaitingForUnload(_train!.InstanceId, Context.ServerTime) && Context.TryUnload(_train.InstanceId, Convoy.MarkerParent!))
            Finish();
    }

    /// <summary>
    /// Ends the wait when the train is empty, even if the player has unloaded it elsewhere. If the warehouse had no room for all goods, the
    /// rest is still on the train.
    /// </summary>
    void OnTrainUnloaded(TrainEvents.OnTrainUnloaded e)
    {
        if (e.TrainId == _train!.InstanceId && Trains.GetCargo(e.TrainId).IsEmpty()) Finish();
    }
}
