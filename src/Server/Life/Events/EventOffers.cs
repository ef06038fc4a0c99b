namespace Hollowmere.Server;

/// <summary>
/// The offers of an event come when the player takes part. They end with it, but a pass is sold as long as its rewards can be claimed.
/// </summary>
sealed class EventOffers(GameServer server) : Life
{
    readonly ILookup<int, OfferSpecialDefinition> _offers =
        server.Definitions.Get<OfferSpecialDefinition>()!.ToLookup(offer => offer.EventId);

    public override void Replenish(Player player)
    {
        foreach (var data in player.Events().Where(data => player.Plays(data.Id)))
            foreach (var offer in _offers[data.Id].Where(offer => player.Model.Get<ShopModel>().GetSpecialOfferById(offer.Id) is null))
                player.Send(
                    SpecialOffers.Make(player, offer.Id, offer.Metadata.IsRewardPass ? data.Activity.ExpiresAt : data.Activity.EndsAt));
    }
}
