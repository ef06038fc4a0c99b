namespace Hollowmere.Ui;

/// <param name="ContentCategory">The regular shop, an event's or the guild's.</param>
/// <param name="Category">The tab, one of <see cref="ShopCategory"/>; 0 lets the shop choose.</param>
/// <param name="OnClose">Called once, when the shop closes.</param>
[PopupData(PopupIds.Shop)]
public readonly record struct ShopParameters(int ContentCategory, int Category, Action? OnClose)
{
    /// <summary>The special offer to scroll to; 0 for none.</summary>
    public int SpecialOfferId { get; init; }

    /// <summary>The offer of the tab to scroll to; 0 for none.</summary>
    public int OfferId { get; init; }

    /// <summary>The event whose shop is opened; 0 for none.</summary>
    public int EventId { get; init; }
}

/// <summary>The regular shop, that of an event, or the guild's.</summary>
public sealed class ShopPopup : MerrowPopup<ShopParameters>, IPoolSpawnable
{
    [Wire] ShopCategoryList _list = null!;
    [Wire] DynamicArticlesPanel _articlesPanel = null!;
    [Wire] ShopDispatcherPanel _dispatcherPanel = null!;
    [Wire] VerticalGradient _gradient = null!;
    [Wire] Image _picture = null!;
    [Wire] Text _title = null!;
    [Wire] ShopSettings _settings = null!;

    bool _isComingBack;

    public override string FaderCategory => "black_25";

    /// <summary>The tab that the player looks at.</summary>
    public int Category => _list.Category;

    static bool HasBonusCoins => Context.HasFeature(Feature.BonusCoins)
        && (Context.HasFeature(Feature.OrvelIdOnboarding) || Context.GetModel<IBonusCoinsModel>().BalanceAmount > 0);

    public void OnSpawned() => _list.Prewarm();
    public void SelectCategory(int category, bool instant) => _list.SelectCategory(category, instant);

    /// <summary>Returns the card of an offer, so that a lesson can point at it.</summary>
    public Component? GetOffer(int category, int offerId) => _list.GetOffer(category, offerId);

    protected override void Init()
    {
        ShowBoostIndicator(BoostTargets.SkippedVideos(Context));
        if (_isComingBack) return;                                       // the list refreshes itself and keeps its position
        Decorate();
        ShowCurrencies();
        RegisterEvent<BonusCoinsEvents.OnBalanceUpdated>(_ => ShowCurrencies());
        _dispatcherPanel.Init(Parameters.ContentCategory);
        _list.Init(Parameters.ContentCategory, Parameters.EventId);
        SelectCategory(Parameters.Category != 0 ? Parameters.Category : ChooseCategory(), instant: true);
        if (Parameters.OfferId != 0) _list.ScrollToOffer(Parameters.Category, Parameters.OfferId);
        _list.ScrollToSpecialOffer(Parameters.SpecialOfferId);
    }

    protected override void OnReopened()
    {
        _isComingBack = true;
        base.OnReopened();
        _isComingBack = false;
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    protected override void OnClosed() => _list.Clear();

    /// <summary>Shows the title, the icon and the colours of the frame. An event's shop has the title and the icon of the event.</summary>
    void Decorate()
    {
        var (category, eventId) = (Parameters.ContentCategory, Parameters.EventId);
        var timed = Context.GetModel<IEventModel>().Get(eventId)?.PresentationData;
        var colors = _settings.GetBackground(category, eventId);
        _gradient.SetColors(colors.From, colors.To);
        _title.OutlineOn(colors.To);
        _title.Value = (timed?.WindowTitleLoca ?? (category == ContentCategory.Guild ? "shop.guild" : "hud.shop")).Translate();
        _picture.Sprite = _settings.GetIcon(category, eventId);
        if (timed != null) Context.Assets.LoadSprite(_picture, timed.HudSpriteId);
    }

    /// <summary>Shows the player's currencies. Bonus coins are added as soon as the player gets the first ones.</summary>
    void ShowCurrencies()
    {
        int[] currencies = GetCurrencies();
        if (!_articlesPanel.ArticleIds.SequenceEqual(currencies)) _articlesPanel.Init(allowRedirect: false, currencies);
    }

    int[] GetCurrencies() => Parameters.ContentCategory switch
    {
        ContentCategory.Guild => [Articles.GuildCoin, Articles.GuildBucks, Articles.Gems],
        ContentCategory.Event =>
            MiniGameEvents.TrainTris.Contains(Parameters.EventId) ? [Articles.Gems, Articles.TrainTrisCurrency] : [Articles.Gems],
        _ => HasBonusCoins
            ? [Articles.OrvelCoins, Articles.Keys, Articles.Gold, Articles.Gems]
            : [Articles.Keys, Articles.Gold, Articles.Gems],
    };

    /// <summary>Returns the containers' tab, or the first tab if an A/B test says so and no lesson is running.</summary>
    int ChooseCategory()
    {
        string test = Context.Definitions.GetSetting("game", GameSettingKey.ShopToSaleAbTestName).Get("");
        bool opensAtStart = Context.GetModel<IAbTestModel>().GetVersion(test) >= 1 && !Context.Tutorial.IsTutorialActive();
        return opensAtStart ? Category : ShopCategory.Container;
    }
}
