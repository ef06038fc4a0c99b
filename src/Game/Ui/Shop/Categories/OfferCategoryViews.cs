/*
 * Fills the shelves of three kinds of shop tab: containers, gems and a market. Each tab does so in
 * OnInit, adding its offers from the highest priority to the lowest, and chooses a template per
 * offer. The gem and market tabs keep what they loaded there in a field, which their open event or
 * change times read later; the container tab queries the shop anew each time.
 */
namespace Hollowmere.Ui;

public sealed class ContainerCategoryView : ShopCategoryView, IPoolSpawnable
{
    /// <summary>The numbers of cards to create in advance. The tabs beside this one use the same cards.</summary>
    const int LargeAhead = 4, SmallAhead = 30;

    [Wire] ShopOfferView _largeOffer = null!, _smallOffer = null!;

    /// <summary>
    /// A lazy query: each enumeration asks the shop again and applies IsOffered to the current
    /// level and features.
    /// </summary>
    IEnumerable<OfferContainerDefinition> Offers =>
        Context.Shop.GetMostSuitableContainersPerOffer(Category.ContentCategory).Where(IsOffered);

    /// <summary>
    /// Only in-app offers are reported; if there are none, the result is null and there is no
    /// event.
    /// </summary>
    public override ShopOpenEvent? CreateOpenEvent() =>
        Offers.Where(static offer => offer.IsInApp).Select(static offer => offer.Id).ToList() is { Count: > 0 } ids
            ? ShopOpenEvent.CreateContainers(ids)
            : null;

    public void OnSpawned()
    {
        Context.Pool.EnsureInstances(_largeOffer, LargeAhead, asyncSpawn: true);
        Context.Pool.EnsureInstances(_smallOffer, SmallAhead, asyncSpawn: true);
    }

    protected override void OnInit()
    {
        // A price in articles gets the small card, any other price the large one.
        foreach (var offer in Offers.OrderByDescending(static offer => offer.Priority))
            Shelf.Add(offer.Price.IsArticle() ? _smallOffer : _largeOffer, new ContainerOffer(Context, offer), ShopId);
    }

    /// <summary>
    /// Other prices pass at once. An OrvelId price needs the feature and the level: with LevelFrom
    /// 5, a player of level 4 doesn't see the offer, one of level 5 does.
    /// </summary>
    bool IsOffered(OfferContainerDefinition offer) => !offer.Price.IsOrvelId()
        || (Context.HasFeature(Feature.OrvelIdOnboarding) && Context.GetModel<IPlayerModel>().Level >= offer.LevelFrom);
}

/// <summary>Sells gems. If the platform has no store, the tab says how they are earned.</summary>
public sealed class GemCategoryView : ShopCategoryView
{
    [Wire] ShopOfferView _offerPrefab = null!, _largeOfferPrefab = null!;
    [Wire] UiRect _sourcesPrefab = null!;
    [Wire] OfferWallOfferView? _offerWallPrefab;
    [Wire] Color _offerColor;

    /// <summary>Whether to show only the few offers of the small shop.</summary>
    [Wire] bool _isMini;

    /// <summary>
    /// Set by OnInit; until then it is empty, so CreateOpenEvent returns null.
    /// </summary>
    List<OfferGemDefinition> _offers = [];

    public override ShopOpenEvent? CreateOpenEvent()
    {
        var references = _offers.ConvertAll(static offer => offer.PaymentReferenceId.ToString());
        if (references.Count == 0) return null;
        return _isMini ? ShopOpenEvent.CreateMiniShopGemOffer(references) : ShopOpenEvent.CreateGemOffer(references);
    }

    protected override void OnInit()
    {
        _offers = _isMini ? Context.Shop.GetMiniShopGemOffers() : Context.Shop.GetGemOffers();
        // The sources card and the offer wall are added before the gems, so they come ahead of
        // them.
        if (_offers.Count == 0) Shelf.Add(_sourcesPrefab);
        if (_offerWallPrefab != null && Context.GetManager<OfferWallPresenter>()!.IsOffered) Shelf.Add(_offerWallPrefab, isLarge: false);
        // With an odd count, an offer of the lowest priority gets the large card: of priorities
        // 30, 20 and 10, that is 10. With an even count this is null, which matches no offer, so
        // all get the normal card.
        var odd = _offers.Count % 2 == 1 ? _offers.MinBy(static offer => offer.Priority) : null;
        foreach (var offer in _offers.OrderByDescending(static offer => offer.Priority))
            Shelf.Add(offer == odd ? _largeOfferPrefab : _offerPrefab, new GemOffer(Context, offer, _offerColor), ShopId);
    }
}

/// <summary>The offers of a market, until the server puts new ones together.</summary>
public sealed class MarketCategoryView : ShopCategoryView
{
    [Wire] PrefabProvider<ShopOfferView> _offerProvider = new();

    /// <summary>How the player earns what is sold here.</summary>
    [Wire] UiRect? _sourcesPrefab;

    MarketData? _market;

    /// <summary>
    /// Empty until OnInit has found a market, then its expiry time alone.
    /// </summary>
    public override IEnumerable<DateTime> Changes => _market == null ? [] : [_market.ExpiresAt];

    protected override void OnInit()
    {
        _market = Context.Shop.GetMarket(Category.TabId);
        // Without a market, neither header nor shelf is touched.
        if (_market == null) return;
        Header?.Init(Category, _market.ExpiresAt);
        if (_sourcesPrefab != null) Shelf.Add(_sourcesPrefab);
        foreach (var data in _market.Offers.OrderByDescending(static offer => offer.Priority))
        {
            MarketOffer? offer = null;
            offer =
                new(Context, data, () => Context.ScreenNavigator.NavigateToTrainRoulette(data), () => offer!.ShowPreview(Context, null));
            // An offer whose element has no prefab is left out, and the loop goes on. The card's
            // shop id is a copy that carries the market's id.
            if (_offerProvider.GetPrefab(offer.ShopElement ?? "") is { } prefab)
                Shelf.Add(prefab, offer, ShopId with { MarketId = _market.Id });
        }
    }
}
