using System.Reflection;

namespace Hollowmere.Ui;

/// <summary>The one way to all popups of the game: they are opened by the type of their data and closed by their class.</summary>
public sealed partial class PopupManager
{
    public const string LogTag = "Popups";

    /// <summary>Seconds in which nobody can have seen yet that a popup has gone, and in which a slow hand still means it.</summary>
    const double Reaction = 0.5, SlowReaction = 1;

    PopupStack? _stack;
    double _endedAt = double.MinValue;

    public static PopupManager Instance => Host.Current.Get<PopupManager>();

    public PopupSystemContext Context { get; } = new();

    /// <summary>Each new game on this machine begins with it. Popups open once there is a place for them.</summary>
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

    /// <summary>With the data that its type has by itself.</summary>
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

    /// <summary>All that lies over it.</summary>
    public void CloseAbove(Popup popup) => Close(GetAll(fromTop: true).TakeWhile(one => one != popup).LastOrDefault());

    /// <summary>One has ended by itself a moment ago. What the player does now may still be meant for it.</summary>
    public bool HasJustEnded => Clock.Now - _endedAt < SlowReaction;

    /// <summary>Without the player's hand.</summary>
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

    /// <summary>Reads the template of a popup in one of the next frames, so that its first opening need not. None without such a popup.</summary>
    public AssetRequest<Popup>? ReadAhead(string popupId) => Context.ReadAhead(popupId);

    public bool IsEmpty() => Peek() == null;
    public bool IsEmptyOrClosing() =>
        _stack == null || _stack.All(static entry => entry.Popup is { State: PopupState.Closing or PopupState.Closed });

    /// <summary>Whether one that was closed is still seen.</summary>
    public bool IsClosing => _stack?.IsClosing == true;

    public bool IsVisible(string popupId, ulong instanceId = 0) =>
        Get(popupId, instanceId) is { State: PopupState.Opening or PopupState.Open };

    /// <summary>All that are open, seen or not.</summary>
    public IEnumerable<Popup> GetAll(bool fromTop = false)
    {
        var popups = (_stack ?? Enumerable.Empty<PopupStackEntry>()).Select(static entry => entry.Popup)
            .Where(static popup => popup.Alive());
        return fromTop ? popups : popups.Reverse();
    }

    /// <summary>
    /// Whether a popup is there to take the key, and be it to do nothing. One that has just ended by itself takes it too: it was meant.
    /// </summary>
    public bool HandleBackButton()
    {
        if (Clock.Now - _endedAt < Reaction) return true;
        if (Peek() is not { } popup || !popup.Alive()) return false;
        popup.HandleBackButton();
        return true;
    }
}
