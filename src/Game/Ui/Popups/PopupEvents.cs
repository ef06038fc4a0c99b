namespace Hollowmere.Ui;

/// <summary>The events in the life of a popup. Listeners receive them in the next frame.</summary>
public static class PopupEvents
{
    public readonly record struct OnPopupOpening(string PopupId, ulong InstanceId) : IEvent;
    public readonly record struct OnPopupOpened(string PopupId, ulong InstanceId) : IEvent;
    public readonly record struct OnPopupClosing(string PopupId, ulong InstanceId) : IEvent;

    /// <summary>Raised when the popup is already back in its pool.</summary>
    public readonly record struct OnPopupClosed(string PopupId, ulong InstanceId) : IEvent;

    /// <summary>Raised after the specific event for the same change.</summary>
    public readonly record struct OnPopupStateChanged(string PopupId, ulong InstanceId, PopupState State) : IEvent;
}
