using System.Reflection;

namespace Hollowmere.Ui;

/// <summary>
/// Opens and closes all popups of the game. Callers name a popup by the type of its data to open it, and by its class to close it.
/// </summary>
public sealed partial class PopupManager
{
    public const string LogTag = "Popups";

    /// <summary>
    /// When a popup closes by itself, the player may be about to close it with the back key. For the first of these times, in seconds, the
    /// key does nothing; until the second one, it at least doesn't ask whether to leave the game.
    /// </summary>
    const double Reaction = 0.5, SlowReaction = 1;

    PopupStack? _stack;
    double _endedAt = double.MinValue;

    public static PopupManager Instance => Host.Current.Get<PopupManager>();

    public PopupSystemContext Context { get; } = new();

    /// <summary>Resets the manager for a new game. Popups can be opened after <see cref="Init"/>.</summary>
    public void Inject(EventAggregator events, GameObjectPool pool, IReadOnlyCollection<Assembly> modules)
    {
        _stack = null;
        (Context.Events, Context.Pool) = (events, pool);
        Context.LoadHandlers(modules);
        Context.LoadTypeMappings(modules);
    }

    public void Init(PopupsParent parent)
    {
        Context.Parent = parent;
        Context.LoadFaders();
        _stack = new PopupStack(Context);
    }

    public void Register(IPopupBlocker blocker) => Context.Register(blocker);
    public void Unregister(IPopupBlocker blocker) => Context.Unregister(blocker);

    public void Open(PopupParameters? parameters)
    {
        if (parameters == null) return;
        const PopupOptions both = PopupOptions.ForceFullscreen | PopupOptions.ForceWindowed;
        if ((parameters.Options & both) == both)
            throw new InvalidOperationException(
                $"Error when opening {parameters.PopupId}! Popup can't be forced both fullscreen and windowed!");
        _stack?.Open(parameters);
    }

    public void Open(string popupId, string serializedData, PopupOptions options = PopupOptions.None) =>
        Open(PopupParameters.Create(popupId, serializedData, options));

    /// <summary>Opens a popup with the default data of its type.</summary>
    public void Open(string popupId, IEnumerable<IPopupMetadata>? metadata = null, PopupOptions options = PopupOptions.None)
    {
        if (!Context.PopupIdToData.TryGetValue(popupId, out var type)) return;
        if (type.IsValueType || type.GetConstructor([]) != null)
            Open(new PopupParameters(popupId, Activator.CreateInstance(type), options).AddMetadata(metadata));
        else
            Log.Error($"Popup '{popupId}' is missing parameterless constructor! Can't open popup using type..", LogTag);
    }

    public void OpenByType(Type popupType, IEnumerable<IPopupMetadata>? metadata = null, PopupOptions options = PopupOptions.None)
    {
        if (Context.PopupToPopupId.TryGetValue(popupType, out string? id)) Open(id, metadata, options);
    }

    public void Close(string popupId, ulong instanceId = 0, bool instant = false) => _stack?.Close(popupId, instanceId, instant);
    public void CloseBelow(string popupId, ulong instanceId = 0, bool instant = true) => _stack?.CloseBelow(popupId, instanceId, instant);
    public void CloseSpecific(string popupId, ulong instanceId = 0, bool instant = false) =>
        _stack?.CloseSpecific(popupId, instanceId, instant);

    public void Close(Popup? popup, bool instant = false)
    {
        if (popup.Alive()) Close(popup.PopupId, popup.InstanceId, instant);
    }

    public void CloseTop() => Close(Peek());

    /// <summary>Closes all popups above this one.</summary>
    public void CloseAbove(Popup popup) => Close(GetAll(fromTop: true).TakeWhile(one => one != popup).LastOrDefault());

    /// <summary>Whether a popup has closed by itself a moment ago, so that what the player does now may still be meant for it.</summary>
    public bool HasJustEnded => Clock.Now - _endedAt < SlowReaction;

    /// <summary>Closes the topmost popup when it ends by itself, not because of the player.</summary>
    public void EndTop()
    {
        CloseTop();
        _endedAt = Clock.Now;
    }

    public void CloseAll(bool instant) => _stack?.CloseAll(instant);
    public void Clear() => _stack?.Clear();

    public Popup? Get(string popupId, ulong instanceId = 0) => _stack?.Get(popupId, instanceId);
    public Popup? Peek() => _stack?.Peek()?.Popup;
    /// <summary>Whether the game has a popup of this id, open or not.</summary>
    public bool Has(string popupId) => Context.PopupIdToData.ContainsKey(popupId);

    /// <summary>
    /// Loads the template of a popup in one of the next frames, so that its first opening doesn't have to. Null if there is no such popup.
    /// </summary>
    public AssetRequest<Popup>? Preload(string popupId) => Context.Preload(popupId);

    public bool IsEmpty() => Peek() == null;
    public bool IsEmptyOrClosing() =>
        _stack == null || _stack.All(static entry => entry.Popup is { State: PopupState.Closing or PopupState.Closed });

    /// <summary>Whether a closed popup is still visible.</summary>
    public bool IsClosing => _stack?.IsClosing == true;

    public bool IsVisible(string popupId, ulong instanceId = 0) =>
        Get(popupId, instanceId) is { State: PopupState.Opening or PopupState.Open };

    /// <summary>Returns all open popups, visible or not.</summary>
    public IEnumerable<Popup> GetAll(bool fromTop = false)
    {
        var popups = (_stack ?? Enumerable.Empty<PopupStackEntry>()).Select(static entry => entry.Popup)
            .Where(static popup => popup.Alive());
        return fromTop ? popups : popups.Reverse();
    }

    /// <summary>
    /// Passes the back key to the topmost popup. Returns whether there is one, even if it ignores the key. A popup that has just closed by
    /// itself counts too, since the key was meant for it.
    /// </summary>
    public bool HandleBackButton()
    {
        if (Clock.Now - _endedAt < Reaction) return true;
        if (Peek() is not { } popup || !popup.Alive()) return false;
        popup.HandleBackButton();
        return true;
    }
}
