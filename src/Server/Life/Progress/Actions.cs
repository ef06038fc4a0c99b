namespace Hollowmere.Server;

/// <summary>Tells which events of the models count as which action, for everything that counts actions.</summary>
sealed class Actions(GameServer server) : Life
{
    const int Express = 3;

    /// <summary>The trade centre's contract lists. Its deals pay season points themselves, so they aren't counted as contracts.</summary>
    readonly HashSet<int> _deals = [.. server.Definitions.Get<SeasonDefinition>()!.Select(static season => season.ContractListId)];

    public override void Join(Player player)
    {
        void On<T>(string action, Func<T, int> amount) where T : IEvent =>
            player.EventAggregator.Register<T>(evt => player.Count(action, amount(evt)));
        void Each<T>(string action) where T : IEvent => On<T>(action, _ => 1);

        Each<TrainEvents.OnTrainDispatched>("dispatch_train");
        Each<TrainEvents.OnTrainUpgraded>("upgrade_train");
        Each<TrainEvents.OnTrainAdded>("receive_train");
        On<TrainEvents.OnTrainsDismantled>("dismantle_train", evt => evt.InstanceIds.Count);
        On<TrainEvents.OnTrainUnloaded>("unload_train", evt => evt.IsCollected && evt.Article.Amount > 0 ? 1 : 0);
        Each<JobEvents.OnJobRewardCollected>("collect_job");
        On<GiftEvents.OnGiftClaimed>("collect_job", evt => evt.GiftType == GiftCategory.GuildJob ? 1 : 0);
        On<JobEvents.OnJobRewardCollected>("collect_story_job", evt => evt.Job.JobType.HasLine ? 1 : 0);
        On<JobEvents.OnJobRewardCollected>("collect_express_job", evt =>
            evt.Job.JobType.Id == Express && evt.Job.IsBonusCollectable(player.Time) ? 1 : 0);
        On<TrainEvents.OnTrainDispatched>("deliver_goods", evt =>
            player.Model.Get<TrainModel>() is var trains && trains.RequireCollect(evt.TrainId) ? 0 : trains.GetCargo(evt.TrainId).Amount);
        On<ContractEvents.OnContractAccepted>("accept_contract", evt => _deals.Contains(evt.ContractId.ListId) ? 0 : 1);
        On<ContractEvents.OnContractAccepted>("load_ship", evt =>
            server.Definitions.Find<ContractListDefinition>(evt.ContractId.ListId)?.Category == ContractListCategory.ShipLoop ? 1 : 0);
        Each<FactoryEvents.OnProductOrdered>("order_product");
        Each<FactoryEvents.OnProductCollected>("collect_product");
        Each<FactoryEvents.OnProductSpedUp>("collect_product");
        Each<DestinationEvents.OnDestinationUpgraded>("upgrade_destination");
        Each<WarehouseEvents.OnWarehouseChanged>("upgrade_warehouse");
        Each<WhistleEvents.OnWhistleRemoved>("collect_whistle");
        Each<BoostEvents.OnBoostStarted>("start_boost");
        On<ContainerEvents.OnContainerReceived>("open_box", evt =>
            evt.Containers.Count(static box => box.ContainerId != Boxes.ArrivingTrain));
        Each<LogisticsEvents.OnTrackCollected>("run_logistics");
        Each<TaskListEvents.OnTaskCollected>("collect_task");
        Each<DailyRewardEvents.OnDailyRewardClaimed>("collect_daily");
        Each<LuckyWheelEvents.OnLuckyWheelRewardReceived>("spin_wheel");
        Each<PlayerEvents.OnPlayerLeveledUp>("reach_level");
        On<WarehouseEvents.OnArticleChanged>("earn_gold", evt => evt.ArticleId == Articles.Gold ? Math.Max(0, evt.Amount) : 0);
        Each<CityModelEvents.OnBuildingAdded>("place_building");
        Each<CityModelEvents.OnBuildingLeveledUp>("upgrade_building");
        Each<CityModelEvents.OnBuildingUpgraded>("upgrade_building");
        Each<CityEvents.OnParcelPurchased>("buy_parcel");
    }
}
