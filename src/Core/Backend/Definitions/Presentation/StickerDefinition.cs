namespace Definitions.Game;

[Table("sticker")]
public sealed class StickerDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }

    public int Key => Id;
}
