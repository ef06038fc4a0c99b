namespace Hollowmere.Ui;

/// <summary>The page that shows what the new level unlocks.</summary>
public sealed partial class LevelUpPopup
{
    [Wire] RewardItemView _unlockItemPrefab = null!;
    [Wire] FeatureItemView _featureItemPrefab = null!;
    [Wire] UpgradeItemView _upgradeItemPrefab = null!;
    [Wire] UiRect _unlockItemParent = null!;
    [Wire] LayoutSizeFitter _unlocksSizeFitter = null!;

    static GameDefinitions Definitions => Context.Definitions;

    int SpawnUnlockRewards()
    {
        int level = _levelDef.Level;
        Context.Pool.ReturnChildren<ItemView>(_unlockItemPrefab, _unlockItemParent);
        Context.Pool.ReturnChildren<ItemView>(_featureItemPrefab, _unlockItemParent);
        Context.Pool.ReturnChildren<ItemView>(_upgradeItemPrefab, _unlockItemParent);
        InitRegionUnlock(level);
        InitFeatureUnlocks(level);
        InitFactoryUpgrades(level);
        InitDispatcherUnlocks(level);
        foreach (var avatar in _levelDef.Reward.Where(IsAvatar)) Add().Init(avatar);
        InitFactoryUnlocks(level);
        InitLegends();
        FitUnlocks();
        return _unlockItemParent.Count;
    }

    /// <summary>Fits the panel to its content: a few unlocks are centred in a narrower panel, many can be scrolled.</summary>
    void FitUnlocks()
    {
        var (view, pad) = (_unlocksScrollRect.Object.Rect!, _unlocksSizeFitter.Padding);
        float needed = _unlocksSizeFitter.RecalculateSize(), room = _mostWidth;
        _unlockRewardsHolder.SetSize(Axis.Horizontal, Math.Clamp(needed + pad.Left + pad.Right, _leastWidth, room));
        bool scrolls = needed - pad.Right > room;
        view.SetSize(Axis.Horizontal, scrolls ? room : needed);
        view.AnchoredPosition = view.AnchoredPosition with { X = scrolls ? 0 : (pad.Left + pad.Right) / 2 };
        _unlocksScrollRect.HorizontalPosition = 0;
        _unlocksFade.SetActive(scrolls);
        _nextButton.SetActive(scrolls);
    }

    static IEnumerable<T> Rows<T>() where T : DefinitionBase, new() => Definitions.Get<T>() ?? [];

    static bool Opens(GameFeatureDefinition feature, int level) => !string.IsNullOrEmpty(feature.IconSpriteId)
        && Context.GetModel<IGameFeatureModel>().HasFeature(feature.Id, out int levelFrom) && levelFrom == level;

    static bool IsAvatar(Item item) => item.Id == ItemCategory.UnlockedContent
        && Definitions.Get<UnlockedContentDefinition>(item.Value).ContentCategory == UnlockedContentCategory.Avatar;

    /// <summary>Returns the products that every player can make, with their factories.</summary>
    static IEnumerable<(ProductDefinition Product, FactoryDefinition Factory)> RegularProducts() =>
        from product in Rows<ProductDefinition>()
        let factory = Definitions.Find<FactoryDefinition>(product.FactoryId)
        where factory != null && Definitions.Get<ArticleDefinition>(product.Id).ContentCategory == ContentCategory.Regular
        select (product, factory);

    void InitRegionUnlock(int level)
    {
        if (Definitions.Find<RegionDefinition>(region =>
            region.ContentCategoryId == ContentCategory.Regular && region.LevelFrom == level) is { } opened)
            Add().Init(opened);
    }

    /// <summary>
    /// Adds the containers that always hold a legendary train. Other containers are left out, since the player opens all of them after the
    /// popup has closed.
    /// </summary>
    void InitLegends()
    {
        foreach (var box in _levelDef.Reward.Where(static item => item.Id == ItemCategory.Container)
            .Select(static item => Definitions.Get<ContainerDefinition>(item.Value)).Where(static box => box.AlwaysHoldsLegend))
            Add().Init(box);
    }

    void InitFeatureUnlocks(int level)
    {
        foreach (var feature in Rows<GameFeatureDefinition>().Where(feature => Opens(feature, level)))
            Add(_featureItemPrefab).Init(feature);
    }

    /// <summary>Adds the dispatchers that can be hired from this level on, provided that the player has the shop.</summary>
    void InitDispatcherUnlocks(int level)
    {
        if (!Context.GetModel<IGameFeatureModel>().Has(Feature.Shop, level)) return;
        foreach (var offer in Rows<OfferPermanentDispatcherDefinition>()
            .Where(offer => offer.LevelsFrom.Count > 0 && offer.LevelsFrom.Min() == level))
            Add().Init(offer);
    }

    void InitFactoryUpgrades(int level)
    {
        foreach (var (product, factory) in RegularProducts())
        {
            if (factory.GetUpgradedProductAtLevel(product.Id, level) is { } better
                && better.Product.Amount > factory.GetProductForLevel(product.Id, level - 1)!.Product.Amount)
                Add(_upgradeItemPrefab).Init(better);
        }
    }

    void InitFactoryUnlocks(int level)
    {
        foreach (var factory in Rows<FactoryDefinition>()
            .Where(factory => factory.LevelFrom == level && factory.ContentCategory != ContentCategory.Event))
            Add().Init(factory);
        foreach (var (product, factory) in RegularProducts().Where(one => one.Factory.GetUnlockLevel(one.Product.Id) == level))
            Add().Init(factory.GetProductForLevel(product.Id, level)!);
    }

    RewardItemView Add() => Add(_unlockItemPrefab);
    T Add<T>(T prefab) where T : RewardItemView => Context.Pool.Retrieve(prefab, _unlockItemParent)!;
}
