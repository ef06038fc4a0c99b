namespace Definitions;

/// <summary>The sprite of an item category.</summary>
[Table("item_type")]
public sealed class ItemTypeDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public ItemCategory Id { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }

    public int Key => (int)Id;
}
