namespace Hollowmere.DevTools;

/// <summary>Opens the popup that composes trains and runs them through the station.</summary>
public sealed class TrainTestSceneMaster : TestScene
{
    protected override void Begin() => Context.Popups.Open(new ConvoyTestParameters());
}

/// <summary>Opens the list of all engines and wagons, beside the turntable that shows them.</summary>
public sealed class TurntableTestSceneMaster : TestScene
{
    protected override void Begin() => Context.GetManager<DebugPresenter>()!.GoToTrains();
}
