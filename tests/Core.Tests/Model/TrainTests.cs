/*
 * Plays out train trips, speed-ups, upgrades, dismantling and job requirements in a whole TestGame
 * instead of testing a model alone. Tests seed session data, send inputs through Do, Run or
 * Refuse, move the clock with Pass, and then read TrainModel and WarehouseModel. The two models
 * are tied together: cargo, gems, gold and parts pass through the warehouse, so the stock set up
 * before an input decides whether it is accepted. Steps within a test build on each other and
 * cannot be reordered.
 */
namespace Hollowmere.CoreTests.Model;

public sealed class TrainTests
{
    const int Forest = 132;
    /// <summary>
    /// An article id. The train kind in these tests has the same number, 101, but the two are
    /// unrelated.
    /// </summary>
    const int Logs = 101;

    [Fact]
    public void A_train_brings_cargo_that_waits_until_the_warehouse_has_room()
    {
        var game = GameWith(new TrainSessionData(1, 101));
        var warehouse = game.Model.Get<WarehouseModel>();
        game.Do(new DispatchTrainToDestinationInput(1, Forest));
        game.Refuse(new DispatchTrainToDestinationInput(1, Forest), TrainErrors.EnRoute);
        game.Refuse(new UnloadTrainInput(1));

        game.Pass(TimeSpan.FromSeconds(30));
        // The trip time is over, yet the train still counts as en route until its cargo has been
        // unloaded.
        game.Refuse(new DispatchTrainToDestinationInput(1, Forest), TrainErrors.EnRoute);
        int cargo = game.Model.Get<TrainModel>().GetCargo(1).Amount;
        // Leaves room for a single unit, so the next unload is accepted but moves one unit and
        // keeps the rest on the train.
        warehouse.Add(new Article(102, warehouse.GetRemainingCapacity(Logs) - 1));

        game.Do(new UnloadTrainInput(1));
        Assert.Equal(cargo - 1, game.Model.Get<TrainModel>().GetCargo(1).Amount);
        game.Refuse(new UnloadTrainInput(1));

        // Frees 100 places, which is enough as long as the cargo is at most 101, since one unit is
        // already in the warehouse.
        warehouse.Remove(new Article(102, 100));
        game.Do(new UnloadTrainInput(1));
        Assert.Equal(cargo, warehouse.GetAmount(Logs));
        game.Do(new DispatchTrainToDestinationInput(1, Forest));
    }

    [Fact]
    public void Gems_end_a_trip_at_once()
    {
        var game = GameWith(new TrainSessionData(1, 101));
        game.Model.Get<WarehouseModel>().Add(new Article(Articles.Gold, 10_000));
        game.Run(new DispatchTrainToDestinationInput(1, 131));
        game.Refuse(new SpeedUpTrainInput(1));

        // The price for 5 minutes is 5 / 60 + 5 ^ 0.6, rounded up.
        game.Model.Get<WarehouseModel>().Add(new Article(Articles.Gems, 3));
        // 5 / 60 is about 0.08 and 5 ^ 0.6 about 2.63, together 2.71, so all three gems are spent.
        // No time passes before the unload below, which shows that the trip has really ended.
        game.Do(new SpeedUpTrainInput(1));

        Assert.Equal(0, game.Model.Get<WarehouseModel>().GetAmount(Articles.Gems));
        game.Do(new UnloadTrainInput(1));
    }

    [Fact]
    public void The_server_can_call_a_train_back()
    {
        var game = GameWith(new TrainSessionData(1, 101));
        game.Run(new DispatchTrainToDestinationInput(1, 131));
        game.Receive("Train:ReturnFromJob", new { TrainId = 1 });
        // The session has no train 99. Such a message must leave train 1 alone, which is unloaded
        // next.
        game.Receive("Train:ReturnFromJob", new { TrainId = 99 });
        game.Do(new UnloadTrainInput(1));
    }

