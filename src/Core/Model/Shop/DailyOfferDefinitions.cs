namespace Hollowmere.Models.Shop;

[Table("offer_daily")]
public sealed class DailyOfferDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("priority")] public int Priority { get; init; }

    /// <summary>-1 for any number.</summary>
    [Column("availability_count")] public int AvailabilityCount { get; init; }

    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("shop_element")] public string? ShopElement { get; init; }
    [Column("ui_background_color")] public string? BackgroundColorRaw { get; init; }
    [Column("ui_offer_image")] public string? UiOfferImage { get; init; }
    [Column("offer_presentation_id")] public int OfferPresentationId { get; init; }

    public int Key => Id;
    public Color UiBackgroundColor => ColorUtils.FromHexStringOrWhite(BackgroundColorRaw);

    public bool IsAvailable(int purchasedCount) => AvailabilityCount == ShopModel.Unlimited || purchasedCount < AvailabilityCount;
}

public static class DailyOfferShopElement
{
    public const string ContainerWide = "container_wide";
}

/// <summary>How many daily offers there are from a level on.</summary>
[Table("offer_daily_slots")]
public sealed class OfferDailySlots : DefinitionBase
{
    [PrimaryKey, Column("level")] public int Level { get; init; }
    [Column("slots")] public int Slots { get; init; }
}
