namespace Hollowmere.Models.Maps;

public static class SpotCategory
{
    public const string Empty = "empty";
    public const string Start = "start";
    public const string City = "city";
    public const string Contract = "contract";
    public const string HardContract = "hard_contract";
    public const string Reward = "reward";
    public const string Finish = "finish";
    public const string Market = "market";
    public const string Quest = "quest";
}

[Table("map_spot")]
public sealed class MapSpotDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>One of <see cref="SpotCategory"/>.</summary>
    [Column("category")] public string Category { get; init; } = "";

    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("description_loca_key")] public string? DescriptionLocaKey { get; init; }
    [Column("preview_sprite_id")] public string? SpriteIdRaw { get; init; }
    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("presentation_loca_key")] public string? PresentationLocaKey { get; init; }
    [Column("presentation_sprite_id")] public string? PresentationSpriteIdRaw { get; init; }

    /// <summary>Whether the spot is shown as a secret until it is unlocked.</summary>
    [Column("has_hidden_content")] public bool HasHiddenContent { get; init; }

    [Column("header_color")] public string? HeaderColorRaw { get; init; }

    public int Key => Id;
    public string PreviewSpriteId => SpriteIdRaw?.ToLowerInvariant() ?? "";
    public string PresentationSpriteId => PresentationSpriteIdRaw?.ToLowerInvariant() ?? "";
    public Color HeaderColor => ColorUtils.FromHexStringOrWhite(HeaderColorRaw);
}
