namespace Definitions.Game;

/// <summary>Texts and art of a timed feature: an event, a season, a competition, a pass.</summary>
[Table("presentation_data")]
public sealed class PresentationDataDefinition : DefinitionBase, ISingleKeyDefinition
{
    Color? _backgroundColor;
    Dictionary<string, int>? _helpPages;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("window_title_loca_key")] public string? WindowTitleLoca { get; init; }
    [Column("description_title_loca_key")] public string? DescriptionTitleLoca { get; init; }
    [Column("description_finished_loca_key")] public string? DescriptionTitleFinishedLoca { get; init; }
    [Column("description_body_loca_key")] public string? DescriptionBodyLoca { get; init; }

    /// <summary>The article whose icon stands for the feature.</summary>
    [Column("article_id_icon")] public int ArticleId { get; init; }

    [Column("hud_sprite_id")] public string? HudSpriteId { get; init; }
    [Column("banner_sprite_id")] public string? BannerSpriteId { get; init; }
    [Column("header_banner_sprite_id")] public string? HeaderBannerSpriteIdRaw { get; init; }
    [Column("building_asset_name")] public string? BuildingAssetName { get; init; }
    [Column("bg_color")] public string? BackgroundColorRaw { get; init; }
    [Column("contractor_id")] public int ContractorId { get; init; }
    [Column("show_timer")] public bool ShowTimer { get; init; }
    [Column("help_info_loca_key")] public string? HelpInfoLoca { get; init; }
    [Column("help_event_pass_loca_key")] public string? HelpEventPassLoca { get; init; }
    [Column("help_global_teams_loca_key")] public string? HelpGlobalTeamsLoca { get; init; }
    [Column("help_global_contribution_loca_key")] public string? HelpGlobalContributionLoca { get; init; }
    [Column("help_shop_loca_key")] public string? HelpShopLoca { get; init; }
    [Column("help_ep_offer_loca_key")] public string? HelpEpOfferLocaKey { get; init; }
    [Column("info")] public string? InfoRaw { get; init; }
    [Column("train_badge_sprite_id")] public string? TrainBadgeSpriteId { get; init; }
    [Column("popup_override")] public string? PopupOverride { get; init; }
    [Column("event_hub_sprite_id")] public string? EventHubSpriteId { get; init; }
    [Column("event_hub_tag_sprite_id")] public string? EventHubTagSpriteId { get; init; }

    public int Key => Id;
    public string HeaderBannerSpriteId => "header/" + HeaderBannerSpriteIdRaw;
    public Color BackgroundColor => _backgroundColor ??= ColorUtils.FromHexStringOrWhite(BackgroundColorRaw);

    /// <summary>The help page of a tab of the feature's popup, 0 for none. The table writes tabs in lower case.</summary>
    public int GetInfo(string tabId) => (_helpPages ??= ParseInfo())?.GetValueOrDefault(tabId.ToLowerInvariant()) ?? 0;

    Dictionary<string, int>? ParseInfo()
    {
        if (string.IsNullOrEmpty(InfoRaw) || Parser.DeserializeObject<TabInfoData>(InfoRaw)?.Info is not { Count: > 0 } pairs) return null;
        var pages = new Dictionary<string, int>();
        foreach (var pair in pairs) pages[pair.Tab ?? ""] = pair.Id;
        return pages;
    }
}

public sealed class TabInfoData
{
    public List<TabInfoPair>? Info { get; set; }
}

public sealed class TabInfoPair
{
    public string? Tab { get; set; }
    public int Id { get; set; }
}
