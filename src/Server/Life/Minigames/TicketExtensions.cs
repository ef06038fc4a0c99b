namespace Hollowmere.Server;

static class TicketExtensions
{
    /// <summary>Gives the player the first tickets of a kind, once. Must be called when a minigame that takes them opens.</summary>
    public static void GiveFirstTickets(this Player player, Article price)
    {
        var tickets = player.Model.Get<TicketModel>();
        if (tickets.Exists(price.Id)) return;
        var kind = player.Model.Definitions.Get<TicketDefinition>()!.First(kind => kind.ArticleId == price.Id);
        tickets.Add(price.WithAmount(kind.InitialCount), player.Time);
        tickets.Recalculate(price.Id, player.Time);
        player.Send(new TicketChangedData { Ticket = tickets.Export().Tickets.First(ticket => ticket.Category == kind.Category) });
    }
}
