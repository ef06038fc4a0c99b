namespace Hollowmere.Models.Shop;

/// <summary>Containers that the shop always sells.</summary>
[Table("offer_container")]
public sealed class OfferContainerDefinition : DefinitionBase, ISingleKeyDefinition
{
    /// <summary>The id of the offer that is free in the lesson of the second region.</summary>
    public const int LessonOffer = 4;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("priority")] public int Priority { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("price_article_id")] public int PriceArticleId { get; init; }
    [Column("price_article_amount")] public int PriceArticleAmount { get; init; }

    /// <summary>Seconds between two purchases; 0 for none.</summary>
    [Column("cooldown_duration")] public int CooldownDuration { get; init; }

    /// <summary>-1 for any number.</summary>
    [Column("availability_count")] public int AvailabilityCount { get; init; }

    [Column("containers")] public string? ContainersRaw { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }

    /// <summary>The product of the store; 0 when it is paid with an article.</summary>
    [Column("in_app_purchase_id")] public int InAppPurchaseId { get; init; }

    [Column("content_category")] public int ContentCategory { get; init; }
    [Column("offer_presentation_id")] public int OfferPresentationId { get; init; }

    public int Key => Id;
    public Article Price => new(PriceArticleId, PriceArticleAmount);
    public bool IsInApp => InAppPurchaseId != 0;
    public IReadOnlyList<int> Containers => field ??= DefinitionUtils.ParseInts(ContainersRaw, ';');
}
