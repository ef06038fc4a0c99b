namespace Hollowmere.Models.Player;

[Table("avatar")]
public sealed class AvatarDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("sprite_id")] public string SpriteId { get; init; } = "";

    /// <summary>Whether the picker shows the avatar while it is locked.</summary>
    [Column("visible")] public bool Visible { get; init; }

    [Column("ordering")] public int Ordering { get; init; }

    /// <summary>The unlock that must be claimed first; 0 for none.</summary>
    [Column("unlocked_by")] public int UnlockedBy { get; init; }

    public int Key => Id;
    public string PreviewSpriteId => SpriteId;
    public bool HasCustomUnlock => UnlockedBy != 0;

    public override string ToString() => $"id={Id} ordering={Ordering}";
}
