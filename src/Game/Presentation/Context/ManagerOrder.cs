/*
 * Ranks the manager classes that reflection finds in an assembly, so that each start goes through
 * them in the same sequence. PresentationContext creates one instance per returned type and keeps
 * them in an ordered dictionary. Its loops over Init, PostInit and Dispose follow that same
 * sequence, except that Settings gets its Init ahead of the others. A manager's Init can therefore
 * rely only on the Init of those ranked before it; what needs a later one belongs in PostInit.
 */
using System.Reflection;
using Hollowmere.DevTools;
using Hollowmere.Minigames;

namespace Hollowmere.Presentation;

/// <summary>
/// The order in which managers are made and set up, so that it never depends on how reflection lists them. One that is not
/// named here comes last, by its name.
/// </summary>
static class ManagerOrder
{
    /// <summary>
    /// Only ranks types and creates none: an entry has no effect unless reflection finds the class.
    /// Moving one also moves its setup. ContractListPresenter, for example, stands before
    /// ContractPresenter, so its event handlers are registered when the latter's Init sends claim
    /// commands.
    /// </summary>
    static readonly Type[] Order =
    [
        typeof(AssetManager), typeof(ActiveJobManager), typeof(ActiveTrainManager), typeof(InputManager), typeof(MarkerManager),
        typeof(NotificationManager), typeof(PaymentConfirmationManager), typeof(PlayerPrefsManager), typeof(ScreenManager),
        typeof(VfxManager), typeof(WarehousePresenter), typeof(TutorialManager), typeof(HomecomingPresenter),
        typeof(TrainTrisPresenter), typeof(RailBuilderPresenter), typeof(GameNotifications), typeof(FloatingNotifications),
        typeof(TurntablePresenter), typeof(TripPresenter), typeof(StationAssignmentManager), typeof(TrainPresenter),
        typeof(TaskListPresenter), typeof(StationPresenter), typeof(SplashscreenPresenter), typeof(GuildShopPresenter),
        typeof(ShopNotificationPresenter), typeof(ShopPresenter), typeof(SeasonPresenter), typeof(DestinationPresenter),
        typeof(RegionPresenter), typeof(PrestigePresenter), typeof(PlayerPresenter), typeof(OfferWallPresenter),
        typeof(ScreenNavigatorManager), typeof(MilestonePresenter), typeof(MessageBoardPresenter), typeof(MarketPresenter),
        typeof(QuestMapPresenter), typeof(ActionQueue), typeof(AdManager), typeof(AppsFlyerManager), typeof(CityPresenter),
        typeof(DebugManager), typeof(DialoguePresenter), typeof(FontManager), typeof(ItemAnimatorManager), typeof(MusicManager),
        typeof(PaymentsManager), typeof(RateBoxManager), typeof(ReminderPresenter), typeof(SettingsManager),
        typeof(SharedMaterialManager), typeof(SoundManager), typeof(TooltipManager), typeof(TrackingAuthorizationManager),
        typeof(LeaderboardPresenter), typeof(JobPresenter), typeof(LocationPresenter), typeof(ItemPresenter),
        typeof(RewardPoolPresenter), typeof(QuestionnairePresenter), typeof(GuildPresenter), typeof(GuestPlayPresenter),
        typeof(GiftPresenter),
        typeof(EventPresenter), typeof(DispatcherPresenter), typeof(DebugPresenter), typeof(ContractListPresenter),
        typeof(ContractPresenter), typeof(CompetitionPresenter), typeof(CommunityPresenter), typeof(CityShopPresenter),
        typeof(CalendarPresenter), typeof(BoostsPresenter), typeof(BonusCoinsPresenter), typeof(AchievementPresenter),
    ];

    /// <summary>Returns the managers that are created with the presentation. The offer wall has a factory of its own.</summary>
    public static IEnumerable<Type> ManagersOf(Assembly assembly) =>
        assembly.GetClassesAssignableTo<ManagerBase>().Where(static type => !type.IsAssignableTo(typeof(IOfferWallManager))).OrderBy(Position).ThenBy(type => type.Name, StringComparer.Ordinal);

    /// <summary>
    /// IndexOf gives -1 for an unlisted type, which would sort it ahead of AssetManager at 0, so it
    /// becomes int.MaxValue instead. Unlisted types then tie, and ManagersOf separates them by
    /// name. The match is exact: a subclass doesn't inherit the place of its base class.
    /// </summary>
    static int Position(Type type) => Array.IndexOf(Order, type) is >= 0 and var at ? at : int.MaxValue;
}
