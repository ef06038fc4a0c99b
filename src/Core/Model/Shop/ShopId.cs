namespace Hollowmere.Models.Shop;

/// <summary>Identifies a shop, or a tab of one. Ids that differ only in the market are equal, since a shop's market may change.</summary>
public readonly record struct ShopId(string? Id, int ContentCategory, string? MarketId)
{
    public static readonly ShopId Empty;

    public ShopId(int id, int contentCategory, string? marketId)
        : this(id.ToString(CultureInfo.InvariantCulture), contentCategory, marketId) { }

    public bool IsValid => !string.IsNullOrEmpty(Id) && ContentCategory > 0;
    public bool HasMarket => !string.IsNullOrEmpty(MarketId);

    public bool Equals(ShopId other) => Id == other.Id && ContentCategory == other.ContentCategory;
    public override int GetHashCode() => HashCode.Combine(Id, ContentCategory);
    public override string ToString() => $"Id:'{Id}' - ContentCategory:'{ContentCategory}' - MarketId:'{MarketId}'";
}
