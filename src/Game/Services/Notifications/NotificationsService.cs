namespace Hollowmere.Services;

/// <summary>Schedules notifications when the player leaves the game, and cancels them when the player returns.</summary>
public sealed class NotificationsService(IGameModelContext gameModel, IDwhEventTracking eventTracking, BackendFacade backend) : IDisposable
{
    public const string LogTag = "NotificationService";

    bool _alreadyScheduled;

    public NotificationCenter NotificationCenter { get; } = new();

    /// <summary>How many notifications the player wants: 0 for none, 1 for a few, 2 for all.</summary>
    public int Category { get; private set; }

    public void Initialize()
    {
        if (NotificationCenter.IsInitialized) return;
        NotificationCenter.AddPinpointInteractionEventCallback(eventTracking.Send);
        NotificationCenter.Initialize(OnNotificationClicked, OnAppForegroundStateChanged);
        StoreToken().Forget();
        if (Device.Focused) CancelAll();
        // The player has left while the game was loading. If the game has only restarted, the notifications from before are still waiting.
        else if (!NotificationCenter.AreWaiting) Schedule();
    }

    public void SetCategory(int category)
    {
        Category = category;
        Tell($"Notification category set to {category}");
    }

    /// <summary>Schedules the notifications, unless they are scheduled already.</summary>
    public void Schedule()
    {
        if (_alreadyScheduled || !NotificationCenter.IsInitialized || !NotificationCenter.AreNotificationsEnabled()) return;
        var now = Clock.Utc.ToLocalTime();
        var candidates = new NotificationRules(gameModel, now).Propose();
        foreach (var notification in new NotificationPlan(gameModel.Definitions, Category, now).Choose(candidates))
            NotificationCenter.ScheduleNotification(notification);
        _alreadyScheduled = true;
    }

    public void CancelAll()
    {
        _alreadyScheduled = false;
        NotificationCenter.CancelAllNotifications();
    }

    public void Dispose() => NotificationCenter.Dispose();

    internal static void Tell(string message) => Log.Debug(message, LogTag);

    void OnAppForegroundStateChanged(bool isInForeground)
    {
        if (isInForeground) CancelAll();
        else Schedule();
    }

    void OnNotificationClicked(NotificationInfo info)
    {
        Tell($"Notification clicked! info={info}");
        if (info.CustomData?.Split(';') is ["ref", var reference])
            eventTracking.Send(NotificationActionEvent.CreateStart(Clock.Utc, $"{info.Id}", reference));
    }

    async Task StoreToken()
    {
        if (await NotificationCenter.RequestFcmToken() is { Length: > 0 } token) await backend.StoreNotificationToken(token);
    }

    /// <summary>The rows of the notifications that the game can show.</summary>
    public static class NotificationId
    {
        public const int FreeBox = 100, DailyReward = 200, IdleTrains = 300, IdleFactories = 400, ShipTradeAvailable = 500;
        public const int WelcomeNotification = 600, AtLeast3DispatchersAvailable = 700, AtLeast1ProductionIsFinished = 800;
        public const int CompetitionStarted = 900, CompetitionReward = 1000;
        public const int Inactive24H = 1100, Inactive48H = 1101, Inactive72H = 1102, Inactive96H = 1103, Inactive120H = 1104;
        public const int Inactive240H = 1105;
    }

    /// <summary>The rows of the notifications that are used if the setting "version" of the module "notification" is 1.</summary>
    public static class LegacyNotificationId
    {
        public const int FreeContainer = 1, DailyReward = 2, StoryContract = 3, IdleTrains = 4, IdleFactories = 5;
        public const int Inactive24H = 6, Inactive72H = 7, ShipArrived = 8;
    }
}
