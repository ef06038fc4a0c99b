namespace Hollowmere.Models.Markets;

public static class MarketEvents
{
    /// <summary>The server has sent new data for the market.</summary>
    public readonly record struct OnMarketChanged(string MarketId) : IEvent;

    /// <param name="ArticleId">The article with which the offer was paid.</param>
    public readonly record struct OnMarketOfferPurchased(string MarketId, int Slot, int ArticleId) : IEvent;

    public readonly record struct OnMarketSoldOut(string MarketId) : IEvent;
}

public static class MarketErrors
{
    public const int NotAvailable = 5800;
    public const int InvalidOffer = 5810;
    public const int SoldOut = 5820;
    public const int NotEnoughArticles = 5830;
}
