namespace Hollowmere.Models.Markets;

[Model("markets")]
public sealed class MarketModel : ModelBase<MarketsSessionData>, IMarketModel
{
    readonly Dictionary<string, MarketData> _markets = [];

    protected override void Init(MarketsSessionData? initialData)
    {
        foreach (var market in initialData?.Markets ?? [])
            if (Context.Definitions.Find<MarketDefinition>(market.DefinitionId) is not null) Set(market);
    }

    public override MarketsSessionData Export() => new()
    {
        Markets = [.. _markets.Values.OrderBy(market => market.Id, StringComparer.Ordinal).Select(market => market.Export())],
    };

    public MarketData? GetById(string? id) => string.IsNullOrEmpty(id) ? null : _markets.GetValueOrDefault(id);

    /// <summary>Counts a purchase. The caller takes the price and grants the reward.</summary>
    public void PurchaseOffer(string marketId, int slot, int articleId, DateTime purchasedAt)
    {
        if (GetById(marketId) is not { } market || market.GetOffer(slot) is not { } offer || !offer.IsPurchasable(purchasedAt)) return;

        offer.Purchase(purchasedAt);
        TriggerEventAsync(new MarketEvents.OnMarketOfferPurchased(marketId, slot, articleId));
        if (market.IsPurchasable(Context.ServerTime) != PurchasableState.OK) TriggerEventAsync(new MarketEvents.OnMarketSoldOut(marketId));
    }

    /// <summary>Replaces the market, or adds it.</summary>
    public void Update(MarketSessionData market)
    {
        Set(market);
        TriggerEventAsync(new MarketEvents.OnMarketChanged(market.Id));
    }

    void Set(MarketSessionData market) => _markets[market.Id] = new MarketData(market, Context.Definitions, GetSlotLimit);

    int? GetSlotLimit(MarketDefinition definition) => Context.GetReadOnly<ISlotModel>().GetSlotCount(definition.SlotListId);
}
