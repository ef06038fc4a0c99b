namespace Hollowmere.Models.Markets;

/// <summary>What a market's purchase limit counts.</summary>
public enum PurchaseLimiter
{
    /// <summary>Purchases.</summary>
    Count = 0,

    /// <summary>Offers that can't be bought again yet.</summary>
    Cooldown = 1,
}

[Table("market")]
public sealed class MarketDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>Negative for a market without limit.</summary>
    [Column("total_purchase_limit")] public int TotalPurchaseLimit { get; init; }

    /// <summary>0 for a market that sells nothing for a video.</summary>
    [Column("video_reward_id")] public int VideoRewardId { get; init; }

    [Column("limit_behaviour")] public PurchaseLimiter Limiter { get; init; }

    /// <summary>The slot list whose number of slots is the purchase limit; 0 for none.</summary>
    [Column("slot_list_id")] public int SlotListId { get; init; }

    [Column("drop_chances")] public string? DropChancesRaw { get; init; }

    public int Key => Id;
    public VideoRewardDefinition? VideoReward => field ??= Definitions.Find<VideoRewardDefinition>(VideoRewardId);

    public WeightedReward DropChances
    {
        get
        {
            if (field.IsEmpty() && !string.IsNullOrEmpty(DropChancesRaw)) field = Parser.DeserializeObject<Reward>(DropChancesRaw);
            return field;
        }
    }
}

/// <summary>How the shop shows a market's offer.</summary>
[Table("market_offer_presentation")]
public sealed class MarketOfferPresentationDefinition : DefinitionBase, ISingleKeyDefinition
{
    Color? _backgroundColor;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }

    /// <summary>The template of the offer's view.</summary>
    [Column("shop_element")] public string? ShopElement { get; init; }

    [Column("ui_background_color")] public string? BackgroundColorRaw { get; init; }
    [Column("background_sprite_id")] public string? BackgroundImage { get; init; }
    [Column("ui_offer_image")] public string? OfferImageRaw { get; init; }
    [Column("offer_presentation_id")] public int OfferPresentationId { get; init; }

    public int Key => Id;
    public string OfferImage => OfferImageRaw?.ToLowerInvariant() ?? "";
    public Color BackgroundColor => _backgroundColor ??= ColorUtils.FromHexStringOrWhite(BackgroundColorRaw);
}
