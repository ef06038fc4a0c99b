using Newtonsoft.Json;

namespace Hollowmere.Services;

/// <summary>Schedules the machine's notifications, and reports which of them and of a server's messages the player opens.</summary>
public sealed class NotificationCenter : IDisposable
{
    const double NotificationReceivedFocusCheckSeconds = 20;
    const string CampaignKey = "pinpoint.campaign.";

    readonly ILocalNotifications? _local = PlatformServices.Current.Notifications;
    readonly IPushMessaging? _push = PlatformServices.Current.PushMessaging;
    NotificationCenterBehaviour? _behaviour;
    Action<NotificationInfo>? _onClicked;
    Action<bool>? _onForegroundStateChanged;
    Action<PinpointInteractionEvent>? _onPinpointInteraction;

    public bool IsInitialized => _behaviour != null;

    /// <summary>Whether this machine has any way to remind the player.</summary>
    public bool CanNotify => _local != null;

    /// <summary>Whether notifications that were scheduled since the program began are still to come.</summary>
    public bool AreWaiting => _local?.AreWaiting == true;

    /// <param name="onClicked">Called with the notification by which the player has opened the game.</param>
    /// <param name="onForegroundStateChanged">Called when the game gains or loses the focus.</param>
    public void Initialize(Action<NotificationInfo> onClicked, Action<bool> onForegroundStateChanged)
    {
        (_onClicked, _onForegroundStateChanged) = (onClicked, onForegroundStateChanged);
        _behaviour = new SceneObject(nameof(NotificationCenter)).Add<NotificationCenterBehaviour>();
        Scenes.Keep(_behaviour.Object);
        _behaviour.ForegroundChanged.Add(OnForegroundStateChanged);
        _push?.MessageReceived += OnMessageReceived;
        HandleClickedNotification();
    }

    /// <param name="callback">Called for each message of a campaign that arrives or is opened.</param>
    public void AddPinpointInteractionEventCallback(Action<PinpointInteractionEvent> callback) => _onPinpointInteraction = callback;

    public void ScheduleNotification(NotificationBuilder notification) => _local?.Schedule(notification);
    public void CancelAllNotifications() => _local?.CancelAll();
    public bool AreNotificationsEnabled() => _local?.AreEnabled == true;
    public void AskForNotificationsPermission() => _local?.AskForPermission();

    /// <summary>Returns the token by which a server can send notifications to this machine; null if there is no such service.</summary>
    public async Task<string?> RequestFcmToken() => _push == null ? null : await _push.GetToken();

    public void Dispose()
    {
        _push?.MessageReceived -= OnMessageReceived;
        if (_behaviour.Alive()) EngineObject.Destroy(_behaviour.Object);
    }

    void OnForegroundStateChanged(bool isInForeground)
    {
        if (isInForeground) HandleClickedNotification();
        _onForegroundStateChanged!(isInForeground);
    }

    void HandleClickedNotification()
    {
        if (_local?.TakeClicked() is { } clicked) _onClicked!(clicked);
    }

    void OnMessageReceived(PushMessage message)
    {
        var data = message.Data.Select(static one => $"Data: {one.Key}={one.Value}").DefaultIfEmpty("No data in message");
        Log.Debug($"OnFirebaseMessageReceived: {string.Join('\n', data)}", nameof(NotificationCenter));
        bool isWatched = message.HasNotification && _behaviour!.HaveFocusRecently(NotificationReceivedFocusCheckSeconds);
        string action = isWatched ? PinpointInteractionAction.ReceivedForeground : PinpointInteractionAction.ReceivedBackground;
        PinpointInteractionEvent?[] interactions = [CampaignOf(message.Data, action), JourneyOf(message.Data, action)];
        foreach (var received in interactions.OfType<PinpointInteractionEvent>())
        {
            _onPinpointInteraction?.Invoke(received);
            if (message.WasOpened)
                _onPinpointInteraction?.Invoke(received with { Action = PinpointInteractionAction.Opened, Type = PinpointInteractionType.Campaign });
        }
    }

    static PinpointInteractionEvent? CampaignOf(IReadOnlyDictionary<string, string> data, string action) =>
        data.TryGetValue(CampaignKey + "campaign_id", out string? id)
            ? new(action, id == "_DIRECT" ? PinpointInteractionType.Transactional : PinpointInteractionType.Campaign, id,
                data.GetValueOrDefault(CampaignKey + "campaign_activity_id"), data.GetValueOrDefault(CampaignKey + "treatment_id"))
            : null;

    static PinpointInteractionEvent? JourneyOf(IReadOnlyDictionary<string, string> data, string action)
    {
        try
        {
            return data.TryGetValue("pinpoint", out string? json) && JsonConvert.DeserializeObject<PinpointData>(json)?.Journey is { } journey
                ? new(action, PinpointInteractionType.Journey, journey.JourneyId, journey.JourneyActivityId, null)
                : null;
        }
        catch (JsonException problem)
        {
            Log.Warning($"Failed to parse pinpoint data {problem.Message}", nameof(NotificationCenter));
            return null;
        }
    }
}

/// <summary>Tracks whether the game has the focus.</summary>
public sealed class NotificationCenterBehaviour : Behaviour
{
    double _lastFocusChangeTime = Clock.Real;
    bool _hasFocus = Device.Focused;

    public Signal<bool> ForegroundChanged { get; } = new();

    /// <summary>Whether the game has had the focus for longer than this time, in seconds.</summary>
    public bool HaveFocusRecently(double timeFrame) => _hasFocus && Clock.Real - _lastFocusChangeTime > timeFrame;

    protected override void WhenFocus(bool gained)
    {
        if (gained == _hasFocus) return;
        (_hasFocus, _lastFocusChangeTime) = (gained, Clock.Real);
        ForegroundChanged.Raise(gained);
    }
}
