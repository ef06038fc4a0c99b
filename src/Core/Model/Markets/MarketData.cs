namespace Hollowmere.Models.Markets;

/// <summary>Returns a market's purchase limit, or null to use the one of the definition.</summary>
public delegate int? GetExternalLimit(MarketDefinition definition);

/// <summary>
/// A set of offers that the server puts together and replaces. Whether it is open or expired follows from the stored times.
/// </summary>
public sealed class MarketData
{
    readonly GetExternalLimit _getExternalLimit;

    public MarketData(MarketSessionData data, IDefinitions definitions, GetExternalLimit getExternalLimit)
    {
        _getExternalLimit = getExternalLimit;
        Definition = definitions.Get<MarketDefinition>(data.DefinitionId);
        Id = data.Id;
        AvailableFrom = data.AvailableFrom;
        AvailableTo = OrNever(data.AvailableTo);
        ExpiresAt = OrNever(data.ExpiresAt);
        NextVideoAt = data.NextVideoAdAt;
        Offers = data.Offers.ConvertAll(offer =>
            new MarketOfferData(this, offer, definitions.Find<MarketOfferPresentationDefinition>(offer.PresentationId)));
    }

    public MarketDefinition Definition { get; }
    public IReadOnlyList<MarketOfferData> Offers { get; }
    public string Id { get; }
    public DateTime AvailableFrom { get; }
    public DateTime AvailableTo { get; }

    /// <summary>When the market may be replaced. The server does that only on request.</summary>
    public DateTime ExpiresAt { get; }

    /// <summary>When the player may next buy an offer by watching a video.</summary>
    public DateTime NextVideoAt { get; set; }

    /// <summary>Whether the server has already been asked to replace the market.</summary>
    public bool RefreshRequested { get; set; }

    /// <summary>Negative if there is no limit.</summary>
    public int PurchaseLimit => _getExternalLimit(Definition) ?? Definition.TotalPurchaseLimit;

    /// <summary>
    /// Whether the market is open. It is closed while the next offers are on their way: the server already has those, and would charge
    /// their prices.
    /// </summary>
    public bool IsAvailable(DateTime time) => AvailableFrom <= time && time < AvailableTo && !RefreshRequested;
    public bool HasExpired(DateTime time) => ExpiresAt <= time;

    public MarketOfferData? GetOffer(int slot) => Offers.FirstOrDefault(offer => offer.Slot == slot);

    /// <summary>Whether the market as a whole still sells.</summary>
    public PurchasableState IsPurchasable(DateTime time)
    {
        var limit = PurchaseLimit;
        if (limit < 0) return PurchasableState.OK;

        var (count, reached) = Definition.Limiter == PurchaseLimiter.Count
            ? (Offers.Sum(offer => offer.PurchasedCount), PurchasableState.ShopSoldOut)
            : (Offers.Count(offer => !offer.IsPurchasable(time)), PurchasableState.ShopOnCooldown);
        return count < limit ? PurchasableState.OK : reached;
    }

    /// <summary>Returns when the first offer can be bought again; DateTime.MinValue if one can be bought now.</summary>
    public DateTime GetEarliestCooldown(DateTime time) =>
        Offers.Select(offer => offer.PurchasableAt > time ? offer.PurchasableAt : DateTime.MinValue).DefaultIfEmpty().Min();

    /// <summary>
    /// Uses the purchase that is paid by watching a video, and starts its cooldown. Returns false if no such purchase is possible now.
    /// </summary>
    public bool TryVideoPurchase(DateTime time)
    {
        if (Definition.VideoReward is not { } video || NextVideoAt > time) return false;

        NextVideoAt = time.AddSeconds(video.CooldownDuration);
        return true;
    }

    public void RequestRefresh() => RefreshRequested = true;

    internal MarketSessionData Export() => new()
    {
        Id = Id,
        DefinitionId = Definition.Id,
        AvailableFrom = AvailableFrom,
        AvailableTo = OrUnset(AvailableTo),
        ExpiresAt = OrUnset(ExpiresAt),
        NextVideoAdAt = NextVideoAt,
        Offers = [.. Offers.Select(offer => offer.Export())],
    };

    static DateTime OrNever(DateTime time) => time == DateTime.MinValue ? DateTime.MaxValue : time;
    static DateTime OrUnset(DateTime time) => time.IsNever() ? DateTime.MinValue : time;
}

public static class MarketExtensions
{
    /// <summary>
    /// Whether the market still sells this offer. After the server has replaced the market, the offer's slot would sell something else.
    /// </summary>
    public static bool Sells(this IMarketModel markets, MarketOfferData offer) => markets.GetById(offer.Market.Id) == offer.Market;

    public static bool IsNullOrEmpty(this MarketData? market) => market is null || market.Offers.Count == 0;
}
