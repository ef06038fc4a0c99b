namespace Hollowmere.Ui;

/// <summary>Shows something that a new level unlocks. Each kind has a colour of its own.</summary>
public class RewardItemView : ItemView
{
    [Wire] StateMachineComponent _kind = null!;
    [Wire] Text _kindText = null!;
    [Wire] string _dispatcherSpriteId = "";

    /// <summary>The picture of a region, which fills the whole field.</summary>
    [Wire] Image? _viewImage;

    /// <summary>Shows an avatar. The other unlocks, such as regions and features, aren't items and have methods of their own.</summary>
    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        SetKind("Avatar");
        DescriptionText?.Set("unlock.avatar.note".Translate());
    }

    public void Init(RegionDefinition region)
    {
        int places = Context.Definitions
            .Get<JobLocationDefinition>(place => place.RegionId == region.Id && place.MaxLevel > 0)?.Count ?? 0;  // no noticeboards
        Show("Region", "", region.NameLocaKey, "unlock.region.note".Translate(places));
        _viewImage.SetActiveSafe(true);
        Context.Assets.LoadSprite(_viewImage, region);
    }

    public void Init(ContainerDefinition box) =>
        Show("Prize", box.ContainerType.SpriteId, box.ContainerType.NameLocaKey, "article.49.name".Translate());

    public void Init(OfferPermanentDispatcherDefinition dispatcher) =>
        Show("Dispatcher", _dispatcherSpriteId, "GUI225", "unlock.dispatcher.note".Translate(dispatcher.SlotsCount));

    public void Init(FactoryDefinition factory) =>
        Show("Factory", factory.SpriteId, factory.NameLocaKey, "unlock.factory.note".Translate());

    public virtual void Init(ProductLevelDefinition product)
    {
        var article = Context.Definitions.Get<ArticleDefinition>(product.ProductId);
        string? factory = Context.GetModel<IFactoryModel>().GetByArticleId(article.Id)?.NameLocaKey;
        Show("Product", article.SpriteId, article.NameLocaKey, factory?.Translate());
    }

    protected void Show(string kind, string? spriteId, string? name, string? note)
    {
        SetKind(kind);
        ItemImage.SetActiveSafe(!string.IsNullOrEmpty(spriteId));
        Context.Assets.LoadSprite(ItemImage, spriteId);
        NameText?.Set(name?.Translate());
        DescriptionText?.Set(note);
    }

    void SetKind(string kind)
    {
        _kind.SetState(kind);
        _viewImage.SetActiveSafe(false);
        ItemImage.SetActiveSafe(true);
        _kindText.Value = $"unlock.{kind.ToLowerInvariant()}".Translate();
    }
}

/// <summary>
/// Shows a feature. Its description needs more room than the few words of the other kinds. If the feature belongs to a place, the view
/// shows a picture of the place with the feature's icon on it.
/// </summary>
public sealed class FeatureItemView : RewardItemView
{
    [Wire] Image _placeImage = null!, _signImage = null!;

    public void Init(GameFeatureDefinition feature)
    {
        bool hasPlace = !string.IsNullOrEmpty(feature.SpriteId);
        Show("Feature", hasPlace ? null : feature.IconSpriteId, feature.NameLocaKey, feature.DescriptionLocaKey?.Translate());
        _placeImage.SetActive(hasPlace);
        if (!hasPlace) return;
        Context.Assets.LoadSprite(_placeImage, feature.SpriteId);
        Context.Assets.LoadSprite(_signImage, feature.IconSpriteId);
    }
}

/// <summary>Shows a product of which each order yields more from now on.</summary>
public sealed class UpgradeItemView : RewardItemView
{
    [Wire] Text _oldAmount = null!;

    public override void Init(ProductLevelDefinition product)
    {
        var article = Context.Definitions.Get<ArticleDefinition>(product.ProductId);
        Show("Better", article.SpriteId, article.NameLocaKey, $"×{product.Product.Amount}");
        var factory = Context.GetModel<IFactoryModel>().GetByArticleId(article.Id);
        int before = factory?.GetProductForLevel(article.Id, product.LevelFrom - 1)?.Product.Amount ?? 0;
        _oldAmount.Value = $"×{before}";
    }
}
