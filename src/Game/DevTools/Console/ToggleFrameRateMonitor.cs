namespace Hollowmere.DevTools;

/// <summary>
/// Two actions for buttons: one shows or hides the frame rate, the other switches between the frame rate alone and all numbers.
/// </summary>
public sealed class ToggleFrameRateMonitor : OrvelKestraBehavior<PresentationContext>
{
    FrameRateMonitor? Monitor => Context.GetManager<DebugManager>()!.ActiveBehaviour?.FrameRateMonitor;

    public void ToggleActive()
    {
        if (Monitor is { } monitor) monitor.Object.Active ^= true;
    }

    public void ToggleModes() => Monitor?.ToggleModes();
}
