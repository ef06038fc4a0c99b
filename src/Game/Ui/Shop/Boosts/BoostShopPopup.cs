namespace Hollowmere.Ui;

[PopupData(PopupIds.BoostShop)]
public sealed record BoostShopParameters(string MarketId);

/// <summary>Sells the boosts of one market. The player's slots limit how many of them can run at once.</summary>
public sealed class BoostShopPopup : MerrowPopup<BoostShopParameters>
{
    [Wire] ActiveBoostsPanel _activeBoostsPanel = null!;
    [Wire] DynamicArticlesPanel _articlesPanel = null!;
    [Wire] ScrollView _scrollRect = null!;
    [Wire] UiRect _offersParent = null!;
    [Wire] ShopOfferView _offerPrefab = null!;

    readonly List<ShopOfferView> _offers = [];

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        var market = Context.GetModel<IMarketModel>().GetById(Parameters.MarketId);
        var offers = market?.Offers ?? [];
        Context.Shop.RefreshIfExpired(market);
        _articlesPanel.Init(
            allowRedirect: false, offers.SelectMany(static offer => offer.Prices).Select(static price => price.Id).Distinct());
        _activeBoostsPanel.Init(market?.Definition.SlotListId ?? 0, offers, OnBoostClicked);
        Clear();
        foreach (var offer in offers.OrderByDescending(static offer => offer.Priority))
        {
            _offers.Add(Context.Pool.Retrieve(_offerPrefab, _offersParent)!);
            _offers[^1].Init(new MarketOffer(Context, offer), ShopId.Empty);
        }
        RegisterEvent<MarketEvents.OnMarketChanged>(OnMarketChanged);
    }

    protected override void OnClosed() => Clear();

    static int BoostOf(Reward reward) => reward.First(ItemCategory.Boost)?.Value ?? 0;

    void Clear()
    {
        Context.Pool.Return(_offers, _offerPrefab);
        _offers.Clear();
    }

    void OnBoostClicked(BoostData boost)
    {
        if (_offers.Find(view => BoostOf(view.Offer!.Reward) == boost.Id) is { } card) _scrollRect.Reveal(card.Object.Rect!);
        else Context.GetManager<BoostsPresenter>()!.ShowTooltip([boost]);
    }

    void OnMarketChanged(MarketEvents.OnMarketChanged e)
    {
        if (e.MarketId == Context.GetModel<IBoostModel>().MarketId) UpdateSelf(new(e.MarketId));
    }
}
