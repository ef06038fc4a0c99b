using Definitions;
using Hollowmere.Models.Player;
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
        var boxes = items.Where(item => item.Id == ItemCategory.Container).SelectMany(item => Enumerable.Repeat(item.Value, item.Amount)).Select(box => _boxes.Open(player, box))
            .Concat(items.Where(item => item.Id == ItemCategory.Train).SelectMany(item => Enumerable.Repeat(item.Value, item.Amount)).Select(train => Boxes.Arrive(player, train)))
            .ToList();
        if (boxes.Count > 0) player.Send(new ContainerContentReceivedData { Containers = boxes });
    }
}
