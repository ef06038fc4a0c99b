namespace Hollowmere.Models.Locations;

/// <summary>A place in the world at which something may stand.</summary>
[Table("Location")]
public sealed class LocationDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("region")] public int RegionId { get; init; }
    [Column("available_skins")] public string AvailableSkinsRaw { get; init; } = "";

    public int Key => Id;
    public IReadOnlyList<int> AvailableSkins => field ??= DefinitionUtils.ParseInts(AvailableSkinsRaw, ';');
    public RegionDefinition Region => field ??= Definitions.Get<RegionDefinition>(RegionId);
}

[Table("location_skin")]
public sealed class LocationSkinDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string NameLocaKey { get; init; } = "";
    [Column("asset_name")] public string AssetName { get; init; } = "";
    [Column("sprite_id")] public string SpriteId { get; init; } = "";

    public int Key => Id;
    public string PreviewSpriteId => "location_skin/" + SpriteId;

    /// <summary>The sprite of a place with this skin.</summary>
    public string PlaceSpriteId => "place/" + SpriteId;
}
