namespace Hollowmere.Ui;

/// <param name="Category">The tab.</param>
/// <param name="EventId">Whose shop it is; 0 for none.</param>
public readonly record struct ShopCategoryParameters(ShopCategoryDefinition Category, int EventId = 0);

/// <summary>
/// All that one tab of a shop sells. It is filled anew whenever its offers change. Out of sight it gives its cards back and keeps its
/// room.
/// </summary>
public abstract class ShopCategoryView : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    public ShopCategoryParameters Parameters { get; private set; }
    public ShopCategoryDefinition Category => Parameters.Category;

    /// <summary>When offers will come or go by themselves.</summary>
    public virtual IEnumerable<DateTime> Changes => [];

    [Wire]
    protected ShopCategoryHeaderElement? Header { get; private set; }

    [Wire]
    protected Shelf Shelf { get; private set; } = null!;

    protected ShopId ShopId => new(Category.TabId, Category.ContentCategory, null);

    /// <summary>What stands side by side in it, and the heading above.</summary>
    public IEnumerable<Component> Parts => Header == null ? Shelf.Cards : Shelf.Cards.Prepend(Header);

    /// <summary>Whether its cards stand there.</summary>
    public bool IsFilled { get; private set; }

    /// <summary>Whether it only keeps the room for them.</summary>
    public bool IsResting { get; private set; }

    /// <summary>Whether it is as wide as its offers need.</summary>
    public bool IsMeasured { get; private set; }

    /// <summary>Its heading alone.</summary>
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

    /// <summary>Its offers may have changed, but nobody sees them yet.</summary>
    public void Outdate() => IsMeasured = false;

    public void Rest()
    {
        KeepRoom(Object.Rect!.Size.X);
        Shelf.Clear();
        (IsFilled, IsResting) = (false, true);
    }

    /// <summary>The card of an offer, for those who point at it.</summary>
    public Component? GetOffer(int offerId) => Shelf.Cards.FirstOrDefault(card =>
        (card as ShopOfferView)?.Offer?.Id == offerId || (card as SpecialOfferView)?.Offer?.Definition.Id == offerId);

    /// <summary>What of the store the player sees here; none without any of it.</summary>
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
