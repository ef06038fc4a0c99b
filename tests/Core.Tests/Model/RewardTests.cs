using Hollowmere.Models.Boosts;
using Hollowmere.Models.City;
using Hollowmere.Models.Commodities;
using Hollowmere.Models.Consumable;
using Hollowmere.Models.Containers;
using Hollowmere.Models.RewardPools;
using Hollowmere.Models.UnlockedContents;

namespace Hollowmere.CoreTests.Model;

/// <summary>What becomes of a reward in the models that keep its items.</summary>
public sealed class RewardTests
{
    [Theory]
    [InlineData(RewardOptions.None, 3)]
    [InlineData(RewardOptions.DoubleReward, 6)]
    [InlineData(RewardOptions.ApplyBoosts, 5)]
    [InlineData(RewardOptions.All, 10)]
    public void Articles_are_boosted_and_rounded_up_and_then_doubled(RewardOptions options, int amount)
    {
        var game = Game();
        game.Model.Get<BoostModel>().Add(73, 60);
        Assert.Equal(RewardContent.Article, game.Model.AddReward(new Reward([new Article(Articles.Gems, 3)]), options));
        Assert.Equal(amount, game.Model.Get<WarehouseModel>().GetAmount(Articles.Gems));
    }

    [Fact]
    public void Each_item_goes_to_the_model_that_keeps_its_kind()
    {
        var game = Game();
        var content = game.Model.AddReward(
            Reward.Of(
            [
                new(ItemCategory.Boost, 73, 60, 0), new(ItemCategory.EndlessBoost, 74, 0, 0), new(ItemCategory.Consumable, 5, 2, 0),
                new(ItemCategory.Commodity, 1, 4, 0), new(ItemCategory.UnlockedContent, 1, 30, 0), new(ItemCategory.Train, 1, 1, 0),
            ]),
            RewardOptions.None);

        Assert.Equal(RewardContent.Train, content & RewardContent.Train);
        Assert.Equal(TestGame.Start.AddSeconds(60), game.Model.Get<BoostModel>().Get(73)?.ExpiresAt);
        Assert.Equal(DateTime.MaxValue, game.Model.Get<BoostModel>().Get(74)?.ExpiresAt);
        Assert.Equal((2, 4), (game.Model.Get<ConsumableModel>().ById(5), game.Model.Get<CommodityModel>().Get(1)?.AcquiredCount));
        Assert.True(game.Model.Get<UnlockedContentModel>().IsClaimed(1, out var claimedAt));
        Assert.Equal(TestGame.Start.AddSeconds(30), claimedAt);
    }

    [Fact]
    public void What_only_the_server_can_grant_is_announced_once()
    {
        var game = Game();
        var reward = Reward.Of(
        [
            new(ItemCategory.Container, 1, 1, 0), new(ItemCategory.Container, 2, 1, 0), new(ItemCategory.CityBuilding, 1, 1, 0),
            new(ItemCategory.RewardPool, 2, 1, 0), new(ItemCategory.RewardPool, 2, 2, 0), new(ItemCategory.RewardPool, 3, 1, 0),
        ]);
        game.Model.AddReward(reward, RewardOptions.None);

        var events = game.Dispatch();
        Assert.Equal([new ContainerEvents.OnContainerExpected(), new CityModelEvents.OnBuildingExpectedToInventory()], events.SkipLast(1));
        var pools = Assert.IsType<RewardPoolEvents.OnPoolExpected>(events[^1]).RewardPools;
        Assert.Equal([new Item(ItemCategory.RewardPool, 2, 3, 0), new Item(ItemCategory.RewardPool, 3, 1, 0)], pools);
        Assert.Equal(reward, Assert.Single(game.Environment.Rewards).Reward);
    }

    [Theory]
    [InlineData(60, 1, 0)]
    [InlineData(3600, 1, 13)]
    [InlineData(3600, 3, 39)]
    public void Skipping_time_is_free_at_the_end_and_cheaper_by_the_hour(int seconds, int coefficient, int gems) =>
        Assert.Equal(new Article(Articles.Gems, gems), Game().Model.GetSpeedUpPrice(seconds, coefficient));

    [Fact]
    public void Skipping_time_costs_the_same_in_the_game_and_on_the_server_whose_clock_knows_only_seconds()
    {
        var game = Game();
        var second = game.Environment.ServerTime = new(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);
        int[] waits = [.. Enumerable.Range(1, 7200)];
        int[] Prices() => [.. waits.Select(wait => game.Model.GetSpeedUpPrice(second.AddSeconds(wait), 1).Amount)];

        int[] onServer = Prices();
        game.Environment.ServerTime = second.AddMilliseconds(900);
        Assert.Equal(onServer, Prices());
    }

