namespace Hollowmere.Models.Shop;

/// <summary>A level of a content category's permanent dispatchers.</summary>
[Table("offer_permanent_dispatcher")]
public sealed class OfferPermanentDispatcherDefinition : DefinitionBase
{
    [Column("level")] public int Level { get; init; }
    [Column("content_category")] public int ContentCategory { get; init; }
    [Column("level_from")] public string LevelsFromRaw { get; init; } = "";
    [Column("article_id")] public string ArticleIdsRaw { get; init; } = "";
    [Column("article_amount")] public string ArticleAmountsRaw { get; init; } = "";
    [Column("slots_count")] public int SlotsCount { get; init; }

    /// <summary>The player levels from which the prices with the same index in <see cref="PriceArticles"/> may be paid.</summary>
    public IReadOnlyList<int> LevelsFrom => field ??= DefinitionUtils.ParseInts(LevelsFromRaw, ';');

    /// <summary>The possible prices of the level, of which one has to be paid.</summary>
    public IReadOnlyList<Article> PriceArticles => field ??=
        DefinitionUtils.ParseArticles(DefinitionUtils.ParseInts(ArticleIdsRaw, ';'), DefinitionUtils.ParseInts(ArticleAmountsRaw, ';'));
}

/// <summary>An offer to hire a temporary dispatcher.</summary>
[Table("offer_temporary_dispatcher")]
public sealed class OfferTemporaryDispatcherDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("article_id")] public int ArticleId { get; init; }
    [Column("article_amount")] public int ArticleAmount { get; init; }

    /// <summary>How long the dispatcher is hired, in seconds; negative for an unlimited time.</summary>
    [Column("duration")] public int Duration { get; init; }

    [Column("dispatcher_id")] public int DispatcherId { get; init; }
    [Column("ordering")] public int Ordering { get; init; }
    [Column("content_category")] public int ContentCategoryId { get; init; }

    public int Key => Id;
    public Article Price => new(ArticleId, ArticleAmount);
    public bool IsOrvelOffer => Id is DispatcherConsts.OrvelIdOfferId or DispatcherConsts.OrvelCoinsOfferId;
}
