namespace Hollowmere.Services;

/// <summary>Schedules notifications when the player leaves the game, and cancels them when the player returns.</summary>
public sealed class NotificationsService(IGameModelContext gameModel, IDwhEventTracking eventTracking, BackendFacade backend) : IDisposable
{
    readonly ILocalNotifications? _local = PlatformServices.Current.Notifications;
    readonly IPushMessaging? _push = PlatformServices.Current.PushMessaging;
    NotificationCenter? _center;
    bool _alreadyScheduled;

    /// <summary>0 none, 1 a few, 2 all.</summary>
    public int Category { get; set; }

    /// <summary>Whether this machine has any way to remind the player.</summary>
    public bool CanNotify => _local != null;
    public bool AreNotificationsEnabled => _local?.AreEnabled == true;

    public void Initialize()
    {
        if (_center != null) return;
        _center = NotificationCenter.Create();
        _center.ForegroundChanged.Add(OnAppForegroundStateChanged);
        _push?.MessageReceived += OnMessageReceived;
        if (_push != null) StoreToken(_push).Forget();
        if (Device.Focused) OnAppForegroundStateChanged(true);
        else if (_local?.AreWaiting == false) Schedule();                // the player left while the game was loading, not before a restart
    }

    public void AskForNotificationsPermission() => _local?.AskForPermission();

    /// <summary>Schedules the notifications, unless they are scheduled already.</summary>
    public void Schedule()
    {
        if (_alreadyScheduled || _center == null || _local is not { AreEnabled: true }) return;
        var now = Clock.Utc.ToLocalTime();
        var candidates = new NotificationRules(gameModel, now).Propose();
        foreach (var notification in new NotificationPlan(gameModel.Definitions, Category, now).Choose(candidates))
        {
            Log.Debug($"Scheduling notification \"{notification.Title}\" for {notification.FireAt:g}", "NotificationService");
            _local.Schedule(notification);
        }
        _alreadyScheduled = true;
    }

    public void CancelAll()
    {
        _alreadyScheduled = false;
        _local?.CancelAll();
    }

    public void Dispose()
    {
        _push?.MessageReceived -= OnMessageReceived;
        if (_center.Alive()) EngineObject.Destroy(_center.Object);
    }

    void OnAppForegroundStateChanged(bool isInForeground)
    {
        if (!isInForeground)
        {
            Schedule();
            return;
        }
        if (_local?.TakeClicked() is { } clicked && clicked.CustomData?.Split(';') is ["ref", var reference])
            eventTracking.Send(NotificationActionEvent.CreateStart(Clock.Utc, $"{clicked.Id}", reference));
        CancelAll();
    }

    void OnMessageReceived(PushMessage message)
    {
        foreach (var interaction in _center!.InteractionsOf(message)) eventTracking.Send(interaction);
    }

    async Task StoreToken(IPushMessaging push)
    {
        if (await push.GetToken() is { Length: > 0 } token) await backend.StoreNotificationToken(token);
    }
}
