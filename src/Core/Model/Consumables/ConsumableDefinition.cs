namespace Hollowmere.Models.Consumable;

/// <summary>An item that is used up for an effect, which the feature for its category implements.</summary>
[Table("consumable")]
public sealed class ConsumableDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("category")] public string Category { get; init; } = "";
    [Column("value")] public int Value { get; init; }
    [Column("content_category")] public int ContentCategoryId { get; init; }
    [Column("content_id")] public int ContentId { get; init; }
    [Column("single_use")] public bool SingleUse { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("description_loca_key")] public string? DescriptionLocaKey { get; init; }

    public int Key => Id;
    public string? PreviewSpriteId => SpriteId;
}
