namespace Hollowmere.Models.Markets;

public static class MarketEvents
{
    /// <summary>The server has sent the market anew.</summary>
    public readonly record struct OnMarketChanged(string MarketId) : IEvent;

    /// <param name="MarketId">The market.</param>
    /// <param name="Slot">The offer.</param>
    /// <param name="ArticleId">In what it was paid.</param>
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
