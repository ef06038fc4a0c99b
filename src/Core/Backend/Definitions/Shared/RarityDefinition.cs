namespace Definitions;

/// <summary>A rarity of trains and containers, with its art and colours.</summary>
[Table("rarity")]
public sealed class RarityDefinition : DefinitionBase, ISingleKeyDefinition
{
    const float Shade = 0.4f;

    FourWayGradientData? _backgroundGradient;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("sprite_id")] public string? SpriteId { get; init; }
    [Column("large_sprite_id")] public string? LargeSpriteId { get; init; }
    [Column("name_loca_key")] public string? NameLocaKey { get; init; }
    [Column("ui_background_color")] public string? UiBackgroundColorString { get; init; }
    [Column("ui_lighter_color")] public string? UiLighterColorString { get; init; }
    [Column("ui_darker_color")] public string? UiDarkerColorString { get; init; }
    [Column("background_gradient")] public string? BackgroundGradientRaw { get; init; }

    public int Key => Id;
    public Color UiBackgroundColor => ColorUtils.FromHexStringOrWhite(UiBackgroundColorString);
    public Color UiLighterColor => ColorUtils.FromHexString(UiLighterColorString, Color.Lerp(UiBackgroundColor, Color.White, Shade));
    public Color UiDarkerColor => ColorUtils.FromHexString(UiDarkerColorString, Color.Lerp(UiBackgroundColor, Color.Black, Shade));

    public FourWayGradientData BackgroundGradient => _backgroundGradient ??= string.IsNullOrEmpty(BackgroundGradientRaw)
        ? new(UiBackgroundColor)
        : Parser.DeserializeObject<FourWayGradientData>(BackgroundGradientRaw);
}
