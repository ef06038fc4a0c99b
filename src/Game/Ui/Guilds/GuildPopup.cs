namespace Hollowmere.Ui;

public static class GuildTabs
{
    public const string Chat = "guild_chat";
    public const string Management = "guild_management";
    public const string Search = "guild_search";
    public const string Requests = "guild_requests";
    public const string Jobs = "guild_jobs";
    public const string TradeCenter = "guild_trade_center";
}

/// <param name="InitialTab">The page to show; null lets the popup choose.</param>
/// <param name="ArticleTarget">The article to select in the trade centre; 0 for none.</param>
/// <param name="OnClose">Called once, when the popup closes.</param>
[PopupData(PopupIds.Guild)]
public readonly record struct GuildParameters(string? InitialTab, int ArticleTarget, Action? OnClose);

/// <summary>
/// Shows a guild on the left, the player's own or one that they are looking at, and on the right what they can do there, or how to get into
/// one.
/// </summary>
public sealed class GuildPopup : TabbedPopup<GuildParameters>
{
    [Wire] GuildCard _guildCard = null!;
    [Wire] GuildEmblemView _headerEmblem = null!;
    [Wire] UiRect _teaser = null!, _teaserPicture = null!;
    [Wire] Button _shopButton = null!;
    [Wire] CanvasGroup _side = null!, _badge = null!;
    [Wire] CrossFader _sideBefore = null!, _badgeBefore = null!;

    /// <summary>The background of the pages that belong to the season.</summary>
    [Wire] UiRect _seasonGround = null!;

    /// <summary>The guild for which the pages were last set up.</summary>
    string? _guildId;

    /// <summary>
    /// Whether the player had been in a guild when the pages were last set up. The shop of a first guild is known before the guild itself,
    /// and has to wait for it.
    /// </summary>
    bool _wasInGuild;

    public override string FaderCategory => "";

    static IGuildModel Guilds => Context.GetModel<IGuildModel>();

    /// <summary>Shows a guild to a player without one; null shows what guilds are good for.</summary>
    public void Preview(string? guildId)
    {
        if (Guilds.Current != null || guildId == _guildCard.GuildId) return;
        FadeOver();
        Show(guildId);
    }

    void FadeOver()
    {
        _sideBefore.Take(_side);
        _badgeBefore.Replace(_badge);
    }

    protected override void Init()
    {
        (_guildId, _wasInGuild) = (Guilds.GuildId, Guilds.WasInGuild);
        Show(_guildId);
        if (Parameters.ArticleTarget > 0) Context.Guild.LastTradeCenterArticleId = Parameters.ArticleTarget;
        string? wanted = Parameters.InitialTab ?? CurrentTab;
        Parameters = Parameters with { InitialTab = null, ArticleTarget = 0 };
        Init(wanted);
        if (!HasContent(CurrentTab!)) SelectTab(GetDefaultTab());
        _shopButton.SetOnClickListener(static () =>
            Context.ScreenNavigator.ToShop(ContentCategory.Guild, ShopCategory.GuildContainer, onClose: null, closeAll: false));
        UpdateOffers();
        ScheduleOnNextTick(Context.Guild.CheckGuildChanges);             // a popup cannot be covered while it is being opened
        Follow();
    }

    protected override string? GetDefaultTab() =>
        Guilds.Current == null ? GuildTabs.Requests : PreferNews(HasContent(GuildTabs.Jobs) ? GuildTabs.Jobs : GuildTabs.Management);

    protected override void OnClose()
    {
        base.OnClose();
        Context.GameNotifications.MarkAsSeen(Notification.GuildKick);
        Parameters.OnClose?.Invoke();
    }

    /// <summary>
    /// Sets up the guild's card beside the page. The page with all members doesn't need them on the card, which then shows the guild
    /// itself.
    /// </summary>
    protected override void InitHeader(PopupTab tab)
    {
        base.InitHeader(tab);
        bool showsMembers = tab is not GuildManageTab;
        if (State == PopupState.Open && showsMembers != _guildCard.ShowsMembers) _sideBefore.Take(_side);
        _guildCard.ShowMembers(showsMembers);
        _seasonGround.ShowWhenHere(tab is GuildJobsTab or TradeCenterTab);
        ShowBoostIndicator(tab is TradeCenterTab trade ? trade.Boosts : BoostTargets.SkippedVideos(Context));
    }

    void Show(string? guildId)
    {
        _teaser.SetActive(guildId == null);
        _guildCard.SetActive(guildId != null);
        _guildCard.Init(guildId, isReadOnly: false);
        _teaserPicture.SetActive(guildId == null);
        _headerEmblem.SetActive(guildId != null);
        if (Context.Guild.Get(guildId) is { } guild) _headerEmblem.Init(guild.Emblem);
    }

    void Follow()
    {
        RegisterEvent<GuildEvents.OnGuildUpdated>(OnGuildUpdated);
        RegisterEvent<GuildEvents.OnGuildLeft>(OnGuildLeft);
        RegisterEvent<GuildEvents.OnGuildShopInitialized>(OnOffersChanged);
        RegisterEvent<GuildEvents.OnGuildJobAdded>(OnOffersChanged);
        RegisterEvent<GiftEvents.OnGiftAdded>(OnOffersChanged);
        RegisterEvent<GiftEvents.OnGiftClaimed>(_ => ScheduleOnNextTick(LeaveLastJob));
        RegisterEvent<ContractEvents.OnContractListUpdated>(OnOffersChanged);
        RegisterEvent<SeasonEvents.OnSeasonChanged>(OnOffersChanged);
    }

    void OnGuildUpdated(GuildEvents.OnGuildUpdated e)
    {
        if (e.GuildId != _guildId) ReInit(GuildTabs.Management);
        else _headerEmblem.Init(Guilds.Current!.Emblem);
    }

    void OnGuildLeft(GuildEvents.OnGuildLeft e) => ReInit(GuildTabs.Requests);
    void OnOffersChanged<TEvent>(TEvent e) => UpdateOffers();

    /// <summary>
    /// Leaves the page of the jobs when a player without a guild has collected the last shares: there will be no further jobs.
    /// </summary>
    void LeaveLastJob()
    {
        if (Guilds.Current != null || CurrentTab != GuildTabs.Jobs || HasContent(GuildTabs.Jobs)) return;
        SelectTab(GetDefaultTab());
        UpdateOffers();
    }

    void ReInit(string tab) => UpdateSelf(Parameters with { InitialTab = tab });

    /// <summary>
    /// Shows and hides the buttons of the pages and the shop without disturbing the current page. Players who have left their guild can
    /// still spend its coins.
    /// </summary>
    void UpdateOffers()
    {
        _shopButton.SetActive(_wasInGuild && Guilds.GetShop(GuildMarketCategory.Trains) != null && Context.Popups.Has(PopupIds.Shop));
        foreach (var button in Buttons) button.SetActive(button.TabId == CurrentTab || HasContent(button.TabId));
    }
}
