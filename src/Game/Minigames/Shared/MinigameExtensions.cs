/*
 * Shared helpers for minigame pages: one opens the ticket shop or reports that it is sold out, the
 * other labels a play button.
 */
namespace Hollowmere.Minigames;

static class MinigameExtensions
{
    public static void ShowTicketShop(this PresentationContext context, int eventId)
    {
        if (!context.Shop.ShowTicketMini(eventId, "minigame.tickets"))
            context.Notifications.ShowTranslated("minigame.sold_out");
    }

    /// <summary>Labels a button with "Play" and the tickets that it costs.</summary>
    public static void SetPlayFor(this ButtonBehaviour button, Article price)
    {
        // A free game gets the bare label, without an amount or a ticket icon.
        if (price.Amount == 0) button.SetContent("ADV016".Translate());
        else button.SetContent($"{"ADV016".Translate()} - {price.Amount}",
            button.Context.Definitions.Get<ArticleDefinition>(price.Id).SpriteId);
    }
}
