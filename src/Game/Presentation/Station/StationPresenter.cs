namespace Hollowmere.Presentation;

/// <summary>Collects reasons to return to the station while the player is in the regions.</summary>
public sealed class StationPresenter : ManagerBase
{
    [Flags]
    public enum NotificationType
    {
        None = 0,
        Factory = 1,
        Population = 2,
        Ship = 4,
        CompanyRank = 8,
        Avatar = 16,
        Warehouse = 32,
    }

    public readonly record struct OnStationNotificationChanged : IEvent;

    const double Period = 10;

    readonly Dictionary<int, FactoryProductsInfo> _factoryInfos = [];
    readonly HashSet<int> _factoriesNeededAttention = [];

    /// <summary>The bonus spins that were announced, identified by the time of the spin before them.</summary>
    readonly HashSet<(int WheelId, DateTime LastSpinAt)> _announcedSpins = [];
    bool _shipNeededAttention;

    public NotificationType Notification { get; private set; }

    /// <summary>How often the player has gone from the station to the regions.</summary>
    public int TransitionsFromStation { get; private set; }

    bool HasDock => Context.HasBuilding(Feature.ShipLoop, RegionQuestConsts.Dock);
    List<LuckyWheelDefinition> Wheels => field ??= Context.Definitions.Get<LuckyWheelDefinition>()!;

    public override void Init()
    {
        RegisterEvent<OnScreenChangedEvent>(OnScreenChanged);
        RegisterEvent<PlayerPresenter.OnAvatarUnlocked>(_ => CheckAvatars());
        RegisterEvent<PlayerEvents.OnCompanyRankClaimed>(_ => CheckCompanyRank());
        Check();
        CheckCompanyRank();
        Schedule(Tick, Period, Period);
        Schedule(CountWaiting, 0, 1);
        Schedule(AnnounceBonusSpins, 1, 1);
    }

    void Tick()
    {
        if (Context.Screens.ActiveBehaviour.Alive() && Context.Screens.ActiveScreen == ScreenEnum.LocalMap) Check();
    }

    void Check()
    {
        CheckFactories();
        CheckShips();
    }

    /// <summary>Checks for factories that are blocked. Each is announced once, until it has worked again.</summary>
    void CheckFactories()
    {
        bool isNew = false;
        foreach (var factory in Context.OpenFactories())
        {
            if (!_factoryInfos.TryGetValue(factory.Id, out var info)) _factoryInfos[factory.Id] = info = new();
            info.Update(factory, Context.ServerTime);
            if (info.IsStuck()) isNew |= _factoriesNeededAttention.Add(factory.Id);
            else _factoriesNeededAttention.Remove(factory.Id);
        }
        if (isNew && !Notification.HasFlag(NotificationType.Factory)) Add(NotificationType.Factory);
    }

    void CheckShips()
    {
        bool isUsable = HasDock && Context.GetModel<IShipModel>().Current()?.IsUsable(Context.ServerTime) == true;
        if (isUsable && !_shipNeededAttention && !Notification.HasFlag(NotificationType.Ship)) Add(NotificationType.Ship);
        _shipNeededAttention = isUsable;
    }

    /// <summary>
    /// Counts what the player can use at the station for free, and the tasks that require it. Buttons of the HUD show these numbers.
    /// </summary>
    void CountWaiting()
    {
        bool wheel = Context.HasBuilding(Feature.LuckyWheel, RegionQuestConsts.LuckyWheel) && CanSpin(), ship = HasDock && HasShip();
        Context.GameNotifications[Ui.Notification.FreeSpin] = wheel ? 1 : 0;
        Context.GameNotifications[Ui.Notification.WaitingShip] = ship ? 1 : 0;
        Context.GameNotifications[Ui.Notification.WaitingTasks] = wheel || ship ? CountTasks() : 0;
    }

    /// <summary>
    /// Returns the name of the badge that is set while the station has something for this task; empty for a task that is done elsewhere.
    /// The task list shows that badge beside the task.
    /// </summary>
    public static string MatterOf(TaskData task) => task.Type switch
    {
        "spin_wheel" => Ui.Notification.FreeSpin,
        "load_ship" => Ui.Notification.WaitingShip,
        _ => "",
    };

    /// <summary>Called every second, as are the three methods below, so none of them may allocate.</summary>
    int CountTasks()
    {
        int count = 0;
        using var loan = ListPool<TaskListData>.Get(out var lists);
        Context.GetModel<ITaskListModel>().GetAll(lists);
        foreach (var list in lists)
        {
            if (!Context.GetManager<TaskListPresenter>()!.IsOwn(list)) continue;
            for (int i = 0; i < list.Tasks.Count; i++)
                if (list.Tasks[i] is { IsDone: false } task) count += Context.GameNotifications[MatterOf(task)];
        }
        return count;
    }

    bool CanSpin()
    {
        var wheels = Context.GetModel<ILuckyWheelModel>();
        foreach (var wheel in Wheels)
            if (wheels.IsLuckyWheelExpired(wheel.Id) || wheels.Get(wheel.Id)?.CanSpin(Context.ServerTime) == true) return true;
        return false;
    }

    /// <summary>Whether a ship is waiting that the player has not opened yet, or whose cargo is in stock.</summary>
    bool HasShip()
    {
        if (Context.GetModel<IShipModel>().Current() is not { } ship || !ship.IsUsable(Context.ServerTime)) return false;
        if (!ship.WasActivated()) return true;
        for (int i = 0; i < ship.Conditions.Count; i++)
            if (!Context.GetModel<IWarehouseModel>().HasEnough(ship.Conditions[i])) return false;
        return true;
    }

    /// <summary>Announces each bonus spin once, wherever the player is.</summary>
    void AnnounceBonusSpins()
    {
        var wheels = Context.GetModel<ILuckyWheelModel>();
        foreach (var definition in Wheels)
            if (wheels.Get(definition.Id) is { } wheel && wheel.IsBonusSpinActive(Context.ServerTime)
                && _announcedSpins.Add((wheel.Id, wheel.LastSpinAt))) Announce(wheel.Id);

        void Announce(int wheelId) => Context.EnqueueAction(() => LuckyWheelBonusSpinPopup.Announce(new(wheelId)));
    }

    void CheckCompanyRank()
    {
        if (Context.GetModel<IPlayerModel>().GetCompanyRankStatus() == CompanyRankClaimStatus.CanClaim) Add(NotificationType.CompanyRank);
    }

    void CheckAvatars()
    {
        if (Context.Player.AnyRecentlyUnlockedAvatars) Add(NotificationType.Avatar);
    }

    void OnScreenChanged(OnScreenChangedEvent e)
    {
        if (e.ToScreen == ScreenEnum.Station) Set(NotificationType.None);
        if (e.ToScreen != ScreenEnum.LocalMap) return;
        if (e.FromScreen == ScreenEnum.Station) TransitionsFromStation++;
        Check();
    }

    void Add(NotificationType reason) => Set(Notification | reason);

    void Set(NotificationType reasons)
    {
        Notification = reasons;
        Context.GameNotifications[Ui.Notification.StationCalls] = (int)reasons;
        TriggerEventAsync(new OnStationNotificationChanged());
    }
}

public sealed partial class PresentationContext
{
    public StationPresenter Station => GetManager<StationPresenter>()!;
}
