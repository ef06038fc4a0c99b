using System.Collections;

namespace Hollowmere.Ui;

/// <summary>
/// Decides which popups are visible. A popup of a lower priority waits until all others have closed; a full-screen popup hides those below
/// it. The state changes of popups are passed on as events.
/// </summary>
public sealed partial class PopupStack(PopupSystemContext context) : IEnumerable<PopupStackEntry>
{
    /// <summary>The open popups; the last one is on top.</summary>
    readonly List<PopupStackEntry> _stack = [];

    /// <summary>The popups that wait for their turn, the oldest first.</summary>
    readonly List<PopupStackEntry> _queue = [];

    /// <summary>The popups that have left the stack and are still closing.</summary>
    readonly List<PopupStackEntry> _poppedPopups = [];

    public bool IsClosing => _poppedPopups.Count > 0;

    /// <summary>Returns the open popups from the top down.</summary>
    public IEnumerator<PopupStackEntry> GetEnumerator() => Enumerable.Reverse(_stack).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public PopupStackEntry? Peek() => _stack.Count > 0 ? _stack[^1] : null;

    /// <summary>Returns the lowest popup that matches.</summary>
    public Popup? Get(string popupId, ulong instanceId) => _stack.Find(entry => entry.IsMatch(popupId, instanceId))?.Popup;

    public uint GetMaxPriority()
    {
        uint most = context.GetMaxBlockerPriority();
        foreach (var entry in _stack) most = Math.Max(most, entry.Popup.Priority);
        return most;
    }

    /// <summary>Returns the popups from the top down to the first full-screen one, including it.</summary>
    public IEnumerable<PopupStackEntry> GetUntilFullscreen(int skipCount)
    {
        for (int i = _stack.Count - 1 - skipCount; i >= 0; i--)
        {
            var entry = _stack[i];
            yield return entry;
            if (entry.IsFullscreen()) break;
        }
    }

    public PopupStackEntry? Open(PopupParameters parameters)
    {
        if (!context.TryGetPopup(parameters.PopupId, out var template))
        {
            Log.Error($"Prefab for popup '{parameters.PopupId}' not found!", PopupManager.LogTag);
            return null;
        }
        if (_stack.Count >= context.Settings.StackCapacity) Drop(_stack[0]);
        var entry = new PopupStackEntry(CreatePopup(template), parameters);
        if (entry.Popup.Priority >= GetMaxPriority())
        {
            Push(entry);
            return entry;
        }
        if (entry.Popup.Fader.Alive()) entry.Popup.Fader.Object.Active = false;
        entry.Popup.Object.Active = false;
        _queue.Add(entry);
        return entry;
    }

    /// <summary>Passes new data to an open popup; if the instance id is 0, to the lowest of that kind.</summary>
    public void Update<TData>(string popupId, ulong instanceId, TData data)
    {
        if (_stack.Find(one => one.IsMatch(popupId, instanceId)) is not { } entry) return;
        entry.Parameters.Data = data;
        entry.Popup.UpdateParameters(entry.Parameters);
    }

    Popup CreatePopup(Popup template)
    {
        ulong id = context.GetNextInstanceId();
        var fader = CreateFader(template, id);                           // created before the popup, so that the fader lies below it
        var popup = Place(template, $"{template.Name}_{id}");
        (popup.InstanceId, popup.Fader) = (id, fader);
        popup.OnPopupStateChanged += OnPopupStateChanged;
        return popup;
    }

    PopupBackgroundFader? CreateFader(Popup template, ulong id)
    {
        string category = template.FaderCategory;
        if (category == "") return null;
        if (context.TryGetFader(category, out var fader)) return Place(fader, $"{fader.Name}_{template.Name}_{id}");
        Log.Error($"Fader prefab for category '{category}' not found!", PopupManager.LogTag);
        return null;
    }

    T Place<T>(T template, string name) where T : Behaviour
    {
        var copy = context.Pool.Retrieve(template, context.Parent.Transform)!;
        copy.Object.Name = name;
        PopupUtils.FixInstantiationLayout(copy, template);
        return copy;
    }

    void Push(PopupStackEntry entry)
    {
        var (popup, parameters) = (entry.Popup, entry.Parameters);
        _stack.Add(entry);
        bool replaces = ReplacesItsLike(_stack.Count - 1);
        context.ProcessMetadata(parameters, MetadataExecution.BeforeOpen);
        if (!Guard(popup, () => popup.Open(parameters, replaces)))
        {
            Log.Error(
                $"Popup '{popup.GetType().Name}' failed to open. Disposing.. \n\n Data: {parameters.SerializedData}", PopupManager.LogTag);
            Drop(entry);
        }
        else if (popup.State is not (PopupState.Closing or PopupState.Closed))
        {
            if (replaces) popup.FadeOut(_stack[^2].Popup);
            HideCovered(entry, instantly: true, fade: !replaces);
        }
    }

    /// <summary>
    /// Whether a popup replaces one of the same kind below it: the player then sees one popup whose content changes, not one that closes
    /// and another that opens.
    /// </summary>
    bool ReplacesItsLike(int index) => index > 0 && _stack[index].Popup.PopupId == _stack[index - 1].Popup.PopupId
        && _stack[index].IsFullscreen() && _stack[index].Parameters.Options.HasFlag(PopupOptions.HideCoveredInstantly);

    /// <summary>
    /// Runs a popup's own code. Returns false if that fails, so that a faulty popup can be removed and doesn't get in the player's way.
    /// </summary>
    static bool Guard(Popup popup, Func<bool> step)
    {
        try
        {
            return step();
        }
        catch (Exception problem)
        {
            Log.Logger.Write(problem, $"[{PopupManager.LogTag}] {popup.GetType().Name}");
            return false;
        }
    }

    /// <summary>
    /// Hides the popups below a full-screen one: when that begins to open or when it is open, depending on its options. Another popup may
    /// lie above it by then.
    /// </summary>
    void HideCovered(PopupStackEntry entry, bool instantly, bool fade)
    {
        if (!entry.IsFullscreen() || entry.Parameters.Options.HasFlag(PopupOptions.HideCoveredInstantly) != instantly) return;
        for (int i = _stack.IndexOf(entry) - 1; i >= 0; i--)
        {
            if (_stack[i].Popup.State == PopupState.Hidden) continue;
            context.ProcessMetadata(_stack[i].Parameters, MetadataExecution.BeforeHide);
            _stack[i].Popup.Hide(fade);
        }
    }
}
