namespace Hollowmere.Ui;

/// <summary>Shows when a train that is out will be back, and offers to bring it back at once.</summary>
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
