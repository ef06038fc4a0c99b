namespace Hollowmere.Ui;

/// <summary>What popups go through. Listeners hear of it in the next frame.</summary>
public static class PopupEvents
{
    public readonly record struct OnPopupOpening(string PopupId, ulong InstanceId) : IEvent;
    public readonly record struct OnPopupOpened(string PopupId, ulong InstanceId) : IEvent;
    public readonly record struct OnPopupClosing(string PopupId, ulong InstanceId) : IEvent;

    /// <summary>It is back in its pool by now.</summary>
    public readonly record struct OnPopupClosed(string PopupId, ulong InstanceId) : IEvent;

    /// <summary>Follows the event that tells of the same change.</summary>
    public readonly record struct OnPopupStateChanged(string PopupId, ulong InstanceId, PopupState State) : IEvent;
}
