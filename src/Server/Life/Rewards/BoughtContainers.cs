namespace Hollowmere.Server;

/// <summary>Delivers the containers that the player has bought.</summary>
sealed class BoughtContainers : Life
{
    public BoughtContainers(GameServer server) => After<BuyContainerInput>((player, command) =>
    {
        var offer = server.Definitions.Get<OfferContainerDefinition>(command.OfferId);
        int amount = offer.Price.IsArticle() ? command.Amount : 1;      // a container that costs no article is given one at a time
        player.QueueReward(new(offer.Containers.Select(container => new Item(ItemCategory.Container, container, amount, 0))));
    });
}
