namespace Hollowmere.Server;

/// <summary>Brings a gift a day for a pack that is a subscription. What came while the player was away waits for him.</summary>
sealed class Subscriptions(GameServer server) : Life
{
    readonly List<OfferSpecialPackDefinition> _packs =
        server.Definitions.Get<OfferSpecialPackDefinition>(pack => pack.SubscriptionRewardCount > 0) ?? [];

    public override void Join(Player player) => player.EventAggregator.Register<ShopEvents.OnSpecialOfferPurchased>(bought =>
    {
        if (_packs.Find(pack => pack.Id == bought.PackId) is not { } pack) return;
        if (player.Notes[Left(pack)] == 0) player.Notes.PutOff(Next(pack), player.Time);
        player.Notes[Left(pack)] += pack.SubscriptionRewardCount;
    });

    public override void Tend(Player player)
    {
        foreach (var pack in _packs)
            while (player.Notes[Left(pack)] > 0 && player.Notes.IsDue(Next(pack))) Deliver(player, pack);
    }

    static void Deliver(Player player, OfferSpecialPackDefinition pack)
    {
        int left = (int)--player.Notes[Left(pack)];
        player.Notes.PutOff(Next(pack), player.Notes[Next(pack)].FromUnix().Date.AddDays(1));
        var gift = Grants.Wrap(player, player.Model.ScaleRewardByPlayerRegion(pack.SubscriptionReward));
        gift.Gift!.Metadata = new GiftMetadataEnvelope<SubscriptionGiftMetadata>
        {
            Category = GiftMetadataCategory.Subscription,
            Data = new()
            {
                Ordering = pack.SubscriptionRewardCount - left % pack.SubscriptionRewardCount,
                SpecialOfferPackDefinitionId = pack.Id,
            },
        };
        player.Send(gift);
    }

    static string Left(OfferSpecialPackDefinition pack) => $"subscription.{pack.Id}.left";
    static string Next(OfferSpecialPackDefinition pack) => $"subscription.{pack.Id}.next";
}
