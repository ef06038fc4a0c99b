/*
 * Checks upgrades, rewards, train limits and preferred trains of destinations. The tests start
 * from the same stock of a level 7 player with three trains and 2100 gold, which is exactly the
 * price of one upgrade.
 */
using Hollowmere.Models.Destinations;

namespace Hollowmere.CoreTests.Model;

public sealed class DestinationTests
{
    const int Forest = 132;
    const int LimitedForest = 701;

    readonly TestGame _game = new(
        ("player", new PlayerSessionData { PlayerLevel = 7 }),
        ("trains", new TrainsSessionData { Trains = [new(1, 101), new(2, 102), new(3, 103)] }),
        ("warehouse", new WarehouseSessionData { Level = 1, Articles = [new(Articles.Gold, 2100)] }));

    [Fact]
    public void An_upgraded_destination_gives_more()
    {
        var forest = _game.Model.Get<DestinationModel>().ById(Forest)!;
        // Gems only replace missing materials, and the gold is all there. The second plain upgrade
        // then fails on the player's level, not on the empty purse.
        _game.Refuse(new UpgradeDestinationForGemsInput(Forest), WarehouseErrors.NoMissingMaterials);
        _game.Do(new UpgradeDestinationInput(Forest));

        Assert.Equal((2, 2), (forest.Level, forest.ConditionMultiplier));
        Assert.Equal(0, _game.Model.Get<WarehouseModel>().GetAmount(Articles.Gold));
        _game.Refuse(new UpgradeDestinationInput(Forest), PlayerErrors.InsufficientLevel);
        _game.Refuse(new UpgradeDestinationInput(9), DestinationErrors.NotOwned);
    }

    [Fact]
    public void A_reward_improves_a_destination_that_nobody_has_looked_at_yet()
    {
        _game.Model.AddReward(new Reward(new Item(ItemCategory.DestinationMultiplier, Forest, 3, 0)), RewardOptions.None);
        Assert.Equal(3, _game.Model.Get<DestinationModel>().ById(Forest)!.Multiplier);
    }

    /// <summary>
    /// Two trains fill the limit, and the hour counts from the first of them. At 60 minutes and 1
    /// second the count starts again, so train 3 makes it 1, although train 2 left only some 50
    /// minutes ago.
    /// </summary>
    [Fact]
    public void A_limited_destination_takes_its_trains_and_then_waits_for_its_window()
    {
        _game.Do(new DispatchTrainToDestinationInput(1, LimitedForest));
        _game.Pass(TimeSpan.FromMinutes(10));
        _game.Do(new DispatchTrainToDestinationInput(2, LimitedForest));
        _game.Refuse(new DispatchTrainToDestinationInput(3, LimitedForest), DestinationErrors.TrainLimitReached);

        _game.Pass(TimeSpan.FromMinutes(50) + TimeSpan.FromSeconds(1));
        _game.Do(new DispatchTrainToDestinationInput(3, LimitedForest));
        Assert.Equal(1, _game.Model.Get<DestinationModel>().ById(LimitedForest)!.GetTrainLimitCount(_game.Environment.ServerTime));
    }

    [Fact]
    public void Preferred_trains_are_kept_until_they_are_dismantled()
    {
        var destinations = _game.Model.Get<DestinationModel>();
        _game.Do(new StorePreferredTrainsInput(Forest, [3, 1]));
        // One train that is not owned rejects the whole list, and the stored order 3, 1 stays.
        _game.Refuse(new StorePreferredTrainsInput(Forest, [2, 9]), TrainErrors.NotOwned);
        Assert.Equal([3, 1], destinations.ById(Forest)!.PreferredTrains);

        // Train 4 shares definition 103 with train 3, but preferences go by the train's own id, so
        // it does not take the place of the dismantled one.
        _game.Model.Get<TrainModel>().Add(new TrainSessionData(4, 103), markAsNew: false);
        _game.Do(new DismantleTrainInput(3));
        Assert.Equal([1], destinations.ById(Forest)!.PreferredTrains);
    }
}
