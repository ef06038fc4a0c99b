namespace Hollowmere.Server;

/// <summary>Takes bonus coins, which the game cannot do itself, and tells it what they have bought.</summary>
sealed class CoinPurchases : Life
{
    const int NotEnoughCoins = ShopErrors.InsufficientResources;

    public CoinPurchases(GameServer server)
    {
        After<BuySpecialOfferCommandInput>((player, command) => Settle(
            player, server.Definitions.Get<OfferSpecialPackDefinition>(command.PackId).Price,
            new SpecialOfferPayload(command.OfferId, command.PackId)));
        After<TemporaryDispatcherHireInput>((player, command) => Settle(
            player, server.Definitions.Get<OfferTemporaryDispatcherDefinition>(command.DefinitionId).Price,
            new TemporaryDispatcherPayload(command.DefinitionId)));
        After<PurchaseMarketOfferData>((player, command) =>
        {
            var offer = player.Model.Get<MarketModel>().GetById(command.MarketId)?.GetOffer(command.Slot);
            if (offer?.GetPrice(command.ArticleId) is { } price)
                Settle(player, price, new MarketPayload(offer.Id, command.MarketId, command.Slot, offer.Reward));
        });
    }

    static void Settle<T>(Player player, Article price, T payload) where T : TransactionPayload
    {
        if (!price.IsOrvelCoins()) return;
        int balance = player.Model.Get<BonusCoinsModel>().BalanceAmount - price.Amount;
        string id = Guid.NewGuid().ToString();
        player.Send(new TransactionCreatedData
        {
            Transaction = new() { TransactionId = id, IsConsumable = balance >= 0, Payload = TransactionPayloadEnvelope.Of(payload) },
        });
        player.Send(balance >= 0
            ? new BalanceUpdatedData { BalanceAmount = balance }
            : new TransactionUpdatedData { TransactionId = id, Status = NotEnoughCoins });
        player.Send(new PendingStatusUpdatedData { HasPendingTransaction = false });
    }
}
