using System.Globalization;
using System.Numerics;
using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Definitions;
using Hollowmere.Models;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>
/// Counts one article that the player owns. What flies to it counts only when it has landed. A currency leads to more of it.
/// </summary>
public sealed class ArticlePanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ItemAnimationTarget? _animationTarget;

    /// <summary>The target takes what its template says, not only this article.</summary>
    [Wire] bool _retainIds;
    [Wire] Image _articleImage = null!;
    [Wire] Text _amountText = null!;
    [Wire, Plays("AmountAnimation")] MotionGraph? _rivu;
    [Wire] UiRect? _redirectHolder;
    [Wire] Button? _redirectButton;

    /// <summary>Shown when nobody names another one.</summary>
    [Wire] int _defaultArticleId;
    [Wire] bool _useRedirect;
    [Wire] bool _closeAllPopupsOnRedirect = true;
    [Wire] bool _useTooltip = true;

    /// <summary>What it will show when all has landed, and what it shows now or counts to.</summary>
    int _totalTargetAmount, _animationTargetAmount;
    bool _allowRedirect, _performChecks;

    public int ArticleId { get; private set; }
    public Vector3 ArticleImagePosition => _articleImage.Transform.Position;

    public static bool CanRedirectToShop(int articleId) => ShopCategoryOf(articleId) != 0;

    public void Init(int articleId)
    {
        (ArticleId, _performChecks, _allowRedirect) = (articleId, true, _useRedirect);
        if (articleId <= 0) return;
        if (!_retainIds) _animationTarget?.SetHandledId(ItemCategory.Article, articleId);
        Context.Assets.LoadArticleSprite(_articleImage, articleId);
        Refresh();
        InitRedirectButton();
    }

    /// <summary>Shows the amount at once.</summary>
    public void Refresh()
    {
        _rivu?.Stop();
        _totalTargetAmount = _animationTargetAmount = GetAmount();
        _amountText.Value = Format(_totalTargetAmount);
    }

    public void SetRedirect(bool isEnabled)
    {
        _allowRedirect = isEnabled;
        InitRedirectButton();
    }

    /// <summary>Whether it follows what the player owns.</summary>
    public void EnableChecks(bool state) => _performChecks = state;

    protected override void WhenEnabled()
    {
        if (ArticleId > 0) Refresh();
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        RegisterEvent<ItemAnimationEvents.OnStarted>(OnItemAnimationStarted);
        RegisterEvent<ItemAnimationEvents.OnFinished>(OnItemAnimationFinished);
    }

    protected override void WhenDisabled()
    {
        UnregisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        UnregisterEvent<ItemAnimationEvents.OnStarted>(OnItemAnimationStarted);
        UnregisterEvent<ItemAnimationEvents.OnFinished>(OnItemAnimationFinished);
        Unschedule(CheckAmount);
    }

    protected override void WhenStarted()
    {
        if (ArticleId == 0) Init(_defaultArticleId);
    }

    static string Format(int amount) => amount.ToString("N0", CultureInfo.CurrentCulture);

    static int ShopCategoryOf(int articleId) => articleId switch
    {
        Articles.Gems => ShopCategory.Gem,
        Articles.Gold => ShopCategory.Gold,
        Articles.Keys => ShopCategory.Container,
        _ => 0,
    };

    int GetAmount() => Context.GetModel<IWarehouseModel>().GetAmount(ArticleId);

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e)
    {
        if (e.ArticleId == ArticleId) ScheduleOnNextTick(CheckAmount);
    }

    void CheckAmount()
    {
        if (_performChecks && GetAmount() is var amount && amount != _totalTargetAmount) CountTo(_totalTargetAmount = amount);
    }

    /// <summary>The model has the new amount already: the check that follows finds nothing to do.</summary>
    void OnItemAnimationStarted(ItemAnimationEvents.OnStarted e)
    {
        if (FliesHere(e.Data)) _totalTargetAmount = ClampByWarehouse(_totalTargetAmount, e.Data.Item.Amount);
    }

    void OnItemAnimationFinished(ItemAnimationEvents.OnFinished e)
    {
        if (FliesHere(e.Data)) CountTo(ClampByWarehouse(_animationTargetAmount, e.Data.Item.Amount));
    }

    bool FliesHere(ItemAnimationData data) =>
        _animationTarget.Alive() && data.Target == _animationTarget && data.Item is { Id: ItemCategory.Article } item && item.Value == ArticleId;

    /// <summary>It never runs ahead of what the player owns.</summary>
    int ClampByWarehouse(int amount, int difference) =>
        difference < 0 ? Math.Max(amount + difference, GetAmount()) : Math.Min(amount + difference, GetAmount());

    void CountTo(int amount)
    {
        _animationTargetAmount = amount;
        if (!_rivu.Alive() || !int.TryParse(_amountText.Value, NumberStyles.Number, CultureInfo.CurrentCulture, out int shown))
        {
            _amountText.Value = Format(amount);
            return;
        }
        (_rivu.Vars["amount"], _rivu.Vars["target_amount"]) = (shown, amount);
        _rivu.StopAndSendEvent("AmountAnimation");
    }

    void InitRedirectButton()
    {
        if (!_redirectButton.Alive()) return;
        bool canRedirect = _allowRedirect && CanRedirectToShop(ArticleId) && Context.Popups.Has(PopupIds.Shop);
        _redirectHolder.SetActiveSafe(canRedirect);
        _redirectButton.SetOnClickListener(canRedirect ? OnRedirectClicked : ShowTooltip);
    }

    void OnRedirectClicked() => Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategoryOf(ArticleId), null, _closeAllPopupsOnRedirect);

    void ShowTooltip()
    {
        if (!_useTooltip || Context.Definitions.Find<ArticleDefinition>(ArticleId) is not { DescriptionLocaKey: { Length: > 0 } text } article) return;
        Context.ShowTooltip(Transform.Position, article.NameLocaKey.Translate(), text.Translate());
    }
}
