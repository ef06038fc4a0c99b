namespace Hollowmere.Models.Shop;

/// <summary>Gems that the store sells.</summary>
[Table("offer_gem")]
public sealed class OfferGemDefinition : DefinitionBase, ISingleKeyDefinition
{
    public const string ShopReferenceIdTableName = "gem";

    Reward? _reward, _orvelShopReward;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("priority")] public int Priority { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("available_from")] public DateTime AvailableFrom { get; init; }

    /// <summary>DateTime.MinValue for an offer without end.</summary>
    [Column("available_to")] public DateTime AvailableTo { get; init; }

    /// <summary>The A/B test to whose players the offer is made; empty for an offer to all players.</summary>
    [Column("ab_test_category")] public string? AbTestCategory { get; init; }

    [Column("ab_test_version")] public int AbTestVersion { get; init; }
    [Column("in_app_purchase_id")] public int InAppPurchaseId { get; init; }
    [Column("sprite_id")] public string? SpriteIdRaw { get; init; }
    [Column("offer_presentation_id")] public int OfferPresentationId { get; init; }
    [Column("rewards")] public string? RewardRaw { get; init; }
    [Column("orvel_shop_rewards")] public string? OrvelShopRewardRaw { get; init; }

    public int Key => Id;
    public string SpriteId => SpriteIdRaw?.ToLowerInvariant() ?? "";
    public Reward Reward => _reward ??= Parser.ParseReward(RewardRaw);
    public Reward OrvelShopReward => _orvelShopReward ??= Parser.ParseReward(OrvelShopRewardRaw);
    public bool IsInApp => InAppPurchaseId != 0;
    public ReferenceId PaymentReferenceId => new(ShopReferenceIdTableName, 1, Id, InAppPurchaseId);

    public bool IsValid(DateTime time) => AvailableFrom <= time && (AvailableTo == DateTime.MinValue || AvailableTo > time);
}
