namespace Hollowmere.Ui;

/// <param name="ProductId">The product to show first; 0 for any.</param>
/// <param name="AddToHistory">Whether closing this factory leads back to the one that was open before.</param>
[PopupData(PopupIds.Factory)]
public readonly record struct FactoryParameters(int FactoryId, int ProductId = 0, bool AddToHistory = true);

/// <summary>A factory: what it makes, what waits, what is finished, and all that it can make.</summary>
public sealed partial class FactoryPopup : MerrowPopup<FactoryParameters>, IPoolSpawnable
{
    /// <summary>The largest number of orders in one row.</summary>
    const int MaxSlotCount = 7;

    static readonly HashSet<string> Boosts =
        [BoostCategory.FactoryProductAmount, BoostCategory.FactoryProductionTime, BoostCategory.SkipAd];

    readonly Stack<FactoryParameters> _history = [];

    [Wire] FactoryReferences _references = new();

    FactoryData _factory = null!;
    FactoryStateHandler? _stateHandler;

    /// <summary>The offer that unlocks the factory; null while none is shown.</summary>
    SpecialOfferData? _offer;

    public override string FaderCategory => "";

    FactoryDefinition Definition => _factory.Definition;

    public void OnSpawned()
    {
        _references.Orders.FillPool(MaxSlotCount);
        _references.FinishedOrders.FillPool(MaxSlotCount);
    }

