using System.Collections.Concurrent;
using Hollowmere.Models.Achievements;
using Hollowmere.Models.Calendars;
using Hollowmere.Models.DailyRewards;
using Hollowmere.Models.Logistics;
using Hollowmere.Models.MessageBoard;
using Hollowmere.Models.OfferWall;
using Hollowmere.Models.Placements;
using Hollowmere.Models.Prestige;
using Hollowmere.Models.RailBuilder;
using Hollowmere.Models.RailRush;
using Hollowmere.Models.RateBox;
using Hollowmere.Models.Reminders;
using Hollowmere.Models.Ships;
using Hollowmere.Models.TrainTris;
using Hollowmere.Models.Tutorial;
using Hollowmere.Models.Voucher;
using Hollowmere.Models.Wheel;
using Hollowmere.Models.Whistles;

namespace Hollowmere.Models;

/// <summary>
/// The order in which models are built and linked, so that it never depends on how reflection lists them.
/// A model that is not named here comes last, by its name.
/// </summary>
public static class ModelOrder
{
    static readonly Type[] Order =
    [
        typeof(LocationModel), typeof(WhistleModel), typeof(WarehouseModel), typeof(VoucherModel), typeof(UnlockedContentModel),
        typeof(TutorialModel), typeof(TreasureHuntModel), typeof(TrainTrisModel), typeof(TrainModel), typeof(TicketModel),
        typeof(TaskListModel), typeof(SlotModel), typeof(ShipModel), typeof(SeasonModel), typeof(RewardPoolModel),
        typeof(ReminderModel), typeof(RegionModel), typeof(RateBoxModel), typeof(RailRushModel), typeof(RailBuilderModel),
        typeof(QuestionnaireModel), typeof(PrestigeModel), typeof(PlayerFeatureModel), typeof(PlacementsModel),
        typeof(OfferWallModel), typeof(MilestoneModel), typeof(MessageBoardModel), typeof(MarketModel), typeof(MapModel),
        typeof(LuckyWheelModel), typeof(LogisticsModel), typeof(LeaderboardModel), typeof(JobModel), typeof(JobLocationModel),
        typeof(InterstitialAdModel), typeof(PlayerModel), typeof(GuildModel), typeof(GiftModel), typeof(GameFeatureModel),
        typeof(GameModel), typeof(FactoryModel), typeof(EventModel), typeof(DispatcherModel), typeof(DestinationModel),
        typeof(DailyRewardModel), typeof(ContractModel), typeof(ContainerModel), typeof(ConsumableModel),
        typeof(CompetitionModel), typeof(CommunityModel), typeof(CommodityModel), typeof(CityLoopModel), typeof(ShopModel),
        typeof(ChatModel), typeof(CalendarModel), typeof(BoostModel), typeof(BonusCoinsModel), typeof(AdSettingModel),
        typeof(AchievementModel), typeof(AbTestModel),
    ];

    static readonly ConcurrentDictionary<Assembly, IReadOnlyList<Type>> Cache = new();

    /// <summary>Every concrete model class of the assembly, in building order.</summary>
    public static IReadOnlyList<Type> ModelsOf(Assembly assembly) => Cache.GetOrAdd(assembly, Find);

    static List<Type> Find(Assembly assembly) =>
    [
        .. ClassNames.TypesOf(assembly)
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(ModelBase)))
            .OrderBy(Position)
            .ThenBy(static type => type.Name, StringComparer.Ordinal),
    ];

    static int Position(Type type) => Array.IndexOf(Order, type) is >= 0 and var at ? at : int.MaxValue;
}
