namespace Hollowmere.Models.Boosts;

public enum BoostFormat
{
    Multiplier = 0,
    Percentage = 1,
    Addition = 2,
}

/// <summary>Which of a boost's description texts is shown.</summary>
public enum BoostDescriptionFormat
{
    ValueOnly = 0,
    Short = 1,
    Long = 2,
}

[Table("boost_presentation_data")]
public sealed class BoostPresentationDefinition : DefinitionBase, ISingleKeyDefinition, IPreviewSpriteDefinition
{
    GradientData? _backgroundGradient;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }

    /// <summary>A photograph of what the boost improves.</summary>
    [Column("view_sprite_id")] public string? ViewSpriteId { get; init; }

    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("description_loca_key")] public string? DescriptionLocaKey { get; init; }
    [Column("short_description_loca_key")] public string? ShortDescriptionLocaKey { get; init; }
    [Column("format")] public BoostFormat Format { get; init; }
    [Column("background_gradient")] public string? BackgroundGradientRaw { get; init; }

    public int Key => Id;
    public string? PreviewSpriteId => SpriteId;

    public GradientData BackgroundGradient => _backgroundGradient ??= string.IsNullOrEmpty(BackgroundGradientRaw)
        ? GradientData.Default
        : Parser.DeserializeObject<GradientData>(BackgroundGradientRaw);
}
