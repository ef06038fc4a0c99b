namespace Definitions;

/// <summary>A character who gives jobs and speaks in dialogues.</summary>
[Table("contractor")]
public sealed class ContractorDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    readonly string? _skeleton;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }

    /// <summary>The asset with the character's animations; the table contains only its short name.</summary>
    [Column("skeleton")]
    public string? Skeleton
    {
        get => _skeleton;
        init => _skeleton = string.IsNullOrEmpty(value) ? null : $"contractor/{value}_SkeletonData";
    }

    public int Key => Id;
    public string PreviewSpriteId => "contractor/" + Path.GetFileName(SpriteId);
}
