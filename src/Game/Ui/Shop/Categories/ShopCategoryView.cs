using Corvane.Common.Utils;
using Hollowmere.Models.Shop;
using Hollowmere.Presentation;
using Hollowmere.Services;

namespace Hollowmere.Ui;

/// <param name="Category">The tab.</param>
/// <param name="EventId">Whose shop it is; 0 for none.</param>
public readonly record struct ShopCategoryParameters(ShopCategoryDefinition Category, int EventId = 0);

/// <summary>All that one tab of a shop sells. It is filled anew whenever its offers change.</summary>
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

    /// <summary>Whether its offers stand there already.</summary>
    public bool IsFilled { get; private set; }

    public void Init(ShopCategoryParameters data)
    {
        Prepare(data);
        Fill();
    }

    /// <summary>Its heading alone.</summary>
    public void Prepare(ShopCategoryParameters data)
    {
        (Parameters, IsFilled) = (data, false);
        Header?.Init(Category);
        Shelf.Clear();
    }

    public void Fill()
    {
        IsFilled = true;
        OnInit();
    }

    /// <summary>The card of an offer, for those who point at it.</summary>
    public Component? GetOffer(int offerId) => Shelf.Cards.FirstOrDefault(card =>
        (card as ShopOfferView)?.Offer?.Id == offerId || (card as SpecialOfferView)?.Offer?.Definition.Id == offerId);

    /// <summary>What of the store the player sees here; none without any of it.</summary>
    public virtual ShopOpenEvent? CreateOpenEvent() => null;

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => Shelf.Clear();

    protected abstract void OnInit();
}
