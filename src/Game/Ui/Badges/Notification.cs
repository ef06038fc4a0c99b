namespace Hollowmere.Ui;

/// <summary>The identifiers of what badges can count. Those that end in "_" are completed by an id.</summary>
public static class Notification
{
    public const string UpgradeableTrains = "upgradeable_trains";
    public const string UpgradeableTrainsInRegionPrefix = "upgradeable_trains_in_region_";
    public const string StationCalls = "station_calls";
    public const string FreeSpin = "free_spin";
    public const string WaitingShip = "waiting_ship";
    public const string WaitingTasks = "waiting_tasks";
    public const string WarehouseUpgrade = "warehouse_upgrade";
    public const string FinishedProducts = "finished_products";
    public const string IdleFactories = "idle_factories";
    public const string NewJobs = "new_jobs";
    public const string CollectableJobs = "collectable_jobs";
    public const string NewRegion = "new_region";
    public const string ClaimableRegionProgression = "claimable_region_progression";
    public const string CollectableAchievements = "collectable_achievements";
    public const string FinishedTasks = "finished_tasks";
    public const string UnreadBoardMessages = "unread_board_messages";
    public const string NewCompetition = "new_competition";
    public const string PrestigeReward = "prestige_reward";
    public const string PrestigeStarted = "prestige_started_";
    public const string NewAvatar = "new_avatar";
    public const string ClaimableRank = "claimable_rank";
    public const string NewInventoryBuildings = "new_inventory_buildings";
    public const string NewUnlockedBuildings = "new_unlocked_buildings";
    public const string NewUnlockedBuildingsInRegionPrefix = "new_unlocked_buildings_in_region_";
    public const string DailyOffer = "daily_offer";
    public const string ContainerOffer = "container_offer";
    public const string SpecialOffer = "special_offer";
    public const string GoldOffer = "gold_offer";
    public const string OfferWall = "offer_wall";
    public const string TemporaryDispatcher = "temporary_dispatcher";
    public const string PermanentDispatcher = "permanent_dispatcher";
    public const string ClaimableCalendar = "claimable_calendar";
    public const string ClaimablePremiumPass = "collectable_premium_pass_";
    public const string ClaimableCommunityReward = "claimable_community_reward";
    public const string ClaimableCommunityRoundReward = "claimable_community_round_reward_";
    public const string ClaimableCommunityWinnerReward = "claimable_community_winner_reward_";
    public const string ClaimableCommunityContributionReward = "claimable_community_contribution_reward";
    public const string ClaimableTaskList = "claimable_task_list";
    public const string ClaimableTaskListReward = "claimable_task_list_reward";
    public const string InsufficientRoundProgress = "insufficient_round_progress";
    public const string WaitingCrates = "waiting_crates";
    public const string LinePrize = "line_prize";
    public const string AcceptableContractsX = "acceptable_contracts_";
    public const string GuildKick = "guild_kick";
    public const string NewGuildRequests = "new_guild_requests";
    public const string NewPlayerRequests = "new_player_requests";
    public const string CollectableGuildJobs = "collectable_guild_jobs";
    public const string GuildJobGift = "guild_job_gift";
    public const string GuildJobs = "guild_jobs";
    public const string GuildChat = "guild_chat";
    public const string RegionProgression = "region_progression";
    public const string RegionProgressionX = "region_progression_";
    public const string RegionProgressionClaimableSpotX = "_region_progression_spot_";
}