    [Fact]
    public void Opened_containers_wait_in_order_until_they_are_shown()
    {
        var game = Game();
        var containers = game.Model.Get<ContainerModel>();
        containers.Add([new ContainerContents(1, null, [new Article(2, 1)]), new ContainerContents(2, null, [])]);
        containers.Add([new ContainerContents(3, null, [])]);
        Assert.Equal([1, 2, 3], containers.ReceivedContainers.Select(content => content.InstanceId));

        game.Dispatch();
        game.Model.CommandProcessor.Process(new RemoveContainerInput(2));
        game.Model.CommandProcessor.Process(new RemoveContainerInput(2));
        game.Model.CommandProcessor.Process(new RemoveAllContainersInput());
        Assert.Empty(containers.ReceivedContainers);
        Assert.Equal(
            [
                .. new[] { 2, 1, 3 }.Select(id => (IEvent)new ContainerEvents.OnContainerRemoved(id)),
                new ContainerEvents.OnContainersClaimed()
            ],
            game.Dispatch());
    }

    [Fact]
    public void A_lucky_container_gives_what_the_server_has_left_in_it()
    {
        var containers = Game();
        var specific = containers.Model.Definitions.Get<ContainerDefinition>(5);
        Assert.Equal(specific.SpecificTrains, containers.Model.Get<ContainerModel>().GetRemainingTrains(5));

        containers.Receive("Container:Update", new { Container = new ContainerSessionData { Id = 5, RemainingTrains = [9] } });
        containers.Receive("Container:Update", new { Container = new ContainerSessionData { Id = 5, RemainingTrains = [8, 7] } });
        Assert.Equal([8, 7], containers.Model.Get<ContainerModel>().GetRemainingTrains(5));
    }

    [Fact]
    public void A_consumable_is_used_up_only_by_a_feature_that_knows_it()
    {
        var game = Game();
        var (consumables, used) = (game.Model.Get<ConsumableModel>(), 0);
        game.Refuse(new ConsumeConsumableInput(5), ConsumableErrors.NotEnoughConsumables);
        consumables.Change(5, 2);
        game.Do(new ConsumeConsumableInput(5));
        Assert.Equal(2, consumables.ById(5));

        consumables.RegisterConsumable("event_points", _ => new ValidationResult(used), _ => used++);
        game.Do(new ConsumeConsumableInput(5));
        game.Refuse(new ConsumeConsumableInput(5), 1);
        Assert.Equal((1, 1), (consumables.ById(5), used));
    }

    [Fact]
    public void A_commodity_moves_between_hand_and_slot_until_none_is_left()
    {
        var game = Game();
        var commodities = game.Model.Get<CommodityModel>();
        commodities.Add(1, 3);
        commodities.Assign(1, 1);
        commodities.Remove(1, 2, removeFromAssigned: true);
        commodities.Unassign(1, 2);
        Assert.Equal((2, 1), (commodities.Get(1)?.AcquiredCount, commodities.Get(1)?.AssignedCount));

        commodities.Remove(1, 2, removeFromAssigned: false);
        commodities.Remove(1, 1, removeFromAssigned: true);
        Assert.Empty(commodities.GetAll());
        commodities.Add(12345, 1);
        Assert.Null(commodities.Get(12345));
    }

    [Fact]
    public void An_unlock_with_a_delay_is_claimed_after_it()
    {
        var game = Game();
        var unlocks = game.Model.Get<UnlockedContentModel>();
        Assert.False(unlocks.AreClaimed([701, 12345], out var claimedAt));
        Assert.Equal(DateTime.MaxValue, claimedAt);

        game.Receive(
            "UnlockedContent:New",
            new { UnlockedContent = new UnlockedContentSessionData { DefinitionId = 701, UnlockedAt = TestGame.Start } });
        game.Run(new ClaimContentData(701));
        Assert.Equal((true, false), (unlocks.IsAdded(701), unlocks.IsClaimed(701, out _)));

        game.Pass(TimeSpan.FromSeconds(3600));
        game.Do(new ClaimContentData(701));
        Assert.True(unlocks.AreClaimed([701], out claimedAt));
        Assert.Equal(TestGame.Start.AddSeconds(3600), claimedAt);
    }

    static TestGame Game() => new(Given.Level(1), Given.Stock());
}
