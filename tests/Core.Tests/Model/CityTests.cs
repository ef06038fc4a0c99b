/*
 * Puts the city through its commands and checks population, building tasks, parcel sales and shop
 * offers. Game starts a player at level 6 who owns parcels 1 and 2, while Spawn and GiveTask play
 * the server, because buildings and their tasks reach the city as messages. Do expects a command
 * to be accepted and Refuse expects it to be turned down. The steps of a test share one game, so
 * their order matters: stock, clock and placements carry over. Dispatch hands back the events
 * queued since it was last called.
 */
using Hollowmere.Models.City;
using Hollowmere.Models.Regions;

namespace Hollowmere.CoreTests.Model;

public sealed class CityTests
{
    const int Iron = 7010;
    const int Cottage = 71;

    static readonly DateTime Start = TestGame.Start;

    /// <summary>
    /// Parcel -1 puts a building into the inventory, where it houses nobody. Of the two cottages
    /// just the placed one counts, so the city and the population article in the warehouse both
    /// show 10, and 20 once the second is placed.
    /// </summary>
    [Fact]
    public void People_live_in_what_stands_on_a_parcel()
    {
        var game = Game();
        var city = game.Model.Get<CityLoopModel>();
        Spawn(game, 1, parcel: 1);
        Spawn(game, 2, parcel: -1);
        Assert.Equal((10, 10), (city.Population, game.Model.Get<WarehouseModel>().GetAmount(Articles.Population)));

        // Building 1 already stands on parcel 1 and building 2 is still in the inventory, so these
        // moves clash with where things are. Nothing was spawned as 9.
        game.Refuse(new MoveBuildingFromStashData(1, 2));
        game.Refuse(new MoveBuildingFromStashData(3, 1));
        game.Refuse(new MoveBuildingToStashData(2));
        game.Refuse(new MoveBuildingToStashData(9));
        game.Do(new MoveBuildingFromStashData(2, 2));
        Assert.Equal(20, city.Population);

        // The parcel comes first and the building second. Parcel 1 is taken by building 1, but
        // parcel 3 is free; the move also empties parcel 2, which then answers -1 for its
        // building.
        game.Refuse(new MoveBuildingToParcelData(1, 2));
        game.Do(new MoveBuildingToParcelData(3, 2));
        game.Do(new ChangeBuildingRotationData(2, 270));
        Assert.Equal(
            (2, 270, -1), (city.GetBuildingInstanceId(3), city.GetBuildingByInstanceId(2)!.Rotation, city.GetBuildingInstanceId(2)));

        // Empties the queue, so that the list compared below holds just what stashing building 1
        // raises. The comparison is ordered: the population changes before the building is
        // reported as moved.
        game.Dispatch();
        game.Do(new MoveBuildingToStashData(1));
        Assert.Equal([new CityModelEvents.OnPopulationChanged(), new CityModelEvents.OnBuildingMovedToInventory(1, 1)], game.Dispatch());
        Assert.Equal([1], city.GetBuildingsInInventory().Select(building => building.InstanceId));
    }

    /// <summary>
    /// Follows 15 iron and 10 gems through two upgrades of 10 iron. The first leaves 5 iron, and
    /// the second takes those 5 and all 10 gems for the 5 that are missing.
    /// </summary>
    [Fact]
    public void A_fulfilled_task_raises_the_building()
    {
        var game = Game((Iron, 15), (Articles.Gems, 10));
        Spawn(game, 1, parcel: 1);
        game.Refuse(new UpgradeBuildingData(1));

        // The task opens a second from now. Until then the upgrade is refused, and a building with
        // a task cannot go into the inventory either.
        GiveTask(game, availableFrom: Start.AddSeconds(1));
        game.Refuse(new UpgradeBuildingData(1));
        game.Refuse(new MoveBuildingToStashData(1));
        game.Pass(TimeSpan.FromSeconds(1));
        // Gems only fill a gap in the stock. With 15 iron for a price of 10 nothing is missing, so
        // the paid variant is refused and the plain one works.
        game.Refuse(new UpgradeBuildingForGemsData(1));
        game.Do(new UpgradeBuildingData(1));
        Assert.Contains(new CityModelEvents.OnBuildingUpgraded(1), game.Dispatch());

        GiveTask(game, availableFrom: Start);
        game.Refuse(new UpgradeBuildingData(1));
        game.Do(new UpgradeBuildingForGemsData(1));
        Assert.Contains(new CityModelEvents.OnBuildingLeveledUp(1), game.Dispatch());
        // Two upgrades take the cottage from level 1 to 3, and its population grows with it from
        // 10 to 30.
        Assert.Equal(
            (3, 30), (game.Model.Get<CityLoopModel>().GetBuildingByInstanceId(1)!.Level, game.Model.Get<CityLoopModel>().Population));
        Assert.Equal((0, 0), (Amount(game, Iron), Amount(game, Articles.Gems)));
    }

