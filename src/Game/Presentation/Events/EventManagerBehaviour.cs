namespace Hollowmere.Presentation;

/// <summary>Initializes, activates and deactivates each event when its time has come, since the model has no timers.</summary>
public sealed class EventManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<EventData> _events = [];
    readonly HashSet<EventData> _deactivated = [];
    EventData? _expiringEvent;

    protected override void EveryFrame()
    {
        if (!UpdateState.LowPriorityPrimeUpdate) return;
        _events.Clear();
        Context.GetModel<IEventModel>().GetEvents(_events);
        foreach (var data in _events) MoveOn(data, Context.ServerTime);
    }

    void MoveOn(EventData data, DateTime now)
    {
        if (data.Activity.HasExpired(now) && _deactivated.Add(data)) Deactivate(data);
        if (_expiringEvent == null && IsEndUntold(data)) Announce(data);
        if (CanBeInitialized(data, now)) Context.ProcessCommand(new InitializeEventInput(data.Id));
        if (CanBeActivated(data, now)) Context.ProcessCommand(new ActivateEventCommandInput(data.Id));
    }

    /// <summary>Deactivates an expired event. A player who is still in its region is taken to the station.</summary>
    void Deactivate(EventData data)
    {
        Context.ProcessCommand(new DeactivateEventCommandInput(data.Id));
        if (Context.ScreenNavigator.IsRegionActive(data.Definition.RegionId)) Context.ScreenNavigator.NavigateToStation();
    }

    static bool CanBeInitialized(EventData data, DateTime now) =>
        !data.IsInitialized && data.Activity.HasActivated(now) && !data.Activity.HasEnded(now);

    /// <summary>Global events are excluded: these contests between teams begin when the player chooses a team.</summary>
    static bool CanBeActivated(EventData data, DateTime now) =>
        data is { IsGlobal: false, IsInitialized: true, IsActivated: false } && data.Activity.IsPlayable(now);

    bool IsEndUntold(EventData data) => data.Activity.IsExpiring(Context.ServerTime)
        && !Context.Event.WasEventSeen(data.UniqueId, StorageKeys.HasSeenEventEnd) && data.HasTakenPart(Context);

    /// <summary>Queues the popup about the event's end, so that it waits until popups and lessons are over.</summary>
    void Announce(EventData data)
    {
        _expiringEvent = data;
        Context.EnqueueAction(ShowEventEndedPopup);
    }

    void ShowEventEndedPopup()
    {
        if (_expiringEvent is { } data && IsEndUntold(data)) Context.Popups.Open(new EventEndParameters(data));
        _expiringEvent = null;
    }
}
