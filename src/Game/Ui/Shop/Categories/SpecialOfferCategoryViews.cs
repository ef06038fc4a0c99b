namespace Hollowmere.Ui;

/// <summary>Orders special offers: new ones first, then by priority, then those that end soonest.</summary>
public sealed class SpecialOfferComparer : IComparer<SpecialOfferData>
{
    public static readonly SpecialOfferComparer Comparer = new();

    public int Compare(SpecialOfferData? x, SpecialOfferData? y) => x == null || y == null
        ? (x == null).CompareTo(y == null)
        : (x.Presented, -x.Definition.Priority, x.ExpiresAt).CompareTo((y.Presented, -y.Definition.Priority, y.ExpiresAt));
}

/// <summary>The shop's special offers, each under its own heading.</summary>
public class SpecialOfferCategoryView : ShopCategoryView, IPrewarmable
{
    const int OffersAhead = 2;

    [Wire] PrefabProvider<SpecialOfferView> _offers = new();

    protected List<SpecialOfferData> Offers { get; private set; } = [];

    public override ShopOpenEvent? CreateOpenEvent()
    {
        var (offerIds, referenceIds) = (new HashSet<int>(), new HashSet<string>());
        foreach (var offer in Offers) offer.HandleReferences(offerIds, referenceIds);
        return referenceIds.Count > 0 ? ShopOpenEvent.CreateSale(referenceIds, offerIds) : null;
    }

    public override Component? GetOffer(int offerId) =>
        Shelf.Cards.FirstOrDefault(card => (card as SpecialOfferView)?.Offer?.Definition.Id == offerId);

    public void Prewarm()
    {
        foreach (var prefab in _offers.GetAvailablePrefabs()) Context.Pool.EnsureInstances(prefab, OffersAhead, asyncSpawn: true);
    }

    protected virtual bool IsValid(SpecialOfferData offer) => offer.IsGeneral();

    protected override void OnSeen()
    {
        foreach (var offer in Offers) Context.Shop.Present(offer);
    }

    protected sealed override IEnumerable<ShelfCard> GetCards()
    {
        var before = Offers;                                             // these keep their order, although they are no longer new
        bool isOpening = Shelf.Cards.Count == 0;
        Offers =
        [
            .. Context.Shop.GetSpecialOffers(IsValid)
                .OrderByDescending(offer => isOpening && offer.Packs.Any(pack => Context.Shop.IsFree(offer, pack)))
                .ThenBy(static offer => offer.Presented).ThenBy(before.IndexOf)
                .ThenBy(static offer => offer, SpecialOfferComparer.Comparer),
        ];
        return CreateCards();
    }

    protected virtual IEnumerable<ShelfCard> CreateCards()
    {
        foreach (var offer in Offers)
        {
            if (_offers.GetPrefab(offer.Definition.ShopElement) is { } prefab)
                yield return ShelfCard.Of(prefab, view => view.Init(offer, Category), prefab.GetSizeRect(offer, Context));
        }
    }
}

/// <summary>The offers of one placement, such as those of an event, each under its own heading.</summary>
public class SpecialOfferPlacementCategoryView : SpecialOfferCategoryView
{
    protected override bool IsValid(SpecialOfferData offer) =>
        offer.Definition.Placement == SpecialOfferPlacement.GetPlacement(Category) && offer.Definition.EventId == EventId;
}

/// <summary>The packs of all special offers of one placement under one heading: tickets, helpers, time without adverts.</summary>
public sealed class SpecialPlacementCategoryView : SpecialOfferPlacementCategoryView
{
    [Wire] SpecialOfferPacks _packs = null!;
    [Wire] ActiveBoostElement? _activeBoost;

    protected override void InitHeader() => Header?.Init(
        Category, Context.Shop.GetSpecialOffers(IsValid).Min(static offer => (DateTime?)offer.ExpiresAt));

    protected override void OnInit()
    {
        base.OnInit();
        _activeBoost?.Init(
            Offers.SelectMany(Context.Shop.GetShownPacks).Select(static pack => pack.Definition.Reward.First(ItemCategory.Boost)?.Value ?? 0)
                .LastOrDefault(static boost => boost != 0));
    }

    protected override IEnumerable<ShelfCard> CreateCards() =>
        Offers.SelectMany(offer => _packs.CreateCards(offer, Context.Shop.GetShownPacks(offer)));
}
