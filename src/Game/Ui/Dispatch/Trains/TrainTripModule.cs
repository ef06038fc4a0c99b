namespace Hollowmere.Ui;

/// <summary>While the train is out: when it is back, and a way to have it back at once.</summary>
public sealed class TrainTripModule : DispatchableTrainModule
{
    [Wire] SpeedUpButton _speedUpButton = null!;

    protected override void OnInit()
    {
        _speedUpButton.SetActive(IsTravelling);
        if (IsTravelling) _speedUpButton.InitTrip(Train);
    }

    protected override void OnReturnToPool() => _speedUpButton.Stop();
}
