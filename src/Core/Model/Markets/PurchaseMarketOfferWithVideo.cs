namespace Hollowmere.Models.Markets;

/// <param name="ArticleId">Which of the offer's prices is paid.</param>
/// <param name="PurchasedAt">When the player chose the offer, before the video.</param>
public readonly record struct PurchaseMarketOfferWithVideoData(string MarketId, int Slot, int ArticleId, DateTime PurchasedAt)
    : ICommandInputData;

[Command("Market:Offer:PurchaseWithVideoReward")]
public sealed class PurchaseMarketOfferWithVideo : CommandBase<GameModelContext, PurchaseMarketOfferWithVideoData>
{
    protected override ICommandOutputData? Execute(PurchaseMarketOfferWithVideoData input)
    {
        var markets = Context.Get<MarketModel>();
        if (markets.GetById(input.MarketId) is not { } market || !market.IsAvailable(input.PurchasedAt)) return null;
        if (market.GetOffer(input.Slot) is not { } offer || !offer.IsPurchasable(input.PurchasedAt)) return null;
        if (offer.GetPrice(input.ArticleId) is not { Id: Articles.VideoReward } || !market.TryVideoPurchase(Context.ServerTime))
            return null;

        markets.PurchaseOffer(input.MarketId, input.Slot, input.ArticleId, input.PurchasedAt);
        Context.AddReward(offer.Reward, RewardOptions.None);
        return CommandOutput.Server;
    }
}
