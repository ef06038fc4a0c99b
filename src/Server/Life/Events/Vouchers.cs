namespace Hollowmere.Server;

/// <summary>Each voucher that the player buys is a box with a market of its own.</summary>
sealed class Vouchers : Life
{
    public Vouchers(GameServer server) => After<PurchaseVoucherInput>((player, command) =>
    {
        string market = $"voucher.{command.DefinitionId}";
        var price = server.Definitions.Get<VoucherDefinition>(command.DefinitionId).Price;
        // The game may not have received the last box yet. While that one is full, the player gets the price back instead of another box.
        player.Send(player.Model.Get<MarketModel>().GetById(market)?.Offers.All(static offer => offer.PurchasedCount == 0) == true
            ? new ArticleReturnedData { Id = price.Id, Amount = price.Amount }
            : server.Life.OfType<NewOffers>().Single().New(player, market));
        player.Send(new VoucherReceivedData { Voucher = new(command.DefinitionId, market) });
    });

    /// <summary>Returns the price of the box if the player has taken nothing out of it.</summary>
    public override IEnumerable<Item> RemoveEvent(Player player, InitialData records, EventDefinition gone)
    {
        var held = records.Of<VouchersSessionData>()?.Vouchers;
        if (held?.Find(voucher => voucher.DefinitionId == gone.VoucherId) is not { } box) return [];
        held.Remove(box);
        var markets = records.Of<MarketsSessionData>()?.Markets ?? [];
        if (markets.Find(market => market.Id == box.MarketId) is not { } inside) return [];
        markets.Remove(inside);
        return inside.Offers.TrueForAll(offer => offer.PurchasedCount == 0)
            ? [player.Server.Definitions.Get<VoucherDefinition>(box.DefinitionId).Price]
            : [];
    }
}
