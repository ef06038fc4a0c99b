/*
 * Hands out and takes tickets as signed changes, which both go through Change: it updates the
 * player's ticket model and then sends the game the new state of that kind.
 */
using Hollowmere.Models;
using Hollowmere.Models.Tickets;

namespace Hollowmere.Server;

/// <summary>The game only checks that a ticket is there: handing out the first ones and taking them is done here.</summary>
static class TicketOffice
{
    public static void GiveFirstTickets(this Player player, Article price)
    {
        // Tickets that exist already are left alone, so repeated calls add nothing.
        if (!player.Model.Get<TicketModel>().Exists(price.Id)) Change(player, price.WithAmount(KindOf(player, price).InitialCount));
    }

    public static void TakeTickets(this Player player, Article price) => Change(player, price.WithAmount(-price.Amount));

    static TicketDefinition KindOf(Player player, Article price) =>
        player.Model.Definitions.Get<TicketDefinition>()!.First(kind => kind.ArticleId == price.Id);

    static void Change(Player player, Article change)
    {
        var tickets = player.Model.Get<TicketModel>();
        tickets.Add(change, player.Time);
        // Comes before the export below, so that the game receives the recalculated state.
        tickets.Recalculate(change.Id, player.Time);
        string category = KindOf(player, change).Category;
        player.Send(new TicketChangedData { Ticket = tickets.Export().Tickets.First(ticket => ticket.Category == category) });
    }
}
