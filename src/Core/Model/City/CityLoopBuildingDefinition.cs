/*
 * Maps the database rows that describe a kind of building, its looks and the population that a
 * level gives. The sprite id comes from the asset name and, for buildings with visual upgrades,
 * from a visual number looked up by building and level. Neighbouring levels can share a visual, so
 * a level up does not have to show.
 */
using Definitions;
using SQLite;

namespace Hollowmere.Models.City;

[Table("city_loop_building")]
public sealed class CityLoopBuildingDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("asset_name")] public string AssetNameRaw { get; init; } = "";

    /// <summary>Whether it changes its looks with its level.</summary>
    [Column("has_visual_upgrade")] public bool HasVisualUpgrades { get; init; }

    [Column("max_level")] public int MaxLevel { get; init; }

    public int Key => Id;
    public string AssetName => AssetNameRaw.ToLowerInvariant();

    /// <summary>
    /// Id in the upgrade rows is the building's id and can repeat, so the level is needed to pick
    /// one. Null if no row fits.
    /// </summary>
    public CityLoopBuildingVisualUpgradeDefinition? GetVisualDefinition(int level)
    {
        int id = Id;
        return Definitions.Find<CityLoopBuildingVisualUpgradeDefinition>(row => row.Id == id && row.Level == level);
    }

    public int GetVisualLevel(int level) => GetVisualDefinition(level)?.Visual ?? 1;

    /// <summary>
    /// Asset name "Mill" with visual 3 gives "building/mill_03". A level without a row falls back
    /// to visual 1 and gives "building/mill_01".
    /// </summary>
    public string GetSpriteId(int level) =>
        HasVisualUpgrades ? $"building/{AssetName}_{GetVisualLevel(level):D2}" : "building/" + AssetName;

    /// <summary>Whether the step from the level to the next one shows.</summary>
    public bool IsVisualLevelUp(int level) => HasVisualUpgrades && GetVisualLevel(level) < GetVisualLevel(level + 1);
}

/// <summary>The looks of a building at a level.</summary>
[Table("city_loop_building_visual_upgrade")]
public sealed class CityLoopBuildingVisualUpgradeDefinition : DefinitionBase
{
    [Column("building_id")] public int Id { get; init; }
    [Column("level")] public int Level { get; init; }
    [Column("visual")] public int Visual { get; init; }
}

/// <summary>What a placed building of a level adds to the population.</summary>
[Table("city_loop_population_income")]
public sealed class CityLoopPopulationIncomeDefinition : DefinitionBase, ISingleKeyDefinition
{
    /// <summary>
    /// Keyed by level alone, so buildings of different kinds add the same population at the same
    /// level.
    /// </summary>
    [PrimaryKey, Column("building_level")] public int Level { get; init; }
    [Column("population")] public int Population { get; init; }

    public int Key => Level;
}
