namespace Definitions;

/// <summary>Something that tasks, achievements and scoring count.</summary>
[Table("action")]
public sealed class ActionDefinition : DefinitionBase, IStringKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("name")] public string ActionType { get; init; } = "";
    [Column("main_sprite_id")] public string? MainSpriteId { get; init; }
    [Column("title_loca_key")] public string? TitleLocaKey { get; init; }
    [Column("description_loca_key")] public string? DescriptionLocaKey { get; init; }

    /// <summary>A photograph of the place where the action is done.</summary>
    [Column("place_sprite_id")] public string? PlaceSpriteId { get; init; }

    public string Key => ActionType;
    public string PreviewSpriteId => MainSpriteId?.ToLowerInvariant() ?? "";
}
