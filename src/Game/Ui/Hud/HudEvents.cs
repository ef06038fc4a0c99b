namespace Hollowmere.Ui;

/// <summary>Events of the HUD for which the steps of a lesson can wait.</summary>
public static class HudEvents
{
    /// <summary>A button was shown or hidden.</summary>
    public readonly record struct OnHudButtonStateChanged : IEvent;
    public readonly record struct OnHudPanelStateChanged(bool IsScrollable) : IEvent;
}
