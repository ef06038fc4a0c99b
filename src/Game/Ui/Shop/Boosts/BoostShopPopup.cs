namespace Hollowmere.Ui;

[PopupData(PopupIds.BoostShop)]
public sealed record BoostShopParameters(string MarketId);

/// <summary>Sells the boosts of one market. The player's slots limit how many of them can run at once.</summary>
public sealed class BoostShopPopup : MerrowPopup<BoostShopParameters>
{
    const string DividerCategory = "boost_market";

    [Wire] ActiveBoostsPanel _activeBoostsPanel = null!;
    [Wire] DynamicArticlesPanel _articlesPanel = null!;
    [Wire] DynamicVirtualLayout<ShopEntryData> _layoutAnimator = new();

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        var market = Context.GetModel<IMarketModel>().GetById(Parameters.MarketId);
        var offers = market?.Offers ?? [];
        Context.Shop.RefreshIfExpired(market);
        _articlesPanel.Init(
            allowRedirect: false, offers.SelectMany(static offer => offer.Prices).Select(static price => price.Id).Distinct());
        var dividers = (Context.Definitions.Get<DividerDefinition>(static row => row.Category == DividerCategory) ?? [])
            .OrderByDescending(static row => row.PriorityThreshold).ToList();
        _activeBoostsPanel.Init(dividers.FirstOrDefault(), market?.Definition.SlotListId ?? 0, offers, OnBoostClicked);
        _layoutAnimator.Init(Context.Pool, ShopEntryComparer.Comparer);
        _layoutAnimator.Set(
            dividers.Skip(1).Select(ShopEntryData.FromDivider)
                .Concat(offers.Select(offer => ShopEntryData.FromOffer(new MarketOffer(Context, offer)))));
        RegisterEvent<MarketEvents.OnMarketChanged>(OnMarketChanged);
    }

    protected override void OnClosed() => _layoutAnimator.Clear();

    void OnBoostClicked(BoostData boost)
    {
        var entry = _layoutAnimator.FirstOrDefault(one => one.Offer?.Reward.HasItem(ItemCategory.Boost, boost.Id) == true);
        if (!entry.IsValid) Context.GetManager<BoostsPresenter>()!.ShowTooltip([boost]);
        else if (_layoutAnimator.TryGetElementVisual<BoostOfferView>(entry, out var card))
            _layoutAnimator.ScrollRect.Reveal(card.Object.Rect!);
        else _layoutAnimator.ScrollTo(entry);
    }

    void OnMarketChanged(MarketEvents.OnMarketChanged e)
    {
        if (e.MarketId == Context.GetModel<IBoostModel>().MarketId) UpdateSelf(new(e.MarketId));
    }
}
