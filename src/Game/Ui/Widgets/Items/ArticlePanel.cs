namespace Hollowmere.Ui;

/// <summary>
/// Shows how much of an article the player owns, except what is still flying to this counter. For a currency, a button leads to the shop.
/// </summary>
public sealed class ArticlePanel : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The longest time for which the counter waits for articles that are about to fly to it, in seconds.</summary>
    const float ExpectationTime = 2;

    readonly List<ItemAnimationData> _flights = [];

    [Wire] ItemAnimationTarget? _animationTarget;

    /// <summary>Whether the animation target keeps the item ids from its template, instead of taking only this article.</summary>
    [Wire] bool _retainIds;
    [Wire] DisplayAddResourceComponent _counter = null!;

    /// <summary>Opens a tooltip about the article. Only needed if the plus button doesn't cover the whole counter.</summary>
    [Wire] Button? _tooltipButton;

    /// <summary>The text that shows the amount, if it has the article's colour.</summary>
    [Wire] Text? _colorizedText;

    /// <summary>The article that is shown if the code sets no other.</summary>
    [Wire] int _defaultArticleId;
    [Wire] bool _useRedirect;
    [Wire] bool _closeAllPopupsOnRedirect = true;
    [Wire] bool _useTooltip = true;

    /// <summary>The amount that is shown, or to which the panel is counting.</summary>
    int _amount;
    bool _allowRedirect, _performChecks;

    /// <summary>Whether some of the article is about to fly to this counter.</summary>
    bool _isExpecting;

    public int ArticleId { get; private set; }
    public Vector3 ArticleImagePosition => _counter.IconAmount.Icon.Transform.Position;

    public static bool CanRedirectToShop(int articleId) => ShopCategoryOf(articleId) != 0;

    public void Init(int articleId)
    {
        (ArticleId, _performChecks, _allowRedirect) = (articleId, true, _useRedirect);
        if (articleId <= 0) return;
        if (!_retainIds) _animationTarget?.SetHandledId(ItemCategory.Article, articleId);
        Context.Assets.LoadArticleSprite(_counter.IconAmount.Icon, articleId);
        _colorizedText?.Color = Context.GetManager<ItemPresenter>()!.GetArticleTextColor(articleId) ?? Color.White;
        Refresh();
        ShowPlus();
    }

    /// <summary>Shows the amount at once.</summary>
    public void Refresh() => _counter.Initialize(_amount = GetAmount(), OnClicked);

    public void SetRedirect(bool isEnabled)
    {
        _allowRedirect = isEnabled;
        ShowPlus();
    }

    /// <summary>Sets whether the counter follows what the player owns. Otherwise, it only counts what flies to it.</summary>
    public void EnableChecks(bool state)
    {
        _performChecks = state;
        CheckAmount();
    }

    protected override void WhenEnabled()
    {
        if (ArticleId > 0)
        {
            Refresh();
            ShowPlus();
        }
        RegisterEvent<MarketEvents.OnMarketChanged>(OnMarketChanged);
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        RegisterEvent<BonusCoinsEvents.OnBalanceUpdated>(OnBonusCoinsUpdated);
        RegisterEvent<PopupEvents.OnPopupClosed>(_ => CheckAmount());
        RegisterEvent<ItemAnimationEvents.OnDelayedStartExpected>(OnDelayedStartExpected);
        RegisterEvent<ItemAnimationEvents.OnStarted>(OnItemAnimationStarted);
        RegisterEvent<ItemAnimationEvents.OnFinished>(OnItemAnimationFinished);
        LocalizationProvider.RegisterLanguageChangedEvent(Refresh);
    }

    protected override void WhenDisabled()
    {
        _flights.Clear();
        _isExpecting = false;
        LocalizationProvider.UnregisterLanguageChangedEvent(Refresh);
    }

    protected override void WhenStarted()
    {
        _tooltipButton?.SetOnClickListener(ShowTooltip);
        if (ArticleId == 0) Init(_defaultArticleId);
    }

    static int ShopCategoryOf(int articleId) => articleId switch
    {
        Articles.Gems => ShopCategory.Gem,
        Articles.Gold => ShopCategory.Gold,
        Articles.Keys => ShopCategory.Container,
        _ => 0,
    };

    bool CanRedirect() => _allowRedirect && CanRedirectToShop(ArticleId) && Context.Popups.Has(PopupIds.Shop)
        && (ArticleId != Articles.Gold || Context.Shop.HasGoldMini);

    int GetAmount() => GetBalance() - _flights.Sum(static flight => flight.Item.Amount);

    int GetBalance() => ArticleId == Articles.OrvelCoins
        ? Context.GetModel<IBonusCoinsModel>().BalanceAmount
        : Context.GetModel<IWarehouseModel>().GetAmount(ArticleId);

    void OnBonusCoinsUpdated(BonusCoinsEvents.OnBalanceUpdated e)
    {
        if (ArticleId == Articles.OrvelCoins) ScheduleOnNextTick(CheckAmount);
    }

    void OnMarketChanged(MarketEvents.OnMarketChanged e)
    {
        if (ArticleId == Articles.Gold) ShowPlus();
    }

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e)
    {
        if (e.ArticleId == ArticleId) ScheduleOnNextTick(CheckAmount);
    }

    /// <summary>
    /// Updates the amount. While a popup presents a reward, only a decrease is shown: what the player has received flies here later.
    /// </summary>
    void CheckAmount()
    {
        int amount = GetAmount();
        if (_performChecks
            && (amount < _amount || !_isExpecting && Context.Popups.Peek() is not (RewardReceivedPopup or PackReceivedPopup)))
            SetAmount(amount);
    }

    void OnDelayedStartExpected(ItemAnimationEvents.OnDelayedStartExpected e)
    {
        if (!e.Items.Any(item => item.Id == ItemCategory.Article && item.Value == ArticleId)) return;
        _isExpecting = true;
        ScheduleOnce(StopExpecting, ExpectationTime);
    }

    /// <summary>
    /// Ends the waiting for articles that should fly here, and shows what the player owns. The articles may have come in another way, or
    /// have flown to another counter.
    /// </summary>
    void StopExpecting()
    {
        _isExpecting = false;
        CheckAmount();
    }

    /// <summary>Subtracts an article that begins to fly to this counter until it lands, since the player already owns it.</summary>
    void OnItemAnimationStarted(ItemAnimationEvents.OnStarted e)
    {
        if (!_animationTarget.Alive() || e.Data.Target != _animationTarget
            || e.Data.Item is not { Id: ItemCategory.Article } item || item.Value != ArticleId)
            return;
        _isExpecting = false;
        _flights.Add(e.Data);
        if (_performChecks && GetAmount() < _amount) Refresh();
    }

    void OnItemAnimationFinished(ItemAnimationEvents.OnFinished e)
    {
        if (_flights.Remove(e.Data)) SetAmount(_performChecks ? GetAmount() : _amount + e.Data.Item.Amount);
    }

    void SetAmount(int amount)
    {
        if (amount != _amount) _counter.SetAmount(_amount = amount);
    }

    void ShowPlus()
    {
        if (CanRedirect()) _counter.ShowPlusButton();
        else _counter.HidePlusButton();
    }

    /// <summary>Opens the shop. If the shop is still locked or doesn't sell the article, shows a tooltip instead.</summary>
    void OnClicked()
    {
        if (!CanRedirect() || !Context.HasFeature(Feature.Shop)) ShowTooltip();
        else Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategoryOf(ArticleId), null, _closeAllPopupsOnRedirect);
    }

    void ShowTooltip()
    {
        if (!_useTooltip
            || Context.Definitions.Find<ArticleDefinition>(ArticleId) is not { DescriptionLocaKey: { Length: > 0 } text } article)
            return;
        Context.ShowTooltip(Transform.Position, article.NameLocaKey.Translate(), text.Translate());
    }
}
