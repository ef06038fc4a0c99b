using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Models;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Factories;
using Hollowmere.Models.UnlockedContents;
using Hollowmere.Models.Warehouse;

namespace Hollowmere.Ui;

/// <summary>
/// A factory: what it makes, what waits, what is finished, and all that it can make. Everything follows the factory's queue; a
/// change of that or the end of an order brings the next look at it.
/// </summary>
public sealed partial class FactoryPopup : MerrowPopup<FactoryParameters>
{
    /// <summary>So often it looks whether an order has been finished, in seconds.</summary>
    const double Period = 0.2;

    static readonly HashSet<string> Boosts = [BoostCategory.FactoryProductAmount, BoostCategory.FactoryProductionTime, BoostCategory.SkipAd];

    readonly Stack<FactoryParameters> _history = [];

    [Wire] Text _nameText = null!;
    [Wire] Image _topBackgroundImage = null!;
    [Wire] Image _buildingImage = null!;
    [Wire] ProductionPanel _productionPanel = null!;
    [Wire] OrderRow _orders = null!;
    [Wire] OrderRow _finishedOrders = null!;
    [Wire] Text _ordersText = null!;
    [Wire] Text _finishedOrdersText = null!;
    [Wire] ButtonBehaviour _upgradeButton = null!;
    [Wire] Button _closeButton = null!;
    [Wire] FactoryPager _navigation = null!;
    [Wire] UiRect _workHolder = null!;
    [Wire] UiRect _lockedHolder = null!;
    [Wire] Text _unavailableText = null!;

    FactoryData _factory = null!;
    int _finishedCount;

    public override uint Priority => PopupPriority.Low;

    protected override void Init()
    {
        _factory = Context.GetModel<IFactoryModel>().GetFactory(Parameters.FactoryId)!;
        var definition = _factory.Definition;
        _nameText.Value = definition.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_topBackgroundImage, definition.TopBackgroundSpriteId);
        Context.Assets.LoadSprite(_buildingImage, definition.SpriteId);
        _navigation.Init(_factory);
        ShowBoostIndicator(
            new BoostTarget(BoostCategory.FactoryProductAmount, _factory.Id), new(BoostCategory.FactoryProductionTime, _factory.Id), BoostCategory.SkipAd);
        bool isLocked = IsLocked();
        _lockedHolder.SetActive(isLocked);
        _workHolder.SetActive(!isLocked);
        if (!isLocked) InitWork();
        ListenToModels();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (Parameters.AddToHistory && !(_history.TryPeek(out var last) && last.FactoryId == Parameters.FactoryId)) _history.Push(Parameters);
    }

    protected override void InitCloseButtons()
    {
        base.InitCloseButtons();
        _closeButton.SetOnClickListener(GoBack);
    }

    protected override void OnBackButtonPressed() => GoBack();

    protected override void OnClose()
    {
        base.OnClose();
        _history.Clear();
        _productionPanel.Clear();
        _orders.Clear();
        _finishedOrders.Clear();
        HideBoostIndicator();
        Unschedule(Follow);
        Unschedule(CheckTime);
        UnregisterEvent<FactoryEvents.OnProductOrderChanged>(OnProductOrderChanged);
        UnregisterEvent<FactoryEvents.OnProductCollected>(OnProductCollected);
        UnregisterEvent<FactoryEvents.OnSlotsCountChanged>(OnSlotsCountChanged);
        UnregisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
        UnregisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
    }

    /// <summary>To the factory from which the player came.</summary>
    void GoBack()
    {
        _history.TryPop(out _);
        if (_history.TryPop(out var before)) UpdateSelf(before);
        else CloseSelf();
    }

    bool IsLocked()
    {
        if (_factory.Definition.UnlockedBy == 0 || Context.GetModel<IUnlockedContentModel>().IsClaimed(_factory.Definition.UnlockedBy, out _)) return false;
        _unavailableText.Value = (_factory.Definition.ContentCategory == ContentCategory.Event ? "GUI542" : "GUI977").Translate();
        return true;
    }

    void InitWork()
    {
        var (waiting, finished) = GetOrders();
        _productionPanel.Init(_factory);
        _orders.Init(_factory, _factory.OrderSlotCount, waiting);
        _finishedOrders.Init(_factory, _factory.SlotCount, finished);
        InitUpgradeButton();
        InitProducts();
        Follow();
        Schedule(CheckTime, Period, Period);
    }

    /// <summary>Those that wait, the next one first, and those that are finished, the newest first.</summary>
    (List<ProductOrder> Waiting, List<ProductOrder> Finished) GetOrders()
    {
        List<ProductOrder> waiting = [], finished = [];
        _factory.GetQueuedOrders(waiting, Context.ServerTime);
        _factory.GetFinishedOrders(finished, Context.ServerTime);
        finished.Reverse();
        return (waiting, finished);
    }

    void Follow()
    {
        var now = Context.ServerTime;
        var (waiting, finished) = GetOrders();
        _orders.Follow(waiting, _factory.GetCurrentProduct(now, allowStuck: true));
        _finishedOrders.Follow(finished, null);
        _productionPanel.Refresh();
        _ordersText.Value = LocalizationProvider.Translate("factory.places", waiting.Count, _factory.OrderSlotCount);
        _finishedOrdersText.Value = (finished.Count > 0 ? "factory.take" : "factory.nothing_finished").Translate();
        _recipe.Refresh();
        _finishedCount = finished.Count;
    }

    void CheckTime()
    {
        if (_factory.GetFinishedProductsCount(Context.ServerTime) != _finishedCount) Follow();
    }

    void InitUpgradeButton()
    {
        _upgradeButton.SetActive(!_factory.HasMaxSlots);
        var price = Context.GetModel<IFactoryModel>().GetSlotPrice(_factory.Id);
        _upgradeButton.Init(() => Context.PaymentConfirmationManager.PayForAction(
            price, () => Context.ProcessCommand(new ExtendSlotsInput(_factory.Id)), UpgradeQuestion(), ignoreConfirmationSetting: true));
        _upgradeButton.SetContent($"{price.Amount}", Context.Definitions.Get<ArticleDefinition>(price.Id).SpriteId);
    }

    string UpgradeQuestion() =>
        _factory.Definition.ContentCategory == ContentCategory.Event ? $"{"GUI057".Translate()}\n\n{"GUI517".Translate()}" : "GUI1262".Translate();

    void ListenToModels()
    {
        RegisterEvent<FactoryEvents.OnProductOrderChanged>(OnProductOrderChanged);
        RegisterEvent<FactoryEvents.OnProductCollected>(OnProductCollected);
        RegisterEvent<FactoryEvents.OnSlotsCountChanged>(OnSlotsCountChanged);
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
    }

    void OnProductOrderChanged(FactoryEvents.OnProductOrderChanged e) => FollowIf(e.FactoryId);
    void OnProductCollected(FactoryEvents.OnProductCollected e) => FollowIf(e.FactoryId);
    void OnArticleChanged(WarehouseEvents.OnArticleChanged e) => ScheduleOnNextTick(Follow);
    void OnSlotsCountChanged(FactoryEvents.OnSlotsCountChanged e) => Init();

    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e)
    {
        if (Boosts.Contains(e.Category)) Init();
    }

    void FollowIf(int factoryId)
    {
        if (factoryId == _factory.Id && !IsLocked()) Follow();
    }
}
