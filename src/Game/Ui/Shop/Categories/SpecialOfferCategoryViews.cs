namespace Hollowmere.Ui;

/// <summary>A tab that special offers fill.</summary>
public abstract class SaleCategoryView : ShopCategoryView
{
    protected List<SpecialOfferData> Offers { get; set; } = [];

    public override ShopOpenEvent? CreateOpenEvent()
    {
        var (offerIds, referenceIds) = (new HashSet<int>(), new HashSet<string>());
        foreach (var offer in Offers) offer.HandleReferences(offerIds, referenceIds);
        return referenceIds.Count > 0 ? ShopOpenEvent.CreateSale(referenceIds, offerIds) : null;
    }
}

/// <summary>Special offers, each under its own heading: the new ones first.</summary>
public sealed class SpecialOfferCategoryView : SaleCategoryView, IPoolSpawnable
{
    const int OffersAhead = 2;

    [Wire] SpecialOfferView _offerPrefab = null!;

    public void OnSpawned() => Context.Pool.EnsureInstances(_offerPrefab, OffersAhead, asyncSpawn: true);

    /// <summary>Offers that stand here already keep their order, although they are no longer new.</summary>
    protected override void OnInit()
    {
        Offers =
        [
            .. Context.Shop.GetSpecialOffers(Category, Parameters.EventId).OrderBy(static offer => offer.Presented).ThenBy(Offers.IndexOf)
                .ThenByDescending(static offer => offer.Definition.Priority).ThenBy(static offer => offer.ExpiresAt),
        ];
        foreach (var offer in Offers) Shelf.Add(_offerPrefab).Init(offer, Category);
    }
}

/// <summary>The packs of all special offers of one placement under one heading: tickets, helpers, time without adverts.</summary>
public sealed class SpecialPlacementCategoryView : SaleCategoryView
{
    [Wire] PrefabProvider<SpecialOfferPackView> _packs = new();
    [Wire] ActiveBoostElement? _activeBoost;

    protected override void OnInit()
    {
        Offers = Context.Shop.GetSpecialOffers(Category, Parameters.EventId);
        int boost = 0;
        foreach (var offer in Offers)
        {
            foreach (var pack in Context.Shop.GetShownPacks(offer))
            {
                Shelf.Add(_packs, offer, pack);
                boost = pack.Definition.Reward.First(ItemCategory.Boost)?.Value ?? boost;
            }
            Context.Shop.Present(offer);
        }
        Header?.Init(Category, Offers.Min(static offer => (DateTime?)offer.ExpiresAt));
        _activeBoost?.Init(boost);
    }
}
