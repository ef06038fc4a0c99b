namespace Hollowmere.Presentation;

/// <summary>
/// Prepares events for the rest of the presentation, announces them, and remembers what of them the player has been shown.
/// </summary>
public sealed class EventPresenter : ManagerBase
{
    public const string HasSeenFortuneEnd = "has_seen_fortune_end_";

    /// <summary>
    /// The delay of the announcement at the start, in seconds. By then unclaimed gifts are in the queue, and are shown first.
    /// </summary>
    const float AnnouncementDelay = 0.05f;

    static readonly string[] SeenKeys =
    [
        StorageKeys.HasSeenEventBoostActivated, StorageKeys.HasSeenEventStarted, StorageKeys.HasSeenEventEnd,
        StorageKeys.HasSeenEventIntroduction, StorageKeys.HasSeenEventPass, StorageKeys.HasSeenEventInEventHub, HasSeenFortuneEnd,
    ];

    readonly Dictionary<string, List<string>> _seenEvents = [];
    readonly List<int> _factories = [];

    /// <summary>
    /// The factories of all events in the order of their initialization. The index determines a factory's parcel at the station.
    /// </summary>
    public IReadOnlyList<int> Factories => _factories;

    /// <summary>The event whose popup is open; 0 for none.</summary>
    public int ShownEventId { get; private set; }

    int UnlockLevel => Context.Definitions.GetSetting("events", GameSettingKey.PopupLevelUnlock);

    public override void Init()
    {
        var events = new List<EventData>();
        Context.GetModel<IEventModel>().GetEvents(events);
        foreach (string key in SeenKeys)
            Store(key, Context.Storage.Load<List<string>>(key, []).Intersect(events.Select(data => data.UniqueId)));
        RegisterEvent<EventEvents.OnEventInitialized>(e => InitEvent(e.EventId));
        RegisterEvent<EventEvents.OnEventActivated>(e => InitEvent(e.EventId));
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLeveledUp);
    }

    public override void PostInit()
    {
        var events = new List<EventData>();
        Context.GetModel<IEventModel>().GetEvents(events, data => !data.Activity.HasExpired(Context.ServerTime));
        foreach (var data in events) InitEvent(data.Id);
        if (Context.GetModel<IPlayerModel>().Level >= UnlockLevel) ScheduleOnce(() => TryShowEventStarted(events), AnnouncementDelay);
    }

    public bool WasEventSeen(string uniqueId, string storageKey) => _seenEvents.GetValueOrDefault(storageKey)?.Contains(uniqueId) == true;

    public void SaveSeenEvent(string uniqueId, string storageKey)
    {
        if (!WasEventSeen(uniqueId, storageKey)) SaveSeenEvents([uniqueId], storageKey);
    }

    public void SaveSeenEvents(IEnumerable<string> uniqueIds, string storageKey) =>
        Store(storageKey, (_seenEvents.GetValueOrDefault(storageKey) ?? []).Union(uniqueIds));

    /// <summary>Forgets which events were seen, until the next start: the stored lists are kept.</summary>
    public void ClearAllSeenEvents() => _seenEvents.Clear();

    public void ShowEvent(int eventId) => ShownEventId = eventId;

    public void HideEvent() => ShownEventId = 0;

    void Store(string key, IEnumerable<string> uniqueIds) => Context.Storage.Save(key, _seenEvents[key] = [.. uniqueIds]);

    void InitEvent(int eventId)
    {
        if (Context.GetModel<IEventModel>().Get(eventId) is not { } data) return;
        _factories.AddRange([.. data.Definition.FactoryIds.Except(_factories)]);
        foreach (var track in data.Tracks()) Context.Milestones.RegisterMilestonePass(track);
        Context.ContractLists.Add(data.Definition.ContractListId, TrackingOptions.Notifications);
    }

    /// <summary>
    /// Announces an event that the player has not seen yet. One that started after the game did is announced at the next start.
    /// </summary>
    void TryShowEventStarted(List<EventData> events)
    {
        var unseen = events.FindAll(data =>
            data.Activity.StartsAt < Context.GameStarted && !WasEventSeen(data.UniqueId, StorageKeys.HasSeenEventStarted));
        var shown = unseen.OrderBy(data => data.Definition.RailBuilderId)
            .FirstOrDefault(data => data.IsWorthAnnouncing(Context.ServerTime) && !EventPopups.IsFortune(data));
        if (shown != null) Context.EnqueueAction(() => Announce(shown, unseen));
    }

    /// <summary>
    /// Opens the announcement. It may have waited in the queue for so long that the event is no longer worth it, or that the player has
    /// opened the event.
    /// </summary>
    void Announce(EventData started, List<EventData> unseen)
    {
        if (started.IsWorthAnnouncing(Context.ServerTime) && !WasEventSeen(started.UniqueId, StorageKeys.HasSeenEventStarted))
            Context.Popups.Open(new EventStartedParameters(started.Id, unseen));
    }

    void OnPlayerLeveledUp(PlayerEvents.OnPlayerLeveledUp e)
    {
        if (e.Level == UnlockLevel && !Context.Storage.Load(StorageKeys.HasSeenEventsUnlocked, false))
            Context.EnqueueAction(() => Context.Popups.Open(new EventsUnlockedParameters()));
    }
}

public sealed partial class PresentationContext
{
    public EventPresenter Event => GetManager<EventPresenter>()!;

    /// <summary>When the game was started, in server time.</summary>
    public DateTime GameStarted => Main.Backend.GameStarted;
}
