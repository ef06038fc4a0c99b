using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Models;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Player;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Something that a factory makes, or will make at a higher level.</summary>
public sealed class ProductButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _icon = null!;
    [Wire] Image _ground = null!;
    [Wire] Text _nameText = null!;
    [Wire] StylizedText _amountText = null!;
    [Wire] StylizedText _timeText = null!;
    [Wire] Text _levelText = null!;
    [Wire] UiRect _lockedHolder = null!;
    [Wire] UiRect _detailsHolder = null!;
    [Wire] UiRect _chosenFrame = null!;
    [Wire] Button _button = null!;

    public ProductLevelDefinition Product { get; private set; } = null!;
    public int Id => Product.ProductId;

    /// <summary>Of the product itself: a preview may show a later recipe.</summary>
    public int UnlockLevel { get; private set; }
    public bool IsLocked => Context.GetModel<IPlayerModel>().Level < UnlockLevel;

    public void Init(ProductLevelDefinition product, int factoryId, Action<ProductButton> onClick)
    {
        Product = product;
        UnlockLevel = Context.Definitions.Get<FactoryDefinition>(factoryId).GetLowestProductLevel(Id).LevelFrom;
        var article = Context.Definitions.Get<ArticleDefinition>(product.ProductId);
        Context.Assets.LoadSprite(_icon, article);
        _ground.ShowGround(article.Id, Context);
        _nameText.Value = article.NameLocaKey.Translate();
        ShowDetails(factoryId);
        ShowLock();
        Select(false);
        _button.SetOnClickListener(() => onClick(this));
    }

    public void Select(bool isSelected) => _chosenFrame.SetActive(isSelected);

    void ShowDetails(int factoryId)
    {
        _amountText.Set($"×{Product.GetAmount(factoryId, Context)}");
        _amountText.Boostify(() => IsBoosted(BoostCategory.FactoryProductAmount, factoryId));
        _timeText.Set(Product.GetCraftTime(factoryId, Context).Format(TimeSpanFormat.HighestNonZero));
        _timeText.Boostify(() => IsBoosted(BoostCategory.FactoryProductionTime, factoryId));
    }

    void ShowLock()
    {
        _icon.Effect = IsLocked ? UiLook.Gray : UiLook.Plain;
        _lockedHolder.SetActive(IsLocked);
        _detailsHolder.SetActive(!IsLocked);
        _levelText.Value = IsLocked ? LocalizationProvider.Translate("GUI011", UnlockLevel) : "";
    }

    bool IsBoosted(string category, int factoryId) => Context.GetModel<IBoostModel>().IsBoosted(category, factoryId, Context.ServerTime);
}
