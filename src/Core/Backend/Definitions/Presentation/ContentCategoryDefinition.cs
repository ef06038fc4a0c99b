namespace Definitions.Game;

/// <summary>A category of content, such as the trains of an event.</summary>
[Table("content_category")]
public sealed class ContentCategoryDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }

    /// <summary>The category as which this one counts. The train upgrades and the dispatchers of that category apply.</summary>
    [Column("reference_category_id")] public int ReferenceCategoryId { get; init; }

    [Column("temporary_dispatcher_video_reward_id")] public int DispatcherVideoRewardId { get; init; }

    public int Key => Id;
}
