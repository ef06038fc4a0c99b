using System.Globalization;
using Corvane.Common.Utils;
using Hollowmere.Models;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Counts one article that the player owns. A currency leads to more of it.</summary>
public sealed class ArticlePanel : OrvelKestraBehavior<PresentationContext>
{
    const float CountTime = 0.6f;

    [Wire] Image _articleImage = null!;
    [Wire] Text _amountText = null!;
    [Wire] UiRect? _redirectHolder;
    [Wire] Button? _redirectButton;

    /// <summary>Shown when nobody names another one.</summary>
    [Wire] int _defaultArticleId;
    [Wire] bool _useRedirect;
    [Wire] bool _closeAllPopupsOnRedirect = true;

    Tween? _counting;
    int _shownAmount = -1, _targetAmount;
    bool _allowRedirect, _performChecks;

    public int ArticleId { get; private set; }

    public static bool CanRedirectToShop(int articleId) => ShopCategoryOf(articleId) != 0;

    public void Init(int articleId)
    {
        (ArticleId, _performChecks, _allowRedirect) = (articleId, true, _useRedirect);
        if (articleId <= 0) return;
        Context.Assets.LoadArticleSprite(_articleImage, articleId);
        Refresh();
        InitRedirectButton();
    }

    /// <summary>Shows the amount at once.</summary>
    public void Refresh()
    {
        _counting?.Kill();
        Show(_targetAmount = GetAmount());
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
    }

    protected override void WhenDisabled()
    {
        UnregisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        Unschedule(CheckAmount);
        _counting?.Kill();
    }

    protected override void WhenStarted()
    {
        if (ArticleId == 0) Init(_defaultArticleId);
    }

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
        if (_performChecks && GetAmount() != _targetAmount) CountTo(GetAmount());
    }

    void CountTo(int amount)
    {
        _targetAmount = amount;
        _counting?.Kill();
        _counting = Tween.Value(_shownAmount, amount, CountTime, value => Show((int)MathF.Round(value))).Ease(Ease.QuadOut).Done(() => Show(amount)).On(this);
    }

    void Show(int amount)
    {
        if (amount == _shownAmount) return;
        _shownAmount = amount;
        _amountText.Value = amount.ToString("N0", CultureInfo.CurrentCulture);
    }

    void InitRedirectButton()
    {
        if (!_redirectButton.Alive()) return;
        bool canRedirect = _allowRedirect && CanRedirectToShop(ArticleId) && Context.Popups.Has(PopupIds.Shop);
        _redirectHolder.SetActiveSafe(canRedirect);
        _redirectButton.Interactable = canRedirect;
        _redirectButton.SetOnClickListener(OnRedirectClicked);
    }

    void OnRedirectClicked() => Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategoryOf(ArticleId), null, _closeAllPopupsOnRedirect);
}
