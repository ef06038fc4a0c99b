namespace Hollowmere.DevTools;

/// <summary>Begins with what shows trains: beside the station, or on the turntable.</summary>
public sealed class TrainTestSceneMaster : TestScene
{
    [Wire] bool _showsTurntable;

    protected override void Begin()
    {
        if (_showsTurntable) Context.GetManager<DebugPresenter>()!.GoToTrains();
        else Context.Popups.Open(new ConvoyTestParameters());
    }
}
