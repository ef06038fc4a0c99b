namespace Hollowmere.Ui;

/// <summary>Leads the player to where a task can be done.</summary>
sealed class GoalGuide(PresentationContext context)
{
    /// <summary>Returns an action that leads to where tasks of this kind are done; null while the player can't go there.</summary>
    public Action? FindNavigation(string? action) => action switch
    {
        "dispatch_train" or "deliver_goods" or "collect_job" or "earn_gold" => () => context.Popups.Open(new JobListParameters()),
        "collect_express_job" => () => context.Popups.Open(new JobListParameters(BeginsWithExpress: true)),
        "accept_contract" => () => context.Popups.Open(new JobListParameters(BeginsWithOrders: true)),
        "upgrade_train" when context.HasFeature(Feature.Depot) => ShowUpgrade,
        "collect_whistle" => context.ScreenNavigator.NavigateToMainStationBuilding,
        "spin_wheel" when context.HasBuilding(Feature.LuckyWheel, RegionQuestConsts.LuckyWheel)
            && context.Definitions.Find<LuckyWheelDefinition>(static _ => true) is { } wheel =>
            () => context.Popups.Open(new LuckyWheelParameters(wheel.Id)),
        "load_ship" when context.HasBuilding(Feature.ShipLoop, RegionQuestConsts.Dock) => () => context.ScreenNavigator.ToDock(),
        "run_logistics" when context.HasBuilding(Feature.LogisticsCenter, RegionQuestConsts.LogisticsCenter) =>
            () => context.Popups.Open(new LogisticsCenterParameters(TrackId: 0)),
        "unload_train" => ShowFleet,
        "upgrade_building" when context.City.IsUnlocked => context.City.ShowNextUpgrade,
        "open_box" when context.HasFeature(Feature.Shop) && context.Popups.Has(PopupIds.Shop) && context.ShopNotifications.HasContainer =>
            () => context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Container, null, closeAll: false),
        "order_product" or "collect_product" when context.GetModel<IFactoryModel>().GetMostPressing(context) is { } factory =>
            () => context.ScreenNavigator.ToFactory(factory, 0),
        _ => null,
    };

    /// <summary>Lets a button on a task's card lead to where that is done. The button is hidden if there is nothing to do.</summary>
    public void LinkButton(Button button, TaskData task) => LinkButton(button, task.IsDone ? null : task.Type);

    /// <summary>Lets a button lead to where all tasks of a kind are done.</summary>
    public void LinkButton(Button button, string? action)
    {
        var way = FindNavigation(action);
        button.SetActive(way != null);
        button.SetOnClickListener(() => way?.Invoke());
    }

    /// <summary>
    /// Leads to a train that can be upgraded. If gold or parts suffice for none, the player can look around in the depot.
    /// </summary>
    void ShowUpgrade()
    {
        var guide = new UpgradeGuide(context);
        if ((guide.FindTrain() ?? guide.FindCheapest(steps: 1)) is { } train)
            context.ScreenNavigator.NavigateToTrainView(train.Definition, train, showNavigation: true);
        else context.Popups.Open(new DepotPopupParameters(context.GetModel<IPlayerModel>().Region?.Ordering ?? 0));
    }

    void ShowFleet() => context.Popups.Open(new TrainFleetParameters(ContentCategory.Regular));
}
