namespace Hollowmere.Models.Factories;

/// <summary>What a factory makes.</summary>
[Table("product")]
public sealed class ProductDefinition : DefinitionBase
{
    /// <summary>The article that is made.</summary>
    [Indexed, Column("article_id")] public int Id { get; init; }

    [Indexed, Column("factory_id")] public int FactoryId { get; init; }
    [Column("priority")] public int Priority { get; init; }
}

/// <summary>How a product is made from a player level on.</summary>
[Table("product_level")]
public sealed class ProductLevelDefinition : DefinitionBase
{
    [Column("id")] public int Id { get; init; }
    [Indexed, Column("article_id")] public int ProductId { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("article_amount")] public int ArticleAmountRaw { get; init; }

    /// <summary>In seconds, before boosts.</summary>
    [Column("craft_time")] public int CraftTime { get; init; }

    [Column("article_amounts")] public string? ArticleAmountsRaw { get; init; }
    [Column("article_ids")] public string? ArticleIdsRaw { get; init; }

    /// <summary>What one order gives, before boosts.</summary>
    public Article Product => new(ProductId, ArticleAmountRaw);

    /// <summary>What one order uses up.</summary>
    public IReadOnlyList<Article> Articles => field ??=
        DefinitionUtils.ParseArticles(DefinitionUtils.ParseInts(ArticleIdsRaw, ';'), DefinitionUtils.ParseInts(ArticleAmountsRaw, ';'));
}
