namespace Hollowmere.Ui;

/// <summary>While the train is out: when it is back, and a way to have it back at once.</summary>
public sealed class TrainTripModule : DispatchableTrainModule
{
    [Wire] SpeedUpButton _speedUpButton = null!;

    protected override void OnInit()
    {
        var (id, route) = (Train.InstanceId, TrainModel.GetRoute(Train.InstanceId));
        bool isTravelling = !route.HasArrived(Context.ServerTime);
        _speedUpButton.SetActive(isTravelling);
        if (!isTravelling) return;
        _speedUpButton.Init(route.DepartureTime, route.ArrivalTime, () =>
        {
            if (!route.HasArrived(Context.ServerTime)) Context.ProcessCommand(new SpeedUpTrainInput(id));
        }, OnSpeedUpDisabledClicked);
        _speedUpButton.SetEnabled(Context.HasFeature(Feature.SpeedUpTrain));
    }

    protected override void OnReturnToPool() => _speedUpButton.Stop();

    void OnSpeedUpDisabledClicked() => Train.TryShowTrainRide(Context, () => Context.Popups.CloseAll(instant: false));
}
