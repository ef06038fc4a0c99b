namespace Hollowmere.Models.Shop;

public sealed class ShopSessionData
{
    public List<ContainerOfferSessionData>? OfferContainers { get; set; }
    public DailyOfferSessionData? DailyOffer { get; set; }
    public ShopOfferWallData? OfferWall { get; set; }
    public MarketReferences GoldShop { get; set; }
}

/// <summary>How often a container offer was bought, and when last.</summary>
public sealed class ContainerOfferSessionData
{
    public int DefinitionId { get; set; }
    public DateTime LastBoughtAt { get; set; }
    public int Count { get; set; }

    public ContainerOfferSessionData Clone() => (ContainerOfferSessionData)MemberwiseClone();
}

public sealed class DailyOfferSessionData
{
    public string? MarketId { get; set; }
}

/// <summary>A market, and another one that takes its place for a while.</summary>
public struct MarketReferences
{
    public string? MarketId { get; set; }
    public string? OverrideMarketId { get; set; }
}
