namespace Hollowmere.Models.Shop;

/// <summary>What can be bought in a special offer.</summary>
[Table("offer_special_pack")]
public sealed class OfferSpecialPackDefinition : DefinitionBase, ISingleKeyDefinition
{
    public const string ShopReferenceIdTableName = "special";

    Reward? _reward, _orvelShopReward, _subscriptionReward;
    Article? _price;
    object? _filter;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("description_loca_key")] public string? DescriptionLocaKey { get; init; }

    /// <summary>-1 for any number.</summary>
    [Column("availability_count")] public int AvailableCount { get; init; }

    /// <summary>The product of the store; 0 when it is paid with an article.</summary>
    [Column("in_app_purchase_id")] public int InAppPurchaseId { get; init; }

    [Column("ui_background_color")] public string? UiBackgroundColorString { get; init; }
    [Column("ui_text_color")] public string? UiTextColorString { get; init; }
    [Column("ui_offer_sprite")] public string? UiOfferImage { get; init; }
    [Column("ui_offer_animated_asset")] public string? OfferAnimatedAsset { get; init; }
    [Column("orvel_shop_sprite_id")] public string? ShopSpriteId { get; init; }
    [Column("ui_badge_sprite")] public string? UiBadgeSpriteRaw { get; init; }
    [Column("ui_badge_text")] public string? UiBadgeText { get; init; }

    /// <summary>A pack of the same offer that must be bought first; 0 for none.</summary>
    [Column("required_pack_id")] public int RequiredPackId { get; init; }

    /// <summary>How long after the last purchase in the offer the pack can be bought, in seconds.</summary>
    [Column("delay_before_purchase")] public int DelayBeforePurchase { get; init; }

    [Column("rewards")] public string? RewardRaw { get; init; }
    [Column("orvel_shop_rewards")] public string? OrvelShopRewardRaw { get; init; }
    [Column("subscription_rewards")] public string? SubscriptionRewardRaw { get; init; }
    [Column("subscription_rewards_count")] public int SubscriptionRewardCount { get; init; }
    [Column("filter_type")] public string? FilterType { get; init; }
    [Column("filter")] public string? FilterRaw { get; init; }
    [Column("offer_presentation_id")] public int OfferPresentationId { get; init; }
    [Column("shop_element_override")] public string? ShopElementOverride { get; init; }
    [Column("price")] public string? PriceRaw { get; init; }

    public int Key => Id;
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);

    /// <summary>The additional reward if the pack is bought in the web shop.</summary>
    public Reward OrvelShopReward => _orvelShopReward ??= Parser.ParseReward(OrvelShopRewardRaw);

    /// <summary>One delivery of a subscription.</summary>
    public Reward SubscriptionReward => _subscriptionReward ??= Parser.ParseReward(SubscriptionRewardRaw);

    /// <summary>The price in an article; empty for a pack that is sold by the store.</summary>
    public Article Price =>
        _price ??= InAppPurchaseId != 0 || string.IsNullOrEmpty(PriceRaw) ? Article.Empty : Parser.DeserializeObject<Article>(PriceRaw);

    public Color UiBackgroundColor => ColorUtils.FromHexStringOrWhite(UiBackgroundColorString);
    public Color UiTextColor => ColorUtils.FromHexStringOrWhite(UiTextColorString);
    public string UiBadgeSprite => UiBadgeSpriteRaw?.ToLowerInvariant() ?? "";

    public bool IsAvailable(int purchasedCount) => AvailableCount == ShopModel.Unlimited || purchasedCount < AvailableCount;

    /// <summary>Returns the filter's values. Only to be called with the type that <see cref="FilterType"/> names.</summary>
    public T? GetFilterValue<T>() where T : class =>
        (_filter ??= string.IsNullOrEmpty(FilterRaw) ? null : Parser.DeserializeObject<T>(FilterRaw)) as T;

    /// <summary>The pack exists only in these stores.</summary>
    public sealed record PlatformFilter(List<string>? Available)
    {
        public const string Type = "platform";

        public bool IsAvailable(string platform) => Available?.Contains(platform) == true;
    }

    /// <summary>The pack is offered while the remaining progress of a milestone is between From and To, both included.</summary>
    public sealed record MilestoneFilter(int Id, int From, int To)
    {
        public const string Type = "milestone";
    }

    /// <summary>
    /// The pack is shown AfterDelay seconds after the offer began, until BeforePurchaseCount packs were bought (0 for no limit).
    /// </summary>
    public sealed record OpportunityFilter(int AfterDelay, int BeforePurchaseCount)
    {
        public const string Type = "opportunity";
    }
}
