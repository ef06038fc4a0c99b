namespace Definitions;

/// <summary>A feature that is unlocked at a level. A teaser may announce it before.</summary>
[Table("game_features")]
public sealed class GameFeatureDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("teaser_level_from")] public int TeaserLevelFrom { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("description_loca_key")] public string? DescriptionLocaKey { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }
    [Column("icon_sprite_id")] public string? IconSpriteId { get; init; }

    public int Key => Id;
}