    protected override void Init()
    {
        Clear();
        _factory = Context.GetModel<IFactoryModel>().GetFactory(Parameters.FactoryId)!;
        InitHeader();
        if (!CheckLockedState()) InitWork();
        RegisterEvent<FactoryPresentationEvents.OnProductSelected>(OnProductSelected);
        RegisterEvent<FactoryEvents.OnSlotsCountChanged>(OnSlotsCountChanged);
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnOfferPurchased);
        ScheduleEachSecond(CloseWhenOver);
    }

    protected override void OnOpen()
    {
        _isWishOpen = true;
        base.OnOpen();
        if (!Parameters.AddToHistory) _history.TryPop(out _);            // closing this one must not lead back to the previous factory
        if (!(_history.TryPeek(out var last) && last.FactoryId == Parameters.FactoryId))
            _history.Push(Parameters with { AddToHistory = true });
    }

    protected override void InitCloseButtons()
    {
        base.InitCloseButtons();
        _references.CloseButton.SetOnClickListener(OnCloseButtonClicked);
    }

    protected override void OnBackButtonPressed() => OnCloseButtonClicked();

    protected override void OnHidden()
    {
        base.OnHidden();
        Clear();
    }

    protected override void OnClose()
    {
        base.OnClose();
        Clear();
        _history.Clear();
        HideBoostIndicator();
    }

    void Clear()
    {
        _stateHandler?.Clear();
        _stateHandler = null;
        UnregisterEvent<FactoryPresentationEvents.OnProductSelected>(OnProductSelected);
        UnregisterEvent<FactoryEvents.OnSlotsCountChanged>(OnSlotsCountChanged);
        UnregisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
        UnregisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnOfferPurchased);
    }

    void InitHeader()
    {
        _references.NameText.Value = Definition.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_references.TopBackgroundImage, Definition.TopBackgroundSpriteId);
        Context.Assets.LoadSprite(_references.BuildingImage, Definition.SpriteId);
        _references.Navigation.Init(_factory);
        ShowBoostIndicator(
        [
            new(BoostCategory.FactoryProductAmount, _factory.Id), new(BoostCategory.FactoryProductionTime, _factory.Id),
            .. BoostTargets.SkippedVideos(Context),
        ]);
    }

    /// <summary>Returns whether the factory is locked. If so, the popup shows the reason instead of the production.</summary>
    bool CheckLockedState()
    {
        bool isLocked = Definition.UnlockedBy != 0 && !Context.GetModel<IUnlockedContentModel>().IsClaimed(Definition.UnlockedBy, out _);
        var running = Context.GetModel<IEventModel>().GetByFactoryId(_factory.Id);
        if (running?.Activity.HasStarted(Context.ServerTime) == false) running = null;
        _references.UnavailableText.Value = (running != null ? "GUI542" : "GUI977").Translate();
        _references.LockedHolder.SetActive(isLocked);
        bool isEarned = isLocked && running?.HasWaitingReward(ItemCategory.UnlockedContent, Definition.UnlockedBy, Context) == true;
        _references.RewardButton.SetActive(isEarned);
        _references.TrackButton.SetActive(running != null && !isEarned);
        foreach (var button in (Button[])[_references.RewardButton, _references.TrackButton])
            button.SetOnClickListener(() => Context.ScreenNavigator.NavigateToEvent(running!, EventTabs.Rewards));
        ShowOffer(isLocked && !isEarned);
        if (isLocked) _references.Goods.Init(new(Definition.Products.Select(static product => new Article(product.Id, 1))));
        foreach (var holder in _references.WorkHolders) holder.SetActive(!isLocked);
        return isLocked;
    }

    /// <summary>Offers players who don't want to wait what unlocks the factory, unless they have already earned it.</summary>
    void ShowOffer(bool isLocked)
    {
        var (offer, pack) = isLocked
            ? ShopOfferUtils.GetFirstSpecialOfferFor(ItemCategory.UnlockedContent, Definition.UnlockedBy, Context)
            : default;
        _offer = offer?.IsAvailableForPurchase(Context.ServerTime) == true ? offer : null;
        _references.FactoryOffer.SetActive(_offer != null);
        if (_offer == null) return;
        _references.FactoryOffer.Init(_offer, pack!);
        Context.Shop.Present(_offer);
    }

    void InitWork()
    {
        InitUpgradeButton();
        InitProducts();
        if (_isWishOpen) _productId = FindLacking()?.Id ?? _productId;
        InitProductSelection(_isWishOpen ? Parameters.ProductId : 0);
        _isWishOpen = false;
        _stateHandler = new(Context, _references, _factory);
        _stateHandler.Init();
    }

    void InitUpgradeButton()
    {
        var price = Context.GetModel<IFactoryModel>().GetSlotPrice(_factory.Id);
        _references.UpgradeButton.SetActive(!_factory.HasMaxSlots);
        _references.UpgradeButton.Init(() => OnUpgradeClicked(price));
        _references.UpgradeButton.SetContent($"{price.Amount}", Context.Definitions.Get<ArticleDefinition>(price.Id).SpriteId);
        _references.UpgradePrice.Init([price], ButtonStyle.Slot, shortStyleName: ButtonStyle.Short);
    }

    void OnUpgradeClicked(Article price)
    {
        string question = Definition.ContentCategory == ContentCategory.Event
            ? $"{LocaKeys.ProductionBuySlot.Translate()}\n\n{LocaKeys.ProductionEventSlot.Translate()}"
            : LocaKeys.ProductionSlotConfirmation.Translate();
        Context.PaymentConfirmationManager.PayForAction(
            price, () => Context.ProcessCommand(new ExtendSlotsInput(_factory.Id)), question, ignoreConfirmationSetting: true,
            new(Definition.NameLocaKey.Translate(), Definition.SpriteId),
            () => !_factory.HasMaxSlots && Context.GetModel<IFactoryModel>().GetSlotPrice(_factory.Id) == price);
    }

    /// <summary>Returns to the factory from which the player came, or closes the popup.</summary>
    void OnCloseButtonClicked()
    {
        _history.TryPop(out _);
        if (_history.TryPop(out var before)) UpdateSelf(before);
        else CloseSelf();
    }

    /// <summary>Closes the popup when the factory's event has ended and its products are no longer of use.</summary>
    void CloseWhenOver()
    {
        if (!Object.ActiveInTree || Context.GameModel.IsUseful(Definition)) return;
        Context.Notifications.ShowTranslated("DYN049");
        CloseSelf();
    }

    void OnSlotsCountChanged(FactoryEvents.OnSlotsCountChanged e) => Init();

    void OnOfferPurchased(ShopEvents.OnSpecialOfferPurchased e)
    {
        if (e.OfferId == _offer?.Definition.Id) ScheduleOnNextTick(Init);
    }

    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e)
    {
        if (Boosts.Contains(e.Category)) Init();
    }
}
