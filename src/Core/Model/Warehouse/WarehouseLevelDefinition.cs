namespace Hollowmere.Models.Warehouse;

[Table("warehouse_level")]
public sealed class WarehouseLevelDefinition : DefinitionBase, ISingleKeyDefinition
{
    List<Article>? _upgradePrice;
    int _requiredPopulationLimit;

    [PrimaryKey, Column("level")] public int Level { get; init; }
    [Column("capacity")] public int Capacity { get; init; }
    [Column("upgrade_article_ids")] public string? UpgradeArticleIdsRaw { get; init; }
    [Column("upgrade_article_amounts")] public string? UpgradeArticleAmountsRaw { get; init; }

    /// <summary>The look of the building, from 1.</summary>
    [Column("visual")] public int VisualRepresentation { get; init; }

    public int Key => Level;

    /// <summary>The price of the upgrade to the next level.</summary>
    public IReadOnlyList<Article> UpgradePrice => ParsePrice();

    /// <summary>The population that the upgrade to the next level requires. It is not used up.</summary>
    public int RequiredPopulationLimit
    {
        get
        {
            ParsePrice();
            return _requiredPopulationLimit;
        }
    }

    /// <summary>Parses the price, and separates from it the required population, which is in the same columns.</summary>
    List<Article> ParsePrice()
    {
        if (_upgradePrice is not null) return _upgradePrice;

        var articles = DefinitionUtils.ParseArticles(
            DefinitionUtils.ParseInts(UpgradeArticleIdsRaw, ';'), DefinitionUtils.ParseInts(UpgradeArticleAmountsRaw, ';'));
        var population = articles.FindIndex(article => article.Id == Articles.Population);
        if (population >= 0)
        {
            _requiredPopulationLimit = articles[population].Amount;
            articles.RemoveAt(population);
        }

        return _upgradePrice = articles;
    }
}
