namespace Hollowmere.Models.Maps;

[Table("map")]
public sealed class MapDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("id")] public string Id { get; init; } = "";
    [Column("presentation_id")] public int PresentationId { get; init; }

    public string Key => Id;
    public MapPresentationDefinition? Presentation => field ??= Definitions.Find<MapPresentationDefinition>(PresentationId);
}

public enum MapConnectionState
{
    Inactive = 0,
    Normal = 1,
    Visited = 2,
    Selected = 3,
}

[Table("map_presentation")]
public sealed class MapPresentationDefinition : DefinitionBase, ISingleKeyDefinition
{
    GradientData? _backgroundGradient;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("normal_color")] public string? NormalColorRaw { get; init; }
    [Column("visited_color")] public string? VisitedColorRaw { get; init; }
    [Column("inactive_color")] public string? InactiveColorRaw { get; init; }
    [Column("selected_color")] public string? SelectedColorRaw { get; init; }
    [Column("help_loca_key")] public string? HelpLocaKey { get; init; }
    [Column("background_gradient")] public string? BackgroundGradientRaw { get; init; }
    [Column("background_sprite_id")] public string? BackgroundSpriteId { get; init; }

    public int Key => Id;
    public Color NormalColor => ColorUtils.FromHexStringOrWhite(NormalColorRaw);
    public Color VisitedColor => ColorUtils.FromHexStringOrWhite(VisitedColorRaw);
    public Color InactiveColor => ColorUtils.FromHexStringOrWhite(InactiveColorRaw);
    public Color SelectedColor => ColorUtils.FromHexStringOrWhite(SelectedColorRaw);

    public GradientData BackgroundGradient => _backgroundGradient ??= string.IsNullOrEmpty(BackgroundGradientRaw)
        ? GradientData.Default
        : Parser.DeserializeObject<GradientData>(BackgroundGradientRaw);

    public Color GetConnectionColor(MapConnectionState state) => state switch
    {
        MapConnectionState.Selected => SelectedColor,
        MapConnectionState.Visited => VisitedColor,
        MapConnectionState.Inactive => InactiveColor,
        _ => NormalColor,
    };
}
