namespace Hollowmere.Ui;

/// <summary>The tabs of a shop side by side in one row, with a button for each. It follows their offers as they come and go.</summary>
public sealed partial class ShopCategoryList : ShopView
{
    /// <summary>The number of tabs of each kind to create in advance.</summary>
    const int TabsAhead = 2;

    readonly List<ShopCategoryButton> _buttons = [];

    [Wire] DynamicVirtualLayout<ShopCategoryParameters> _list = new();
    [Wire] UiRect? _categoryButtonsParent;
    [Wire] ShopCategoryButton _categoryButtonPrefab = null!;
    [Wire] UiRect? _emptyShop;

    Func<IEnumerable<ShopCategoryDefinition>> _getCategories = static () => [];
    int _eventId, _reported;

    /// <summary>The id of the tab that the player is looking at; 0 if there is none.</summary>
    public int Category { get; private set; }

    /// <summary>The width of all tabs together.</summary>
    public float Length => _list.ContentSize.X;

    /// <summary>Shows a whole shop from its start.</summary>
    public void Init(int contentCategory, int eventId = 0) =>
        Init(() => Context.Shop.GetVisibleCategories(contentCategory, eventId), eventId);

    /// <summary>Shows those of these tabs that have something to sell.</summary>
    public void Init(IReadOnlyList<int> tabIds, int eventId) => Init(
        () => tabIds.Select(Context.Definitions.Find<ShopCategoryDefinition>).OfType<ShopCategoryDefinition>()
            .Where(tab => Context.Shop.HasContent(tab, eventId)),
        eventId);

    /// <summary>Creates cards in the pool in advance, for a shop that has not been opened yet.</summary>
    public void Prewarm()
    {
        InitLayout();
        _list.FillPool(Context.Pool, TabsAhead);
        _list.Prewarm();
    }

    /// <summary>Returns the card of an offer, so that it can be pointed at.</summary>
    public Component? GetOffer(int category, int offerId) => FindView(category)?.GetOffer(offerId);

    /// <summary>Removes all tabs. Nothing is shown or updated until Init is called again.</summary>
    public void Clear()
    {
        OnReturnToPool();
        _list.Clear();
        CreateButtons();
        Context.EventTracking.SendShopClose();
    }

    protected override void WhenCreated()
    {
        RefreshOn<MarketEvents.OnMarketChanged>(e => _list.Any(tab => Context.Shop.GetMarket(tab.Category.TabId)?.Id == e.MarketId));
        RefreshOn<ShopEvents.OnSpecialOfferReceived>();
        RefreshOn<OnPaymentsInitialized>();
        RefreshOn<VideoButtonEvents.OnVideoClosed>();                               // a market may have waited for the end of the video
        _scrollRect.Changed.Add(OnScroll);
        _previousButton.SetOnClickListener(() => Turn(-1));
        _nextButton.SetOnClickListener(() => Turn(1));
    }

    /// <summary>
    /// Updates the tabs. Those that stay keep their places, and so does the row. The old look fades out, since offers that come or go move
    /// the others.
    /// </summary>
    protected override void Draw()
    {
        var row = _scrollRect.GetOrAddComponent<CanvasGroup>();
        if (Category != 0) CrossFader.Of(row).Take(row);
        var categories = _getCategories().ToList();
        var markets = categories.Select(tab => Context.Shop.GetMarket(tab.TabId)).OfType<MarketData>().ToList();
        foreach (var market in markets) Context.Shop.RefreshIfExpired(market);      // all at once, so that their new offers appear together
        _list.OverlapSet(categories.Select(tab => new ShopCategoryParameters(tab, _eventId)));
        if (!_buttons.Select(static button => button.Category.TabId).SequenceEqual(_list.Select(static tab => tab.Category.TabId)))
            CreateButtons();
        _emptyShop.SetActiveSafe(_list.Count == 0);
        bool isGone = Category != 0 && _list.Count > 0 && Find(Category).IsInvalid;
        Mark(Category == 0 && _list.Count > 0 ? _list[0].Category.TabId : Category);
        KeepInSight();
        if (isGone) StayHere();
        RefreshAt(markets.Select(static market => market.ExpiresAt).Concat(Context.Shop.GetSpecialOfferChanges()));
    }

    protected override void EveryFrame()
    {
        base.EveryFrame();
        KeepInSight();
        ShowArrows();
        ReportOpening();
    }

    void Init(Func<IEnumerable<ShopCategoryDefinition>> getCategories, int eventId)
    {
        (_getCategories, _eventId, Category, _reported, _revealed) = (getCategories, eventId, 0, 0, null);
        InitLayout();
        Bind();
        ScrollTo(0, instant: true);
    }

    void InitLayout() =>
        _list.Init(Context.Pool, ShopCategoryParametersComparer.Comparer, ShopCategoryParametersEqualityComparer.Comparer);

    void CreateButtons()
    {
        if (_categoryButtonsParent == null) return;
        Context.Pool.Return(_buttons, _categoryButtonPrefab);
        _buttons.Clear();
        foreach (var tab in _list)
        {
            _buttons.Add(Context.Pool.Retrieve(_categoryButtonPrefab, _categoryButtonsParent)!);
            _buttons[^1].Init(tab.Category, id => SelectCategory(id, instant: false));
        }
    }

    ShopCategoryParameters Find(int category) => _list.FirstOrDefault(tab => tab.Category.TabId == category);

    ShopCategoryView? FindView(int category) =>
        Find(category) is { IsValid: true } tab && _list.TryGetElementVisual<ShopCategoryView>(tab, out var view) ? view : null;

    void Mark(int category)
    {
        Category = category;
        foreach (var button in _buttons) button.SetSelected(button.Category.TabId == category);
    }

    /// <summary>Reports the tab that the player has come to, as soon as it has its cards.</summary>
    void ReportOpening()
    {
        if (_reported == Category || FindView(Category) is not { } view) return;
        _reported = Category;
        if (view.CreateOpenEvent() is { } seen) Context.EventTracking.SendShopOpen(seen);
    }
}
