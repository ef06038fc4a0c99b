namespace Hollowmere.Ui;

/// <summary>One tab of a shop with all that it sells. It is filled again whenever its offers change.</summary>
public abstract class ShopCategoryView : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutDynamicElement<ShopCategoryParameters>,
    IPoolable
{
    /// <summary>
    /// The tabs that this template shows. If the list is empty, the template shows all tabs that no template before it shows.
    /// </summary>
    [Wire] List<int> _categoryIds = [];

    DvlElementSizeChanged<ShopCategoryParameters>? _sizeChanged;
    Vector2 _size;
    bool _isSeen;

    public Component Component => this;
    public ShopCategoryParameters Parameters { get; private set; }
    public ShopCategoryDefinition Category => Parameters.Category;
    public int EventId => Parameters.EventId;

    [Wire]
    protected ShopCategoryHeaderElement? Header { get; private set; }

    [Wire]
    protected Shelf Shelf { get; private set; } = null!;

    protected ShopId ShopId => new(Category.TabId, Category.ContentCategory, null);

    /// <summary>The cards of the tab, and the heading above them.</summary>
    public IEnumerable<Component> Parts => Header == null ? Shelf.Cards : Shelf.Cards.Prepend(Header);

    public bool IsHandled(ShopCategoryParameters data) => _categoryIds.Count == 0 || _categoryIds.Contains(data.Category.TabId);
    public void SetSizeChangedCallback(DvlElementSizeChanged<ShopCategoryParameters> callback) => _sizeChanged = callback;

    public void Init(ShopCategoryParameters data)
    {
        (Parameters, _isSeen) = (data, false);
        InitHeader();
        OnInit();
        Layout.Rebuild(Object.Rect!);
        _size = Object.Rect!.Size;
    }

    /// <summary>Returns the size that the tab will have, from the sizes of its cards' templates. No card is created for it.</summary>
    public Vector2 GetSize(ShopCategoryParameters data)
    {
        Parameters = data;
        InitHeader();
        var (own, shelf) = (Object.Rect!, Shelf.Object.Rect!);
        float width = Shelf.Measure(GetCards());
        if (Header != null) width = MathF.Max(width, Layout.Measure(Header.Object.Rect!, Axis.Horizontal).Preferred);
        return new(own == shelf ? width : width + own.Get<Column>()!.Pad.Horizontal, own.SizeDelta.Y);
    }

    /// <summary>Returns the card of an offer, so that it can be pointed at.</summary>
    public virtual Component? GetOffer(int offerId) => Shelf.Cards.FirstOrDefault(card => (card as ShopOfferView)?.Offer?.Id == offerId);

    /// <summary>Returns the tracking event with the store's offers that the player sees here; null if there are none.</summary>
    public virtual ShopOpenEvent? CreateOpenEvent() => null;

    /// <summary>To be called while one of the cards is in view.</summary>
    public void See()
    {
        if (!_isSeen) OnSeen();
        _isSeen = true;
    }

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => Shelf.Clear();

    /// <summary>Returns the cards of the tab in their order. It is also called to measure a tab that nobody sees yet.</summary>
    protected abstract IEnumerable<ShelfCard> GetCards();

    protected virtual void InitHeader() => Header?.Init(Category);
    protected virtual void OnInit() => Shelf.Set(GetCards());

    /// <summary>Called when the player has come to the tab, and again after it was filled anew.</summary>
    protected virtual void OnSeen() { }

    /// <summary>Reports when the size has changed, for example because the heading's countdown has become longer.</summary>
    protected override void EveryFrame()
    {
        if (Object.Rect!.Size == _size) return;
        _size = Object.Rect!.Size;
        _sizeChanged?.Invoke(Parameters, _size);
    }
}
