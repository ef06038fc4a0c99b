namespace Hollowmere.Ui;

/// <summary>
/// Adapts an offer of a market to the shop's cards. It listens to the market's events only while its own event has listeners.
/// </summary>
public sealed class MarketOffer(
    PresentationContext context, MarketOfferData offer, Action? onShowRoulette = null, Action? onShowPreview = null) : IOffer
{
    Action? _onPurchased;

    public event Action? OnPurchased
    {
        add
        {
            _onPurchased += value;
            context.EventAggregator.Register<MarketEvents.OnMarketOfferPurchased>(OnMarketOfferPurchased);
        }
        remove
        {
            _onPurchased -= value;
            if (_onPurchased == null) context.EventAggregator.Unregister<MarketEvents.OnMarketOfferPurchased>(OnMarketOfferPurchased);
        }
    }

    public MarketOfferData Data => offer;
    public int Id => offer.Slot;
    public string? OfferId => offer.Id;
    public string? NameLocaKey => offer.Presentation?.NameLocaKey;
    public int Priority => offer.Priority;
    public int AvailableCount =>
        context.GetModel<IMarketModel>().Sells(offer) && context.GameModel.IsUseful(offer) ? offer.CurrentlyAvailableCount : 0;
    public bool IsOwned => context.GameModel.OwnsPermanently(offer.Reward);
    public bool IsChoice => Market.PurchaseLimit == 1 && Prices.All(static price => price.IsFree());
    public string? ShopElement => offer.Presentation?.ShopElement;
    public IReadOnlyList<Price> Prices { get; } = [.. offer.Prices.Select(static price => new Price(price))];
    public Reward Reward => offer.Reward;
    public DateTime AvailableFrom => offer.AvailableFrom > Market.AvailableFrom ? offer.AvailableFrom : Market.AvailableFrom;
    public DateTime AvailableTo => Market.AvailableTo < Market.ExpiresAt ? Market.AvailableTo : Market.ExpiresAt;
    public int VideoRewardId => Market.Definition.VideoRewardId;
    public DateTime NextVideoAt => Market.NextVideoAt;
    public int Cooldown => offer.Cooldown;
    public DateTime LastPurchasedAt => offer.LastPurchasedAt;
    public string? SpriteId => offer.Presentation?.OfferImage;
    public string? BackgroundSpriteId => offer.Presentation?.BackgroundImage;
    public Color BackgroundColor => offer.Presentation?.BackgroundColor ?? Color.White;

    public OfferPresentationDefinition? PresentationDefinition =>
        context.Definitions.Find<OfferPresentationDefinition>(offer.Presentation?.OfferPresentationId ?? 0);

    public bool IsSlotForSale =>
        context.GetModel<ISlotModel>().Get(Market.Definition.SlotListId) is { } slots && slots.Count < slots.MaxCount;

    MarketData Market => offer.Market;

    public PurchasableState IsPurchasable(DateTime time) => Market.IsPurchasable(time);
    public void OnShowRoulette() => onShowRoulette?.Invoke();
    public void ShowPreview() => onShowPreview?.Invoke();

    public void OnPurchaseConfirmed(int priceIndex, DateTime purchasedAt) => context.ProcessCommand(offer.Prices[priceIndex].Id switch
    {
        Articles.VideoReward => new PurchaseMarketOfferWithVideoData(Market.Id, Id, Articles.VideoReward, purchasedAt),
        Articles.OrvelCoins => new PurchaseMarketOfferImmediateData(Market.Id, Id, Articles.OrvelCoins),
        var article when Reward.NeedsTurntable() => new PurchaseMarketOfferImmediateData(Market.Id, Id, article),
        var article => new PurchaseMarketOfferData(Market.Id, Id, article),
    });

    void OnMarketOfferPurchased(MarketEvents.OnMarketOfferPurchased e)
    {
        if (e.MarketId == Market.Id && e.Slot == Id) _onPurchased?.Invoke();
    }
}
