/*
 * Turns a purchase order from the game into goods for the player. Create reads the request, runs
 * Take through the server and writes its refusal, if any, as the response. Take checks the session
 * and the order, then runs Deliver as a change of that player.
 */
namespace Hollowmere.Server;

/// <summary>No money is taken here. For the test store an order counts as paid at once; the game learns it with its next answer.</summary>
static class PaymentRequests
{
    const string Store = "test";

    public static async Task Create(GameServer server, HttpContext context)
    {
        var request = await Request.Read(server, context.Request);
        var refusal = await server.Run(() => Take(request));
        await Api.Write(context, new PaymentsServerResponse(refusal == 0, refusal == 0 ? null : new(refusal.ToString(), (int)refusal)));
    }

    static Refusal Take(Request request)
    {
        var (server, order) = (request.Server, request.Data<CreateMessage>());
        // The order carries its player as text, so the session's number is formatted independently
        // of culture. A body that can't be read gives null and is refused here, before the order
        // is used below.
        if (server.Accounts.Find(request.AccessToken, request.PlayerId) is not { } session
            || order?.PlayerId != session.Player.ToString(CultureInfo.InvariantCulture)) return Refusal.NoSession;
        if (!server.Options.TestStore || !Guid.TryParse(order.OrderId, out _) || !IsForSale(server, order)) return Refusal.NotHere;
        return server.Players.Change(session.Player, () => Deliver(server.Players[session.Player], order));
    }

    static bool IsForSale(GameServer server, CreateMessage order) => ReferenceId.ToReferenceId(order.ReferenceId) is { } reference
        && server.Definitions.Find<InAppPurchaseDefinition>(reference.InAppPurchaseId) is { } product && product.StoreId == order.StoreId;

    static Refusal Deliver(Player player, CreateMessage order)
    {
        string note = $"order {order.OrderId}";
        // An order id that was noted before succeeds without a second delivery, so the game may
        // repeat a request whose answer was lost.
        if (player.Notes[note] != 0) return Refusal.None;
        player.Notes[note] = 1;
        player.Send(new VerifiedPaymentClaimData { ReferenceId = order.ReferenceId!, TransactionId = order.OrderId!, Store = Store });
        player.Send(new ConsumePaymentData { OfferReference = order.ReferenceId! });
        player.Keep();
        return Refusal.None;
    }
}