    [Fact]
    public void A_task_is_sped_up_or_replaced()
    {
        var game = Game((Articles.Gems, 100));
        var city = game.Model.Get<CityLoopModel>();
        Spawn(game, 1, parcel: 1);
        GiveTask(game, Start.AddHours(1));
        game.Refuse(new ReplaceUpgradeTaskData(1));
        game.Do(new SpeedUpUpgradeTaskData(1));
        // An hour of waiting costs 13 gems, 100 - 87. A second speed-up is refused because no wait
        // is left.
        Assert.Equal(87, Amount(game, Articles.Gems));
        game.Refuse(new SpeedUpUpgradeTaskData(1));

        game.Do(new ReplaceUpgradeTaskData(1));
        // Asks at the exact instant to which the remaining time runs, when replacing is still not
        // allowed.
        Assert.False(city.CanReplaceUpgradeTask(Start + city.RemainingTimeToNextUpgradeTaskReplacement(Start)));

        // A replaced task is gone until the server sends another, so a new one is given before the
        // next replacement. Gold is not accepted, a video works once, and gems still work after
        // the video is used up.
        GiveTask(game, Start);
        game.Refuse(new ReplaceUpgradeTaskInstantlyData(1, Articles.Gold));
        game.Do(new ReplaceUpgradeTaskInstantlyData(1, Articles.VideoReward));
        GiveTask(game, Start);
        game.Refuse(new ReplaceUpgradeTaskInstantlyData(1, Articles.VideoReward));
        game.Do(new ReplaceUpgradeTaskInstantlyData(1, Articles.Gems));
        Assert.Null(city.GetBuildingByInstanceId(1)!.UpgradeTask);
    }

    [Fact]
    public void Parcels_come_up_for_sale_in_waves_by_level()
    {
        var game = Game((Articles.Gold, 1_000_000), (50, 1000));
        var city = game.Model.Get<CityLoopModel>();
        Assert.Equal([3, 4], ForSale(city));
        // Parcel 1 is already owned and 12345 does not exist. The gem purchase of 3 is refused
        // although the plain purchase with the same stock goes through next.
        game.Refuse(new ParcelPurchaseData(1));
        game.Refuse(new ParcelPurchaseData(12345));
        game.Refuse(new ParcelPurchaseForGemsData(3));

        game.Do(new ParcelPurchaseData(3));
        game.Do(new ParcelPurchaseData(4));
        Assert.Equal(1, city.CurrentParcelWave);

        // Buying both parcels does not open the next wave; a claimed quest does. The quest is set
        // to its last milestone and the claim is raised by hand, after a Dispatch that clears away
        // earlier events.
        var quest = game.Model.Get<RegionModel>().GetQuest(RegionQuestConsts.TrainDeconstruct)!;
        quest.Milestone = quest.MilestoneCount;
        game.Dispatch();
        game.Model.EventAggregator.Trigger(new RegionEvents.OnRegionQuestClaimed(quest.QuestId, quest.Milestone, quest.Progress));
        Assert.Contains(new CityEvents.OnParcelWaveChanged(2), game.Dispatch());
        Assert.Equal([5], ForSale(city));

        // Parcel 6 belongs to the open wave but needs a higher level than 6. Two level-ups, paid
        // from the added experience, bring it into the list beside 5.
        game.Model.Get<WarehouseModel>().Add(new Article(Articles.Xp, 1_000_000));
        game.Run(new PlayerLevelUpInput());
        game.Run(new PlayerLevelUpInput());
        game.Dispatch();
        Assert.Equal([5, 6], ForSale(city));
    }

    [Fact]
    public void A_bought_building_comes_from_the_server()
    {
        var game = Game((Iron, 4), (Articles.Gems, 12));
        var city = game.Model.Get<CityLoopModel>();
        game.Refuse(new PurchaseBuildingData(71, 1));
        game.Refuse(new PurchaseBuildingData(12345, 1));
        game.Do(new PurchaseBuildingForGemsData(71, 1));
        // Paying lowers the offer's count but adds no building. That happens when the spawn
        // message arrives, as with building 8 below.
        Assert.Equal((1, 0, 0), (city.GetOfferById(71)!.AvailableCount, city.GetCityBuildings().Count, Amount(game, Articles.Gems)));

        game.Model.Get<WarehouseModel>().Add(new Article(Iron, 10));
        game.Do(new PurchaseBuildingData(71, 1));
        Assert.DoesNotContain(city.GetBuildingsShopOffersForRegion(1), offer => offer.OfferId == 71);

        Spawn(game, 8, parcel: 1);
        Assert.True(city.GetBuildingByInstanceId(8)!.IsNew);
        Assert.Contains(new CityModelEvents.OnBuildingAdded(8), game.Dispatch());
    }

    /// <summary>
    /// Level 99 falls back to the first sprite instead of failing.
    /// </summary>
    [Theory]
    [InlineData(1, "building/cottage:1")]
    [InlineData(3, "building/cottage:2")]
    [InlineData(99, "building/cottage:1")]
    public void A_building_shows_its_level(int level, string sprite) =>
        Assert.Equal(sprite, Game().Model.Definitions.Get<CityLoopBuildingDefinition>(Cottage).GetSpriteId(level));

    static TestGame Game(params (int, int)[] stock) =>
        new(Given.Level(6), Given.Stock(stock), ("city_loop", new CityLoopSessionData { Parcels = [1, 2] }));

    static void Spawn(TestGame game, int instanceId, int parcel) => game.Receive("CityLoop:Building:Spawn", new
    {
        CityBuilding = new CityLoopBuildingSessionData { InstanceId = instanceId, DefinitionId = Cottage, ParcelNumber = parcel },
    });

    /// <summary>
    /// The task is for building 1 and asks for 10 iron, so a test that calls this must have spawned
    /// that building first.
    /// </summary>
    static void GiveTask(TestGame game, DateTime availableFrom) => game.Receive("CityLoop:Building:UpgradeTask", new
    {
        BuildingId = 1,
        UpgradeTask = new CityBuildingUpgradeTask { AvailableFrom = availableFrom, RequiredArticles = [new Article(Iron, 10)] },
    });

    static IEnumerable<int> ForSale(CityLoopModel city) => city.ParcelsForSale.Select(parcel => parcel.Id);
    static int Amount(TestGame game, int articleId) => game.Model.Get<WarehouseModel>().GetAmount(articleId);
}
