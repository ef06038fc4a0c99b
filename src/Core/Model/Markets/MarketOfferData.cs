namespace Hollowmere.Models.Markets;

public sealed class MarketOfferData(MarketData market, MarketOfferSessionData data, MarketOfferPresentationDefinition? presentation)
{
    const int Unlimited = -1;

    public MarketData Market { get; } = market;
    public MarketOfferPresentationDefinition? Presentation { get; } = presentation;
    public string? Id { get; } = data.Id;

    /// <summary>Identifies the offer within its market.</summary>
    public int Slot { get; } = data.Slot;

    public int Priority { get; } = data.Priority;

    /// <summary>The possible prices, of which one has to be paid.</summary>
    public IReadOnlyList<Article> Prices { get; } = data.Prices is { } prices ? [.. prices] : [data.Price];

    public Reward Reward { get; } = data.Reward;

    /// <summary>Seconds until the offer can be bought again.</summary>
    public int Cooldown { get; } = data.Cooldown;

    public DateTime LastPurchasedAt { get; private set; } = data.LastPurchasedAt;

    /// <summary>-1 for an offer without limit.</summary>
    public int AvailabilityCount { get; } = data.AvailabilityCount;

    public int PurchasedCount { get; private set; } = data.PurchasedCount;
    public DateTime AvailableFrom { get; } = data.AvailableFrom;

    public DateTime PurchasableAt => LastPurchasedAt.AddSeconds(Cooldown);
    public int CurrentlyAvailableCount => AvailabilityCount - PurchasedCount;

    public bool IsLimited() => AvailabilityCount != Unlimited || Cooldown != 0;
    public bool IsPurchasable() => AvailabilityCount == Unlimited || PurchasedCount < AvailabilityCount;

    /// <summary>
    /// Whether the offer can be bought: depending on what the market's limit counts, its cooldown or its number of purchases decides.
    /// </summary>
    public bool IsPurchasable(DateTime time) => Market.Definition.Limiter switch
    {
        PurchaseLimiter.Cooldown => PurchasableAt <= time,
        PurchaseLimiter.Count => IsPurchasable(),
        _ => false,
    };

    /// <summary>Returns the price in this article; if there are several, the last one.</summary>
    public Article? GetPrice(int articleId)
    {
        Article? found = null;
        foreach (var price in Prices)
            if (price.Id == articleId) found = price;
        return found;
    }

    public void Purchase(DateTime purchasedAt)
    {
        LastPurchasedAt = purchasedAt;
        PurchasedCount++;
    }

    internal MarketOfferSessionData Export() => new()
    {
        Id = Id,
        Slot = Slot,
        Priority = Priority,
        PresentationId = Presentation?.Id ?? 0,
        Prices = [.. Prices],
        Reward = Reward,
        AvailableFrom = AvailableFrom,
        AvailabilityCount = AvailabilityCount,
        Cooldown = Cooldown,
        LastPurchasedAt = LastPurchasedAt,
        PurchasedCount = PurchasedCount,
    };
}
