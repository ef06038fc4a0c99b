/*
 * Turns the state changes of popups into metadata processing, upkeep of the lists and events.
 * CreatePopup subscribes OnPopupStateChanged and Return unsubscribes it. Entries of open or hidden
 * popups are sought in _stack, those of closed ones in _poppedPopups, because PopAt moves an entry
 * there before it closes the popup.
 */
namespace Hollowmere.Ui;

/// <summary>The part that handles the state changes of popups.</summary>
public sealed partial class PopupStack
{
    void OnPopupStateChanged(Popup popup)
    {
        // Read before the switch, since the Closed case hands the popup back to the pool before
        // the last events are sent.
        var (id, instance) = (popup.PopupId, popup.InstanceId);
        var state = popup.State;
        switch (state)
        {
            case PopupState.Opening:
                context.Events.TriggerAsync(new PopupEvents.OnPopupOpening(id, instance));
                break;
            case PopupState.Open:
                OnPopupOpened(popup);
                context.Events.TriggerAsync(new PopupEvents.OnPopupOpened(id, instance));
                break;
            case PopupState.Hidden:
                if (EntryOf(_stack, popup) is { } hidden) context.ProcessMetadata(hidden.Parameters, MetadataExecution.AfterHide);
                break;
            case PopupState.Closing:
                context.Events.TriggerAsync(new PopupEvents.OnPopupClosing(id, instance));
                break;
            case PopupState.Closed:
                OnPopupClosed(popup);
                context.Events.TriggerAsync(new PopupEvents.OnPopupClosed(id, instance));
                break;
        }
        context.Events.TriggerAsync(new PopupEvents.OnPopupStateChanged(id, instance, state));
    }

    void OnPopupOpened(Popup popup)
    {
        if (EntryOf(_stack, popup) is not { } entry) return;
        // The flag is still false at the first opening, which gives AfterOpen; each later one
        // gives AfterReopen.
        context.ProcessMetadata(entry.Parameters, entry.IsOpenedFirstTime ? MetadataExecution.AfterReopen : MetadataExecution.AfterOpen);
        entry.IsOpenedFirstTime = true;
        HideCovered(entry, instantly: false, fade: true);
    }

    void OnPopupClosed(Popup popup)
    {
        // Drop never adds its entry to _poppedPopups, so nothing is found here and Drop itself
        // returns the popup.
        if (EntryOf(_poppedPopups, popup) is not { } entry) return;
        context.ProcessMetadata(entry.Parameters, MetadataExecution.AfterClose);
        _poppedPopups.Remove(entry);
        Return(popup);
    }

    static PopupStackEntry? EntryOf(List<PopupStackEntry> list, Popup popup) => list.Find(entry => entry.Popup == popup);
}
