namespace Hollowmere.Ui;

/// <summary>Lessons wait for these.</summary>
public static class HudEvents
{
    /// <summary>A button came or went.</summary>
    public readonly record struct OnHudButtonStateChanged : IEvent;
    public readonly record struct OnHudPanelStateChanged(bool IsScrollable) : IEvent;
}
