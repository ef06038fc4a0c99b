namespace Hollowmere.Ui;

/// <summary>
/// Shows the offers of one market, and what the player has to pay for them. When the offers have expired, the shelf requests new ones.
/// </summary>
public sealed class MarketShelf : RefreshingView
{
    [Wire] UiRect _offersParent = null!;

    /// <summary>The templates of the cards, by the shop element of an offer.</summary>
    [Wire] PrefabProvider<ShopOfferView> _offerPrefabs = new();
    [Wire] DynamicArticlesPanel _articlesPanel = null!;

    /// <summary>
    /// Whether containers are bought on the turntable. Otherwise it only opens them, and the cards need an
    /// <see cref="OfferPaymentModule"/> with forceForContainers, which sells them here.
    /// </summary>
    [Wire] bool _rouletteContainerPurchase = true;

    readonly List<MarketModule> _modules = [];

    string? _marketId;
    ShopId _shopId;
    Action? _onTurntableClose;

    /// <summary>The number of offers that are still of use to the player. It falls when an event ends.</summary>
    int _useful;

    public MarketData? Market => Context.GetModel<IMarketModel>().GetById(_marketId);

    public void Init(string? marketId, ShopId shopId, Action? onTurntableClose)
    {
        (_marketId, _shopId, _onTurntableClose) = (marketId, shopId, onTurntableClose);
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(new(marketId, onTurntableClose));
        Refresh();
    }

    protected override void WhenCreated() => RefreshOn<MarketEvents.OnMarketChanged>(e => e.MarketId == _marketId);

    protected override void EveryFrame()
    {
        if (!UpdateState.LowPriorityPrimeUpdate || Market is not { } market) return;
        Context.Shop.RefreshIfExpired(market);
        if (market.Offers.Count(Context.GameModel.IsUseful) != _useful) Refresh();
    }

    protected override void Refresh()
    {
        _offerPrefabs.ReturnChildren(_offersParent, Context);
        if (Market is not { } market) return;
        _useful = market.Offers.Count(Context.GameModel.IsUseful);
        _articlesPanel.Init(allowRedirect: false, market.Offers.SelectMany(static offer => offer.Prices).Select(static price => price.Id)
            .Where(static id => id is not (Articles.Free or Articles.VideoReward)).Distinct().Order());
        foreach (var row in market.Offers.OrderByDescending(static offer => offer.Priority)
            .ThenByDescending(offer => offer.Reward.FindTrain(Context) != null))
        {
            var offer = new MarketOffer(Context, row, () => OpenRoulette(row), () => Preview(row));
            Context.Pool.Retrieve(_offerPrefabs.GetPrefab(offer.ShopElement ?? ""), _offersParent)!.Init(offer, _shopId);
        }
        foreach (var module in _modules) module.InitOffers();
    }

    void OpenRoulette(MarketOfferData offer)
    {
        if (_rouletteContainerPurchase) Context.ScreenNavigator.NavigateToTrainRoulette(offer, _onTurntableClose, autoClaimFree: true);
        else Context.ScreenNavigator.NavigateToTrainRoulette(_onTurntableClose);
    }

    void Preview(MarketOfferData offer)
    {
        if (!offer.Reward.First().TryShowTrain(Context, _onTurntableClose))
            new MilestoneTooltipHandler(Context, _onTurntableClose).TryShowItem(offer.Reward.First());
    }
}
