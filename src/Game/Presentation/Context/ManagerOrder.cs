using System.Reflection;

namespace Hollowmere.Presentation;

/// <summary>
/// The order in which managers are made and set up, so that it never depends on how reflection lists them. One that is not
/// named here comes last, by its name.
/// </summary>
static class ManagerOrder
{
    static readonly string[] Names =
    [
        "AssetManager", "ActiveJobManager", "ActiveTrainManager", "InputManager", "MarkerManager", "NotificationManager",
        "PaymentConfirmationManager", "PlayerPrefsManager", "ScreenManager", "VfxManager", "WarehousePresenter", "TutorialManager",
        "HomecomingPresenter", "TrainTrisPresenter", "RailBuilderPresenter", "GameNotifications", "FloatingNotifications", "TurntablePresenter",
        "TripPresenter", "StationAssignmentManager", "TrainPresenter", "TaskListPresenter", "StationPresenter",
        "SplashscreenPresenter", "GuildShopPresenter", "ShopNotificationPresenter", "ShopPresenter", "SeasonPresenter",
        "DestinationPresenter", "RegionPresenter", "QuestionnairePresenter", "PrestigePresenter", "PlayerPresenter",
        "OfferWallPresenter", "ScreenNavigatorManager", "MilestonePresenter", "MessageBoardPresenter", "MarketPresenter",
        "QuestMapPresenter", "ActionQueue", "AdManager", "AppsFlyerManager", "CityPresenter", "DebugManager", "DialoguePresenter",
        "FontManager", "ItemAnimatorManager", "MusicManager", "PaymentsManager", "RateBoxManager", "ReminderPresenter",
        "SettingsManager", "SharedMaterialManager", "SoundManager", "TooltipManager", "TrackingAuthorizationManager",
        "LeaderboardPresenter", "JobPresenter", "LocationPresenter", "ItemPresenter", "RewardPoolPresenter", "GuildPresenter",
        "GuestPlayPresenter", "GiftPresenter", "EventPresenter", "DispatcherPresenter", "DebugPresenter", "ContractListPresenter",
        "ContractPresenter", "CompetitionPresenter", "CommunityPresenter", "CityShopPresenter", "CalendarPresenter",
        "BoostsPresenter", "BonusCoinsPresenter", "AchievementPresenter",
    ];

    public static IEnumerable<Type> ManagersOf(Assembly assembly) =>
        assembly.GetClassesAssignableTo<ManagerBase>().OrderBy(Position).ThenBy(type => type.Name, StringComparer.Ordinal);

    static int Position(Type type) => Array.IndexOf(Names, type.Name) is >= 0 and var at ? at : int.MaxValue;
}
