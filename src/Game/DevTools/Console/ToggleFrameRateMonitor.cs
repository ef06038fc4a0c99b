namespace Hollowmere.DevTools;

/// <summary>Two actions for buttons: one shows the frame rate, the other changes how much else is shown with it.</summary>
public sealed class ToggleFrameRateMonitor : OrvelKestraBehavior<PresentationContext>
{
    FrameRateMonitor? Monitor => Context.GetManager<DebugManager>()!.ActiveBehaviour?.FrameRateMonitor;

    public void ToggleActive()
    {
        if (Monitor is { } monitor) monitor.Object.Active ^= true;
    }

    public void ToggleModes() => Monitor?.ToggleModes();
}
