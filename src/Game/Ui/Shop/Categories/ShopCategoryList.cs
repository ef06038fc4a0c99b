namespace Hollowmere.Ui;

/// <summary>
/// The tabs of a shop side by side in one row, with a button for each. It follows their offers as they come and go. Only tabs near
/// the window hold cards.
/// </summary>
public sealed partial class ShopCategoryList : ShopView
{
    readonly List<ShopCategoryView> _views = [];
    readonly List<ShopCategoryButton> _buttons = [];

    [Wire] ScrollView _scrollRect = null!;

    /// <summary>The templates by the id of their tab.</summary>
    [Wire] PrefabProvider<ShopCategoryView> _categories = new();
    [Wire] UiRect? _categoryButtonsParent;
    [Wire] ShopCategoryButton _categoryButtonPrefab = null!;
    [Wire] UiRect? _emptyShop;

    Func<IEnumerable<ShopCategoryDefinition>> _getCategories = static () => [];
    int _eventId;
    bool _isOpening;

    /// <summary>The id of the tab that the player is looking at; 0 if there is none.</summary>
    public int Category { get; private set; }

    public IReadOnlyList<ShopCategoryView> Views => _views;

    /// <summary>Shows a whole shop from its start. It opens at once, and its tabs are filled in the frames that follow.</summary>
    public void Init(int contentCategory, int eventId = 0)
    {
        _isOpening = true;
        Init(() => Context.Shop.GetVisibleCategories(contentCategory, eventId), eventId);
        _isOpening = false;
    }

    /// <summary>Creates the tabs that a popup shows first in the pool in advance.</summary>
    public void FillPool() => _categories.Prewarm(Context.Pool);

    /// <summary>Shows those of these tabs that have something to sell.</summary>
    public void Init(IReadOnlyList<int> tabIds, int eventId) => Init(
        () => tabIds.Select(Context.Definitions.Find<ShopCategoryDefinition>).OfType<ShopCategoryDefinition>()
            .Where(tab => Context.Shop.HasContent(tab, eventId)),
        eventId);

    /// <summary>Returns the card of an offer, so that it can be pointed at.</summary>
    public Component? GetOffer(int category, int offerId) => Find(category) is { IsFilled: true } view ? view.GetOffer(offerId) : null;

    /// <summary>Removes all tabs. Nothing is shown or updated until Init is called again.</summary>
    public void Clear()
    {
        OnReturnToPool();
        Build([]);
        Context.EventTracking.SendShopClose();
    }

    protected override void WhenCreated()
    {
        RefreshOn<MarketEvents.OnMarketChanged>(e => _views.Exists(view => Context.Shop.GetMarket(view.Category.TabId)?.Id == e.MarketId));
        RefreshOn<ShopEvents.OnSpecialOfferReceived>();
        RefreshOn<OnPaymentsInitialized>();
        _scrollRect.Changed.Add(OnScroll);
        _previousButton.SetOnClickListener(() => Turn(-1));
        _nextButton.SetOnClickListener(() => Turn(1));
    }

    /// <summary>Updates the tabs. If they are still the same ones, they keep their views and the row stays where it is.</summary>
    protected override void Draw()
    {
        bool isLed = IsLed;
        var categories = _getCategories().ToList();
        if (!categories.Select(static tab => tab.TabId).SequenceEqual(_views.Select(static view => view.Category.TabId))) Build(categories);
        foreach (var market in categories.Select(tab => Context.Shop.GetMarket(tab.TabId)).OfType<MarketData>())
            Context.Shop.RefreshIfExpired(market);                       // together, so that their new offers come together
        foreach (var (view, category) in _views.Zip(categories))
        {
            if (view.IsResting && !_isOpening)
            {
                view.Invalidate();
                continue;
            }
            view.Prepare(new(category, _eventId));
            if (!_isOpening) view.Fill();
        }
        _emptyShop.SetActiveSafe(_views.Count == 0);
        Layout.Rebuild(_scrollRect.Content);
        Mark(Find(Category) != null ? Category : _views.FirstOrDefault()?.Category.TabId ?? 0);
        if (isLed && Find(Category) is { } shown) Reveal(_revealed ?? (() => shown), instant: true);
        _isSettling = true;
        ShowArrows();
        RefreshAt(_views.SelectMany(static view => view.Changes).Concat(Context.Shop.GetSpecialOfferChanges()));
    }

    void Init(Func<IEnumerable<ShopCategoryDefinition>> getCategories, int eventId)
    {
        (_getCategories, _eventId, Category, _revealed) = (getCategories, eventId, 0, null);
        Bind();
        ScrollTo(0, instant: true);
    }

    void Build(List<ShopCategoryDefinition> categories)
    {
        _revealed = null;
        foreach (var one in _views.Concat<Component>(_buttons)) Context.Pool.Return(one);
        _views.Clear();
        _buttons.Clear();
        foreach (var category in categories)
        {
            _views.Add(Context.Pool.Retrieve(_categories.GetPrefab($"{category.TabId}"), _scrollRect.Content)!);
            if (_categoryButtonsParent == null) continue;
            _buttons.Add(Context.Pool.Retrieve(_categoryButtonPrefab, _categoryButtonsParent)!);
            _buttons[^1].Init(category, tab => SelectCategory(tab, instant: false));
        }
    }

    ShopCategoryView? Find(int category) => _views.Find(view => view.Category.TabId == category);

    void Mark(int category)
    {
        if (category != Category && Find(category)?.CreateOpenEvent() is { } seen) Context.EventTracking.SendShopOpen(seen);
        Category = category;
        foreach (var button in _buttons) button.SetSelected(button.TabId == category);
    }
}
