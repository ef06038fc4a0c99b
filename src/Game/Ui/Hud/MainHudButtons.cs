namespace Hollowmere.Ui;

/// <summary>Opens the list of regions. Its badge counts the new ones and the rewards that can be claimed from their passes.</summary>
public sealed class RegionSelectButton : FeatureHudButton
{
    [Wire] GameNotificationBehaviour _notification = null!;

    protected override string PopupId => PopupIds.RegionSelect;
    protected override void OnClick() => Context.Popups.Open(new RegionSelectParameters());

    protected override void WhenStarted()
    {
        using var loan = ListPool<RegionDefinition>.Get(out var regions);
        Context.GetManager<RegionPresenter>()!.GetSelectableRegions(regions);
        foreach (var region in regions.Where(static region => region is { ContentCategoryId: ContentCategory.Regular, HasMilestone: true }))
            _notification.AddIdentifier(Notification.ClaimablePremiumPass + region.MilestoneId);
    }
}

/// <summary>
/// Opens the list of all jobs. During the lesson on orders, the list begins with the orders, which otherwise stand at its end.
/// </summary>
public sealed class JobListHudButton : FeatureHudButton
{
    const string OrdersLesson = "ordersTutorial";

    protected override string PopupId => PopupIds.JobList;
    protected override void OnClick() =>
        Context.Popups.Open(new JobListParameters(BeginsWithOrders: Context.Tutorial.IsTutorialActive(OrdersLesson)));
}

/// <summary>Opens the depot with the trains of the player's region.</summary>
public sealed class DepotHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.Depot;
    protected override void OnClick() =>
        Context.Popups.Open(new DepotPopupParameters(Context.GetModel<IPlayerModel>().Region?.Ordering ?? 0), ComeBack());
}

/// <summary>
/// Opens the factory that needs the player most. Its badge counts the finished products of all factories. Its dot shows that a factory
/// stands still although it could produce what jobs or the town ask for.
/// </summary>
public sealed class FactoryHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.Factory;
    protected override bool HasContent => Factory != null;

    int? Factory => Context.GetModel<IFactoryModel>().GetMostPressing(Context);

    protected override void OnClick() => Context.ScreenNavigator.ToFactory(Factory!.Value, 0);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Schedule(CountFinished, 0, 1);
        RegisterEvent<FactoryEvents.OnProductCollected>(_ => CountFinished());
        CountIdle();
        CountIdleAfter<SupplyPresenter.OnSupplyChanged>();
        CountIdleAfter<JobEvents.OnJobAdded>();
        CountIdleAfter<JobEvents.OnJobRemoved>();
        CountIdleAfter<JobContractEvents.IJobContractEvent>();
        CountIdleAfter<JobContractEvents.OnJobContractRemoved>();
    }

    /// <summary>Counts only once per frame, since a reward changes many articles at once.</summary>
    void CountIdleAfter<TEvent>() where TEvent : IEvent => RegisterEvent<TEvent>(_ => ScheduleOnNextTick(CountIdle));

    void CountIdle() =>
        Context.GameNotifications[Notification.IdleFactories] = Context.OpenFactories().Count(new GoodsGuide(Context).IsIdleInVain);

    /// <summary>Runs each second, so it uses plain loops that allocate nothing.</summary>
    void CountFinished()
    {
        var factories = Context.GetModel<IFactoryModel>().GetFactories();
        int count = 0;
        for (int i = 0; i < factories.Count; i++)
            if (Context.GameModel.IsUseful(factories[i].Definition)) count += factories[i].GetFinishedProductsCount(Context.ServerTime);
        Context.GameNotifications[Notification.FinishedProducts] = count;
    }
}

/// <summary>Opens the warehouse. The button shows when it is full, since trains cannot be unloaded then.</summary>
public sealed class WarehouseHudButton : FeatureHudButton
{
    [Wire] UiRect _full = null!;

    protected override string PopupId => PopupIds.Warehouse;
    protected override void OnClick() => Context.Popups.Open(new WarehouseParameters(WarehouseTabs.Materials));

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        ShowRoom();
        RegisterEvent<WarehouseEvents.OnArticleChanged>(_ => ShowRoom());
        RegisterEvent<WarehouseEvents.OnWarehouseChanged>(_ => ShowRoom());
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(_ => ShowRoom());
    }

    void ShowRoom() => _full.SetActive(Context.GetModel<IWarehouseModel>().IsFull());
}

public sealed class SettingsHudButton : FeatureHudButton
{
    protected override string PopupId => PopupIds.Settings;
    protected override void OnClick() => Context.Popups.Open(new SettingsParameters(SettingsTabs.Settings));
}

/// <summary>Opens the guild. Its badge also shows news in the guild's shop.</summary>
public sealed class GuildHudButton : FeatureHudButton
{
    [Wire] GameNotificationBehaviour _news = null!;

    protected override string PopupId => PopupIds.Guild;
    protected override void OnClick() => Context.ScreenNavigator.NavigateToGuild();
    protected override void WhenStarted() =>
        _news.AddIdentifier(ShopNotification.EncodeShopContentCategoryNotificationId(ContentCategory.Guild));
}
