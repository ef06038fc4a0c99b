namespace Hollowmere.Models.Containers;

public static class ContainerVisualType
{
    /// <summary>A container with a train from a pool. Each train that is won leaves the pool.</summary>
    public const string LUCKY = "lucky";
}

/// <summary>How a kind of container looks.</summary>
[Table("container_type")]
public sealed class ContainerTypeDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("type")] public int Id { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }
    [Column("asset_name")] public string? AssetName { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("ui_text_color")] public string? TextColorRaw { get; init; }
    [Column("background_color")] public string? BackgroundColorRaw { get; init; }
    [Column("visual")] public string? VisualType { get; init; }
    [Column("priority")] public int Priority { get; init; }

    public int Key => Id;
    public string? PreviewSpriteId => SpriteId;
    public Color TextColor => ColorUtils.FromHexStringOrWhite(TextColorRaw);
    public Color BackgroundColor => ColorUtils.FromHexStringOrWhite(BackgroundColorRaw);
}
