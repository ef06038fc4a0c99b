namespace Hollowmere.Models.City;

[Table("city_loop_building")]
public sealed class CityLoopBuildingDefinition : DefinitionBase, ISingleKeyDefinition
{
    const int FirstVisual = 1;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("asset_name")] public string? AssetNameRaw { get; init; }

    /// <summary>Whether the look of the building depends on its level.</summary>
    [Column("has_visual_upgrade")] public bool HasVisualUpgrades { get; init; }

    [Column("max_level")] public int MaxLevel { get; init; }

    public int Key => Id;
    public string AssetName => AssetNameRaw?.ToLowerInvariant() ?? "";

    public CityLoopBuildingVisualUpgradeDefinition? GetVisualDefinition(int level) => Visuals.GetValueOrDefault(level);

    public int GetVisualLevel(int level) => GetVisualDefinition(level)?.Visual ?? FirstVisual;

    /// <summary>Returns the sprite of the building as it looks at this level.</summary>
    public string GetSpriteId(int level) => HasVisualUpgrades
        ? string.Create(CultureInfo.InvariantCulture, $"building/{AssetName}:{GetVisualLevel(level)}")
        : "building/" + AssetName;

    Dictionary<int, CityLoopBuildingVisualUpgradeDefinition> Visuals => field ??= ReadVisuals();

    Dictionary<int, CityLoopBuildingVisualUpgradeDefinition> ReadVisuals()
    {
        var id = Id;
        return (Definitions.Get<CityLoopBuildingVisualUpgradeDefinition>(row => row.Id == id) ?? []).ToDictionary(row => row.Level);
    }
}

/// <summary>How a building looks at a level.</summary>
[Table("city_loop_building_visual_upgrade")]
public sealed class CityLoopBuildingVisualUpgradeDefinition : DefinitionBase
{
    [Indexed, Column("building_id")] public int Id { get; init; }
    [Indexed, Column("level")] public int Level { get; init; }
    [Column("visual")] public int Visual { get; init; }
}

/// <summary>A building in the shop.</summary>
[Table("city_loop_building_shop")]
public sealed class CityLoopBuildingOfferDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("offer_id")] public int Id { get; init; }
    [Column("building_id")] public int BuildingId { get; init; }
    [Column("region")] public int Region { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("availability_count")] public int AvailabilityCount { get; init; }
    [Column("initial_level")] public int InitialLevel { get; init; }
    [Column("price_article_ids")] public string? PriceArticleIdsRaw { get; init; }
    [Column("price_article_amounts")] public string? PriceArticleAmountsRaw { get; init; }

    public int Key => Id;
    public IReadOnlyList<Article> PriceArticles => field ??= DefinitionUtils.ParseArticles(
        DefinitionUtils.ParseInts(PriceArticleIdsRaw, ';'), DefinitionUtils.ParseInts(PriceArticleAmountsRaw, ';'));
}

/// <summary>
/// A piece of land that the player can buy. Parcels are offered in waves: the next wave follows when the player owns enough of them.
/// </summary>
[Table("city_loop_parcel")]
public sealed class CityLoopParcelDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("parcel_number")] public int Id { get; init; }
    [Column("wave")] public int Wave { get; init; }
    [Column("price_article_ids")] public string? PriceArticleIdsRaw { get; init; }
    [Column("price_article_amounts")] public string? PriceArticleAmountsRaw { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }

    /// <summary>The number of parcels with which the player reaches the wave of this parcel.</summary>
    [Column("required_parcels_count")] public int RequiredParcelsCount { get; init; }

    public int Key => Id;
    public IReadOnlyList<Article> Price => field ??= DefinitionUtils.ParseArticles(
        DefinitionUtils.ParseInts(PriceArticleIdsRaw, ';'), DefinitionUtils.ParseInts(PriceArticleAmountsRaw, ';'));

    public override string ToString() => $"id={Id} wave={Wave} level_from={LevelFrom}";
}

/// <summary>How many people live in a building of a level.</summary>
[Table("city_loop_population_income")]
public sealed class CityLoopPopulationIncomeDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("building_level")] public int Level { get; init; }
    [Column("population")] public int Population { get; init; }

    public int Key => Level;
}
