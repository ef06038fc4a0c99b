namespace Hollowmere.Models.Markets;

/// <summary>Gives a market's purchase limit, or null to leave it to the definition.</summary>
public delegate int? GetExternalLimit(MarketDefinition definition);

/// <summary>A set of offers that the server puts together and replaces. Its states follow from stored times.</summary>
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

    /// <summary>When the server makes a new one, if asked.</summary>
    public DateTime ExpiresAt { get; }

    /// <summary>When an offer may again be bought for a video.</summary>
    public DateTime NextVideoAt { get; set; }

    /// <summary>The server was asked for a new one already.</summary>
    public bool RefreshRequested { get; set; }

    /// <summary>Negative for none.</summary>
    public int PurchaseLimit => _getExternalLimit(Definition) ?? Definition.TotalPurchaseLimit;

    /// <summary>Not while the next offers are on their way: the server has them already, and would take another price.</summary>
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

    /// <summary>When the first offer can be bought again; the smallest date when one can be bought now.</summary>
    public DateTime GetEarliestCooldown(DateTime time) =>
        Offers.Select(offer => offer.PurchasableAt > time ? offer.PurchasableAt : DateTime.MinValue).DefaultIfEmpty().Min();

    /// <summary>Takes the chance to buy for a video, if there is one.</summary>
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
    /// <summary>Not once the server has put others in its place: a slot would then sell something else.</summary>
    public static bool Sells(this IMarketModel markets, MarketOfferData offer) => markets.GetById(offer.Market.Id) == offer.Market;

    public static bool IsNullOrEmpty(this MarketData? market) => market is null || market.Offers.Count == 0;
}
