namespace Hollowmere.DevTools;

/// <summary>Opens the tools that show trains, either beside the station or at the turntable.</summary>
public sealed class TrainTestSceneMaster : TestScene
{
    [Wire] bool _showsTurntable;

    protected override void Begin()
    {
        if (_showsTurntable) Context.GetManager<DebugPresenter>()!.GoToTrains();
        else Context.Popups.Open(new ConvoyTestParameters());
    }
}