    [Fact]
    public void An_upgrade_takes_parts_and_gold_and_makes_the_train_stronger()
    {
        var game = GameWith(new TrainSessionData(1, 101));
        var (trains, warehouse) = (game.Model.Get<TrainModel>(), game.Model.Get<WarehouseModel>());
        int power = trains.StatCalculator.GetBoostedPower(trains.GetById(1)!);
        var price = new List<Article>();
        trains.StatCalculator.TryGetUpgradePrice(trains.GetById(1)!, price, 1);
        // Stocks the exact price less one gold, so the refusal hangs on a single coin and the
        // accepted upgrade leaves nothing over.
        warehouse.Add([.. price.Select(article => article.Id == Articles.Gold ? article.WithAmount(article.Amount - 1) : article)]);
        game.Refuse(new UpgradeTrainInput(1));

        warehouse.Add(new Article(Articles.Gold, 1));
        game.Do(new UpgradeTrainInput(1));

        Assert.Equal((0, 0), (warehouse.GetAmount(Articles.CommonTrainPart), warehouse.GetAmount(Articles.Gold)));
        Assert.True(trains.StatCalculator.GetBoostedPower(trains.GetById(1)!) > power);
    }

    [Fact]
    public void Spare_trains_become_parts_but_one_of_each_kind_stays()
    {
        var game = GameWith(new(1, 101), new(2, 101) { Level = 4 }, new(3, 101), new(4, 102));
        var parts = new List<TrainData>();
        game.Model.Get<TrainModel>().GetMassDismantle(parts);
        // Of the three trains of kind 101, the one of level 4 is kept; train 4 is the sole one of
        // kind 102.
        Assert.Equal([1, 3], parts.Select(train => train.InstanceId));

        game.Refuse(new DismantleTrainInput(4), TrainErrors.CannotBeDismantled);
        game.Refuse(new DismantleTrainInput(9), TrainErrors.NotOwned);
        // Taking all three would leave no train of kind 101. The list below is refused for naming
        // the same train twice.
        game.Refuse(new DismantleTrainsInput([1, 2, 3]), TrainErrors.CannotBeDismantled);
        game.Refuse(new DismantleTrainsInput([1, 1]), TrainErrors.CannotBeDismantled);

        // Levels 1 to 4 are worth 2, 4, 6 and 8 parts, of which half come back.
        game.Do(new DismantleTrainInput(2));
        // 2 + 4 + 6 + 8 = 20, and half of that is 10.
        Assert.Equal(10, game.Model.Get<WarehouseModel>().GetAmount(Articles.CommonTrainPart));
        game.Do(new DismantleTrainsInput([3]));
        Assert.Equal(2, game.Model.Get<TrainModel>().Count);
    }

    // The player is in the region of ordering 2; the train is of region 1, rarity 1, era 1 and of power 5 or more.
    [Theory]
    [InlineData(true, "region;1")]
    [InlineData(false, "region;1000")]
    [InlineData(true, "relative_region;-1")]
    [InlineData(true, "relative_region;-9")]
    [InlineData(true, "last_regions;1")]
    [InlineData(false, "last_regions;0")]
    [InlineData(true, "rarity;4", "rarity;1")]
    [InlineData(false, "rarity;4", "power;1")]
    [InlineData(false, "power;500")]
    [InlineData(false, "era;2")]
    [InlineData(true, "specific_train_id;101", "era;1", "content_category;1")]
    [InlineData(false, "event;0")]
    [InlineData(true, "something_new;1")]
    public void A_train_is_matched_against_requirements(bool isMatch, params string[] requirements)
    {
        // Requirements of the same kind are alternatives, so rarity 4 or rarity 1 matches, while
        // different kinds must all hold, so rarity 4 with power 1 fails. A relative region counts
        // from the player's: 2 - 1 = 1 fits, and -9 still ends at the first region. An unknown
        // kind such as something_new does not rule a train out.
        var game = new TestGame(
            ("player", new PlayerSessionData { PlayerLevel = 10 }),
            ("trains", new TrainsSessionData { Trains = [new(1, 101)] }));
        Assert.Equal(
            isMatch,
            game.Model.Get<TrainModel>()
                .IsTrainSuitable(1, Definitions.DefinitionUtils.ParseJobRequirements(requirements), useBoosts: true));
    }

    static TestGame GameWith(params TrainSessionData[] trains) => new(
        ("trains", new TrainsSessionData { Trains = [.. trains] }), ("warehouse", new WarehouseSessionData { Level = 1 }));
}
