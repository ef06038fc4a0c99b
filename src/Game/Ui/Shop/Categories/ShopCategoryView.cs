namespace Hollowmere.Ui;

/// <param name="EventId">The event to which the shop belongs; 0 for none.</param>
public readonly record struct ShopCategoryParameters(ShopCategoryDefinition Category, int EventId = 0);

/// <summary>
/// One tab of a shop with all that it sells. It is filled again whenever its offers change. Out of view, it returns its cards to the pool
/// but keeps its width.
/// </summary>
public abstract class ShopCategoryView : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    public ShopCategoryParameters Parameters { get; private set; }
    public ShopCategoryDefinition Category => Parameters.Category;

    /// <summary>The times at which offers begin or end by themselves.</summary>
    public virtual IEnumerable<DateTime> Changes => [];

    [Wire]
    protected ShopCategoryHeaderElement? Header { get; private set; }

    [Wire]
    protected Shelf Shelf { get; private set; } = null!;

    protected ShopId ShopId => new(Category.TabId, Category.ContentCategory, null);

    /// <summary>The cards of the tab, and the heading above them.</summary>
    public IEnumerable<Component> Parts => Header == null ? Shelf.Cards : Shelf.Cards.Prepend(Header);

    /// <summary>Whether the tab has its cards.</summary>
    public bool IsFilled { get; private set; }

    /// <summary>Whether the tab has returned its cards and only keeps the space for them.</summary>
    public bool IsResting { get; private set; }

    /// <summary>Whether it is as wide as its offers need.</summary>
    public bool IsMeasured { get; private set; }

    /// <summary>Shows only the heading.</summary>
    public void Prepare(ShopCategoryParameters data)
    {
        Empty();
        Parameters = data;
        Header?.Init(Category);
    }

    public void Fill()
    {
        Empty();
        (IsFilled, IsMeasured) = (true, true);
        OnInit();
    }

    /// <summary>Marks a tab out of view whose offers may have changed, so that it is filled again later.</summary>
    public void Invalidate() => IsMeasured = false;

    public void Rest()
    {
        KeepRoom(Object.Rect!.Size.X);
        Shelf.Clear();
        (IsFilled, IsResting) = (false, true);
    }

    /// <summary>Returns the card of an offer, so that it can be pointed at.</summary>
    public Component? GetOffer(int offerId) => Shelf.Cards.FirstOrDefault(card =>
        (card as ShopOfferView)?.Offer?.Id == offerId || (card as SpecialOfferView)?.Offer?.Definition.Id == offerId);

    /// <summary>Returns the tracking event with the store's offers that the player sees here; null if there are none.</summary>
    public virtual ShopOpenEvent? CreateOpenEvent() => null;

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => Empty();

    protected abstract void OnInit();

    void Empty()
    {
        (IsFilled, IsResting, IsMeasured) = (false, false, false);
        Shelf.Clear();
        KeepRoom(-1);
    }

    void KeepRoom(float width)
    {
        var room = Object.GetOrAddComponent<LayoutItem>();
        room.Preferred = room.Preferred with { X = width };
    }
}
