namespace Hollowmere.Ui;

/// <summary>Something that a factory makes, or will make at a higher level. One click selects it, the next orders it.</summary>
public sealed class ProductButton : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    [Wire] Image _icon = null!;
    [Wire] Image _ground = null!;
    [Wire] Text _nameText = null!;
    [Wire] StylizedText _amountText = null!;
    [Wire] StylizedText _timeText = null!;
    [Wire] LockedByLevelModule _lockedByLevelModule = null!;
    [Wire] UiRect _detailsHolder = null!;
    [Wire] UiRect _chosenFrame = null!;
    [Wire] Button _button = null!;
    [Wire] ButtonBehaviour _confirmButton = null!;
    [Wire, Plays("Select Deselect", Reports = "OnDeselected")] MotionGraph _rivu = null!;

    FactoryData _factory = null!;
    Action<ProductButton> _order = null!;
    bool _isSelected;

    public ProductLevelDefinition Product { get; private set; } = null!;
    public int Id => Product.ProductId;

    /// <summary>The level from which the product can be made. The recipe in <see cref="Product"/> may belong to a higher one.</summary>
    public int UnlockLevel { get; private set; }
    public bool IsLocked => Context.GetModel<IPlayerModel>().Level < UnlockLevel;

    public void Init(ProductLevelDefinition product, FactoryData factory, Action<ProductButton> order)
    {
        (Product, _factory, _order, _isSelected) = (product, factory, order, false);
        UnlockLevel = factory.Definition.GetLowestProductLevel(Id).LevelFrom;
        var article = Context.Definitions.Get<ArticleDefinition>(product.ProductId);
        Context.Assets.LoadSprite(_icon, article);
        _ground.ShowGround(article.Id, Context);
        _nameText.Value = article.NameLocaKey.Translate();
        ShowDetails();
        ShowLock();
        _button.SetOnClickListener(Select);
        _confirmButton.Init(() => order(this), () => order(this));
        _confirmButton.SetActive(false);
        RegisterEvent<FactoryPresentationEvents.OnProductSelected>(OnProductSelected);
        RegisterEvent<FactoryPresentationEvents.OnProductDeselected>(OnProductDeselected);
        RegisterEvent<FactoryPresentationEvents.OnOrderProductionStarted>(_ => RefreshState());
        RegisterEvent<FactoryEvents.OnProductOrderChanged>(_ => RefreshState());
        RegisterEvent<WarehouseEvents.OnArticleChanged>(_ => RefreshState());
    }

    /// <summary>Does what a click does: selects the product, or orders it if it is already selected.</summary>
    public void Select()
    {
        if (IsLocked) Context.Notifications.Show(LocaKeys.LevelXNeeded.Translate(UnlockLevel));
        else if (_isSelected) _order(this);
        else
        {
            Select(true);
            var at = Transform.Position;
            TriggerEventAsync(new FactoryPresentationEvents.OnProductSelected(Id, _factory.Id, new(at.X, at.Y)));
        }
    }

    /// <summary>
    /// Shows or hides the frame that marks the product whose recipe is shown. It stays when the product has been ordered.
    /// </summary>
    public void ShowFrame(bool isShown) => _chosenFrame.SetActive(isShown);

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool() => _rivu.Stop();

    protected override void WhenCreated() => _rivu.Listen("OnDeselected", () => _confirmButton.SetActive(false));

    void Select(bool state)
    {
        if (state == _isSelected) return;
        _isSelected = state;
        if (state) _confirmButton.SetActive(true);
        RefreshState();
        _rivu.StopAndSendEvent(state ? "Select" : "Deselect");
    }

    void RefreshState()
    {
        ShowDetails();
        _confirmButton.SetEnabled(_factory.HasFreeSlot(Context.ServerTime));
    }

    void OnProductSelected(FactoryPresentationEvents.OnProductSelected e) => Select(e.ProductId == Id);

    void OnProductDeselected(FactoryPresentationEvents.OnProductDeselected e)
    {
        if (e.ProductId == Id) Select(false);
    }

    /// <summary>
    /// Shows the amount and the time of the next order. They change with the queue, since a boost may end before the order's turn.
    /// </summary>
    void ShowDetails()
    {
        int amount = Product.GetAmount(_factory.Id, Context);
        _amountText.Set($"×{amount}");
        _amountText.Boostify(() => ProductExtensions.IsNextOrderBoosted(BoostCategory.FactoryProductAmount, _factory.Id, Context));
        _timeText.Set(Product.GetCraftTime(_factory.Id, Context).Format(TimeSpanFormat.HighestNonZero));
        _timeText.Boostify(() => ProductExtensions.IsNextOrderBoosted(BoostCategory.FactoryProductionTime, _factory.Id, Context));
        _confirmButton.SetContent(MustGetGoods() ? "factory.get_goods".Translate() : "factory.make".Translate(amount));
    }

    /// <summary>Whether goods for the product are missing that can be bought. A click on the button then offers them first.</summary>
    bool MustGetGoods() => Context.HasFeature(Feature.FactoryArticlesForGems)
        && Context.GetModel<IWarehouseModel>().GetMissingPurchasableArticles(Product.Articles) is { IsValid: true };

    void ShowLock()
    {
        _icon.Effect = IsLocked ? UiLook.Gray : UiLook.Plain;
        _lockedByLevelModule.Init(UnlockLevel);
        _detailsHolder.SetActive(!IsLocked);
    }
}
