namespace Hollowmere.Models.Markets;

public sealed class MarketsSessionData
{
    public List<MarketSessionData>? Markets { get; set; }
}

public sealed class MarketSessionData
{
    public string Id { get; set; } = "";
    public int DefinitionId { get; set; }
    public DateTime AvailableFrom { get; set; }

    /// <summary>DateTime.MinValue if the market never closes.</summary>
    public DateTime AvailableTo { get; set; }

    /// <summary>DateTime.MinValue if the market is never replaced.</summary>
    public DateTime ExpiresAt { get; set; }

    public DateTime NextVideoAdAt { get; set; }
    public List<MarketOfferSessionData> Offers { get; set; } = [];
}

public sealed class MarketOfferSessionData
{
    public string? Id { get; set; }
    public int Slot { get; set; }
    public int Priority { get; set; }
    public int PresentationId { get; set; }

    /// <summary>The only price if <see cref="Prices"/> is null.</summary>
    public Article Price { get; set; }

    /// <summary>The possible prices, of which one has to be paid.</summary>
    public Article[]? Prices { get; set; }

    public Reward Reward { get; set; }
    public DateTime AvailableFrom { get; set; }

    /// <summary>-1 for an offer without limit.</summary>
    public int AvailabilityCount { get; set; }

    /// <summary>Seconds until the offer can be bought again.</summary>
    public int Cooldown { get; set; }

    public DateTime LastPurchasedAt { get; set; }
    public int PurchasedCount { get; set; }
}
