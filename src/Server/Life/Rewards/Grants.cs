using Definitions;
using Hollowmere.Models.Player;
using Hollowmere.Models.RewardPools;
using Hollowmere.Models.Shop;

namespace Hollowmere.Server;

/// <summary>Hands over what a reward promises and the player's models cannot grant themselves.</summary>
sealed class Grants(GameServer server) : Life
{
    readonly Boxes _boxes = new(server);

    /// <summary>The command grants only articles and unlocks.</summary>
    public override void Join(Player player) => player.EventAggregator.Register<PlayerEvents.OnPlayerLeveledUp>(evt =>
    {
        if (server.Definitions.Find<PlayerLevelDefinition>(evt.Level) is { } level)
            player.Owe(new(level.Reward.Where(item => item.Id is not (ItemCategory.Article or ItemCategory.UnlockedContent))));
    });

    public override void Tend(Player player)
    {
        var items = player.TakeOwed();
        IEnumerable<int> Each(ItemCategory kind) => items.Where(item => item.Id == kind).SelectMany(item => Enumerable.Repeat(item.Value, item.Amount));

        var boxes = Each(ItemCategory.Container).Select(box => _boxes.Open(player, box))
            .Concat(Each(ItemCategory.Train).Select(train => Boxes.Arrive(player, train))).ToList();
        if (boxes.Count > 0) player.Send(new ContainerContentReceivedData { Containers = boxes });
        foreach (int building in Each(ItemCategory.CityBuilding)) player.Send(Buildings.Give(player, building));
        var pools = Each(ItemCategory.RewardPool).Select(pool => Draw(player, pool)).ToList();
        if (pools.Count > 0) player.Send(new PoolUpdatedData { Pools = pools });
    }

    RewardInstance Draw(Player player, int pool)
    {
        var drawn = Server.Draw.One(player.Chance["pools"], server.Definitions.Get<RewardPoolDefinition>(pool).Reward, item => item.Weight);
        return new(0, pool, new(drawn with { Weight = 0 }));
    }
}
