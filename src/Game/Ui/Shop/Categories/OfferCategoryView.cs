namespace Hollowmere.Ui;

/// <summary>Orders the offers of a tab: those with a higher priority come first.</summary>
public sealed class OfferComparer : IComparer<IOffer>
{
    public static readonly OfferComparer Comparer = new();

    public int Compare(IOffer? x, IOffer? y) => x == y ? 0 : x == null ? -1 : y == null ? 1 : y.Priority.CompareTo(x.Priority);
}

/// <summary>A tab whose offers have cards of two sizes.</summary>
public abstract class OfferCategoryView : ShopCategoryView, IPrewarmable
{
    /// <summary>The numbers of cards to create in advance. The tabs beside this one use the same cards.</summary>
    [Wire] int _largePrewarmCount, _smallPrewarmCount;

    [Wire]
    protected ShopOfferView LargeOffer { get; private set; } = null!;
    [Wire]
    protected ShopOfferView SmallOffer { get; private set; } = null!;

    public void Prewarm()
    {
        Context.Pool.EnsureInstances(LargeOffer, _largePrewarmCount, asyncSpawn: true);
        Context.Pool.EnsureInstances(SmallOffer, _smallPrewarmCount, asyncSpawn: true);
    }

    protected abstract IEnumerable<IOffer> CreateOffers();

    /// <summary>Returns the template for an offer: in some tabs the first one is large.</summary>
    protected virtual ShopOfferView SelectPrefab(IOffer offer, int offerIndex, int offerCount) =>
        offerIndex == 0 && Category.UseResponsiveSize ? LargeOffer : SmallOffer;

    protected override IEnumerable<ShelfCard> GetCards()
    {
        IOffer[] offers = [.. CreateOffers().Order(OfferComparer.Comparer)];
        return offers.Select((offer, i) => ShelfCard.Of(SelectPrefab(offer, i, offers.Length), card => card.Init(offer, ShopId)));
    }
}

/// <summary>Sells containers. Those that cost no goods have large cards.</summary>
public sealed class ContainerCategoryView : OfferCategoryView
{
    IEnumerable<OfferContainerDefinition> Offers =>
        Context.Shop.GetMostSuitableContainersPerOffer(Category.ContentCategory).Where(IsOffered);

    public override ShopOpenEvent? CreateOpenEvent() =>
        Offers.Where(static offer => offer.IsInApp).Select(static offer => offer.Id).ToList() is { Count: > 0 } ids
            ? ShopOpenEvent.CreateContainers(ids)
            : null;

    protected override IEnumerable<IOffer> CreateOffers() => Offers.Select(offer => new ContainerOffer(Context, offer));

    protected override ShopOfferView SelectPrefab(IOffer offer, int offerIndex, int offerCount) =>
        offer.Prices[0].IsArticle() ? SmallOffer : LargeOffer;

    bool IsOffered(OfferContainerDefinition offer) => !offer.Price.IsOrvelId()
        || (Context.HasFeature(Feature.OrvelIdOnboarding) && Context.GetModel<IPlayerModel>().Level >= offer.LevelFrom);
}

/// <summary>Sells gems. If the platform has no store, the tab says how they are earned.</summary>
public class GemCategoryView : OfferCategoryView
{
    [Wire] UiRect _sourcesPrefab = null!;
    [Wire] OfferWallOfferView _offerWall = null!;
    [Wire] OfferWallNewOfferView _offerWallNew = null!;
    [Wire] Color _offerColor;

    protected virtual List<OfferGemDefinition> Offers => Context.Shop.GetGemOffers();

    /// <summary>Whether the partners' offers stand beside the gems.</summary>
    protected virtual bool HasOfferWall => Context.GetManager<OfferWallPresenter>()!.IsOffered;

    public override ShopOpenEvent? CreateOpenEvent() =>
        Offers.ConvertAll(static offer => offer.PaymentReferenceId.ToString()) is { Count: > 0 } ids ? CreateOpenEvent(ids) : null;

    protected virtual ShopOpenEvent CreateOpenEvent(List<string> references) => ShopOpenEvent.CreateGemOffer(references);

    protected override IEnumerable<IOffer> CreateOffers() => Offers.Select(offer => new GemOffer(Context, offer, _offerColor));

    protected override IEnumerable<ShelfCard> GetCards()
    {
        List<ShelfCard> cards = [.. base.GetCards()];
        if (cards.Count == 0) cards.Add(ShelfCard.Of(_sourcesPrefab));
        if (!HasOfferWall) return cards;
        cards.Add(OfferWallUtils.UsesImprovements(Context.GameModel) ? ShelfCard.Of(_offerWallNew) : ShelfCard.Of(_offerWall));
        return cards;
    }
}
