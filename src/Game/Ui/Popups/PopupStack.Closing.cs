namespace Hollowmere.Ui;

/// <summary>The part that closes popups, and then shows those that were covered or are waiting.</summary>
public sealed partial class PopupStack
{
    /// <summary>Closes the topmost popup that matches, and all above it.</summary>
    public void Close(string popupId, ulong instanceId, bool instant)
    {
        if (FindTopmost(popupId, instanceId) is not { } last) return;
        while (_stack.Contains(last)) PopAt(_stack.Count - 1, instant);
        if (_stack.Count == 0) OpenFromQueue();
        TryNotifyStackEmptied();
    }

    /// <summary>Closes all popups below the topmost one that matches; that one stays open.</summary>
    public void CloseBelow(string popupId, ulong instanceId, bool instant)
    {
        if (FindTopmost(popupId, instanceId) is not { } entry) return;
        for (int i = _stack.IndexOf(entry) - 1; i >= 0; i--) PopAt(i, instant);
        TryNotifyStackEmptied();
    }

    /// <summary>Closes only the topmost popup that matches.</summary>
    public void CloseSpecific(string popupId, ulong instanceId, bool instant)
    {
        if (FindTopmost(popupId, instanceId) is not { } entry) return;
        PopAt(_stack.IndexOf(entry), instant);
        TryNotifyStackEmptied();
    }

    public void CloseAll(bool instant)
    {
        if (_stack.Count > 0) Close(_stack[0].Popup.PopupId, _stack[0].Popup.InstanceId, instant);
    }

    /// <summary>Removes all popups at once, also those that are waiting or closing.</summary>
    public void Clear()
    {
        while (Peek() is { } entry)
        {
            context.ProcessMetadata(entry.Parameters, MetadataExecution.BeforeClose);
            Drop(entry);
            context.ProcessMetadata(entry.Parameters, MetadataExecution.AfterClose);
        }
        foreach (var entry in _poppedPopups) context.ProcessMetadata(entry.Parameters, MetadataExecution.AfterClose);
        foreach (var entry in _poppedPopups.Concat(_queue)) Return(entry.Popup);
        _poppedPopups.Clear();
        _queue.Clear();
        TryNotifyStackEmptied();
    }

    PopupStackEntry? FindTopmost(string popupId, ulong instanceId) => _stack.FindLast(entry => entry.IsMatch(popupId, instanceId));

    void PopAt(int index, bool instant)
    {
        if (index < 0 || index >= _stack.Count) return;
        var entry = _stack[index];
        var like = ReplacesItsLike(index) ? _stack[index - 1].Popup : null;
        instant |= like != null;
        bool uncovers = entry.IsFullscreen() && _stack.FindLastIndex(static one => one.IsFullscreen()) == index;
        _poppedPopups.Add(entry);
        _stack.RemoveAt(index);
        context.ProcessMetadata(entry.Parameters, MetadataExecution.BeforeClose);
        if (!Close(entry.Popup, instant) && _poppedPopups.Remove(entry)) Return(entry.Popup);
        if (uncovers) Uncover(instant);
        if (like is { State: PopupState.Open }) like.FadeOut(entry.Popup);                 // the popup below may have closed itself at once
    }

    void Uncover(bool instant)
    {
        foreach (var entry in GetUntilFullscreen(0).ToArray())
        {
            if (entry.Popup.State != PopupState.Hidden) continue;
            context.ProcessMetadata(entry.Parameters, MetadataExecution.BeforeReopen);
            entry.Popup.Reopen(instant);
        }
    }

    /// <summary>Opens the first waiting popup that may open. Only one is opened each time the stack becomes empty.</summary>
    void OpenFromQueue()
    {
        uint least = GetMaxPriority();
        if (_queue.Find(entry => entry.Popup.Priority >= least) is not { } next) return;
        _queue.Remove(next);
        Push(next);
    }

    void TryNotifyStackEmptied()
    {
        if (_stack.Count > 0) return;
        foreach (var handler in context.MetadataHandlers.Values) handler.OnStackEmptied();
    }

    /// <summary>Removes a popup from the stack without processing its metadata.</summary>
    void Drop(PopupStackEntry entry)
    {
        _stack.Remove(entry);
        Close(entry.Popup, instant: true);
        Return(entry.Popup);
    }

    static bool Close(Popup popup, bool instant) => Guard(popup, () =>
    {
        popup.Close(instant);
        return true;
    });

    void Return(Popup popup)
    {
        if (!popup.Alive()) return;
        if (popup.Fader.Alive())
        {
            if (context.TryGetFader(popup.FaderCategory, out var fader)) context.Pool.Return(popup.Fader, fader);
            else EngineObject.Destroy(popup.Fader.Object);
        }
        popup.Fader = null;
        popup.OnPopupStateChanged -= OnPopupStateChanged;
        if (context.TryGetPopup(popup.PopupId, out var template)) context.Pool.Return(popup, template);
        else EngineObject.Destroy(popup.Object);
    }
}
