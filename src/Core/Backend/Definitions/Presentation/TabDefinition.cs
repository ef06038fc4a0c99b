namespace Definitions.Game;

/// <summary>A tab of a popup.</summary>
[Table("tab")]
public sealed class TabDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("sprite_id")] public string? SpriteIdRaw { get; init; }

    public int Key => Id;
    public string SpriteId => SpriteIdRaw?.ToLowerInvariant() ?? "";
    public string PreviewSpriteId => SpriteId;
}
