/*
 * Turns the purchase of a subscription pack into daily gifts, with two notes per pack: how many
 * gifts are left and when the next is due. Join listens for purchases and fills the notes.
 * Replenish takes off each day that is due, and Deliver sends them as one gift.
 */
namespace Hollowmere.Server;

/// <summary>Gives a gift a day for a pack that is a subscription. Those for the days on which the player was away come together.</summary>
sealed class Subscriptions(GameServer server) : Life
{
    readonly List<OfferSpecialPackDefinition> _packs =
        server.Definitions.Get<OfferSpecialPackDefinition>(pack => pack.SubscriptionRewardCount > 0) ?? [];

    public override void Join(Player player) => player.EventAggregator.Register<ShopEvents.OnSpecialOfferPurchased>(bought =>
    {
        if (_packs.Find(pack => pack.Id == bought.PackId) is not { } pack) return;
        // A purchase while gifts are left only adds to them; a new due time could pay today's gift
        // twice.
        if (player.Notes[Left(pack)] == 0) player.Notes.Postpone(Next(pack), player.Time);
        player.Notes[Left(pack)] += pack.SubscriptionRewardCount;
    });

    public override void Replenish(Player player)
    {
        foreach (var pack in _packs)
        {
            int days = 0;
            for (; player.Notes[Left(pack)] > 0 && player.Notes.IsDue(Next(pack)); days++)
            {
                player.Notes[Left(pack)]--;
                // Counts on from the noted day and not from now, so missed days are found one by
                // one: due on the 2nd and seen on the 4th gives three.
                player.Notes.Postpone(Next(pack), player.Notes[Next(pack)].FromUnix().Date.AddDays(1));
            }
            if (days > 0) Deliver(player, pack, days);
        }
    }

    static void Deliver(Player player, OfferSpecialPackDefinition pack, int days)
    {
        // What remains after this delivery. With 7 gifts a pack, 6 left gives Ordering 1 and 0
        // left gives 7.
        int left = (int)player.Notes[Left(pack)];
        var all = new Reward([.. Enumerable.Repeat(pack.SubscriptionReward, days)]);
        var gift = Grants.Wrap(player, player.Model.ScaleRewardByPlayerRegion(all));
        gift.Gift!.Metadata = new GiftMetadataEnvelope<SubscriptionGiftMetadata>
        {
            Category = GiftMetadataCategory.Subscription,
            Data = new()
            {
                Ordering = pack.SubscriptionRewardCount - left % pack.SubscriptionRewardCount,
                Days = days,
                SpecialOfferPackDefinitionId = pack.Id,
            },
        };
        player.Send(gift);
    }

    static string Left(OfferSpecialPackDefinition pack) => $"subscription.{pack.Id}.left";
    static string Next(OfferSpecialPackDefinition pack) => $"subscription.{pack.Id}.next";
}
