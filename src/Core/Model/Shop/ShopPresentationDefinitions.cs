/*
 * Describes how offers and shop tabs look, and from which level a tab is available. Each object is
 * a table row: the raw columns hold text as stored, and the properties beside them turn it into
 * colours, a gradient or a sprite id, with a fallback where the column is empty.
 */
namespace Hollowmere.Models.Shop;

/// <summary>Decoration that offers share.</summary>
[Table("offer_presentation")]
public sealed class OfferPresentationDefinition : DefinitionBase, ISingleKeyDefinition
{
    /// <summary>
    /// Filled on the first read of RibbonGradient, so the text is parsed only once for each row.
    /// </summary>
    GradientData? _ribbonGradient;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("ribbon_text")] public string? RibbonText { get; init; }
    [Column("ribbon_gradient")] public string? RibbonGradientRaw { get; init; }
    [Column("badge_text")] public string? BadgeText { get; init; }
    [Column("badge_sprite")] public string? BadgeSpriteIdRaw { get; init; }
    [Column("badge_color")] public string? BadgeColorRaw { get; init; }
    [Column("background_color")] public string? BackgroundColorRaw { get; init; }

    public int Key => Id;

    public GradientData RibbonGradient => _ribbonGradient ??=
        string.IsNullOrEmpty(RibbonGradientRaw) ? GradientData.Default : Parser.DeserializeObject<GradientData>(RibbonGradientRaw);

    public string BadgeSpriteId => BadgeSpriteIdRaw?.ToLowerInvariant() ?? "";
    public Color BadgeColor => ColorUtils.FromHexStringOrWhite(BadgeColorRaw);
    public Color BackgroundColor => ColorUtils.FromHexStringOrWhite(BackgroundColorRaw);
    /// <summary>
    /// BackgroundColor is white when the column is empty, so it can't show whether a colour was
    /// set. Check this first where that matters.
    /// </summary>
    public bool HasBackgroundColor => !string.IsNullOrEmpty(BackgroundColorRaw);
}

/// <summary>A tab of a shop.</summary>
[Table("shop_category")]
public sealed class ShopCategoryDefinition : DefinitionBase, ISingleKeyDefinition
{
    [PrimaryKey, Column("tab_id")] public int TabId { get; init; }

    /// <summary>The highest comes first.</summary>
    [Column("priority")] public int Priority { get; init; }

    [Column("level_from")] public int LevelFrom { get; init; }
    [Column("help_loca_key")] public string? HelpLocaKey { get; init; }
    [Column("header_color")] public string? HeaderColorRaw { get; init; }
    [Column("background_color")] public string? BackgroundColorRaw { get; init; }
    [Column("background_gradient_color")] public string? BackgroundGradientColorRaw { get; init; }
    [Column("background_timer_color")] public string? BackgroundTimerColorRaw { get; init; }
    [Column("content_category")] public int ContentCategory { get; init; }

    /// <summary>Whether the first offer is shown large.</summary>
    [Column("use_responsive_size")] public bool UseResponsiveSize { get; init; }

    public int Key => TabId;
    /// <summary>
    /// This and the colours below fall back to white, so a row without them can still be shown.
    /// </summary>
    public Color HeaderColor => ColorUtils.FromHexStringOrWhite(HeaderColorRaw);
    public Color BackgroundColor => ColorUtils.FromHexStringOrWhite(BackgroundColorRaw);
    public Color BackgroundGradientColor => ColorUtils.FromHexStringOrWhite(BackgroundGradientColorRaw);
    public Color BackgroundTimerColor => ColorUtils.FromHexStringOrWhite(BackgroundTimerColorRaw);

    /// <summary>
    /// The bound is inclusive: with LevelFrom 5, a player at level 5 has the tab and one at level 4
    /// doesn't.
    /// </summary>
    public bool IsAvailable(int level) => level >= LevelFrom;
}
