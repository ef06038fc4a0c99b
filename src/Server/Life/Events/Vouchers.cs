namespace Hollowmere.Server;

/// <summary>In each box that the player buys is a market of its own.</summary>
sealed class Vouchers : Life
{
    public Vouchers(GameServer server) => After<PurchaseVoucherInput>((player, command) =>
    {
        string market = $"voucher.{command.DefinitionId}";
        player.Send(server.Life.OfType<NewOffers>().Single().New(player, market));
        player.Send(new VoucherReceivedData { Voucher = new(command.DefinitionId, market) });
    });
}
