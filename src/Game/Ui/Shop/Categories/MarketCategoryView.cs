/*
 * Turns the market of the tab's id into shelf cards and a header with its expiry time. The market
 * is looked up each time it is needed, so header and cards follow what the shop currently holds.
 * GetCards wraps each data entry in a MarketOffer, sorts these by priority and picks a prefab by
 * shop element.
 */
namespace Hollowmere.Ui;

/// <summary>The offers of a market, until the server puts new ones together.</summary>
public sealed class MarketCategoryView : ShopCategoryView
{
    [Wire] PrefabProvider<ShopOfferView> _offerProvider = new();

    /// <summary>How the player earns what is sold here.</summary>
    [Wire] UiRect? _sourcesPrefab;

    MarketData? Market => Context.Shop.GetMarket(Category.TabId);

    protected override void InitHeader() => Header?.Init(Category, Market?.ExpiresAt);

    protected override IEnumerable<ShelfCard> GetCards()
    {
        // The local keeps one market for the whole pass; without a market the tab has no cards.
        if (Market is not { } market) yield break;
        if (market.Offers.Count == 0) Log.Error($"Market id={market.Id} offers not found", nameof(MarketCategoryView));
        if (_sourcesPrefab != null) yield return ShelfCard.Of(_sourcesPrefab);
        var shopId = ShopId with { MarketId = market.Id };
        foreach (var offer in market.Offers.Select(CreateOffer).Order(OfferComparer.Comparer))
        {
            if (_offerProvider.GetPrefab(offer.ShopElement ?? "") is { } prefab)
                yield return ShelfCard.Of(prefab, card => card.Init(offer, shopId));
            else Log.Error($"Missing offer prefab for shop element '{offer.ShopElement}'. Skipping..", nameof(MarketCategoryView));
        }
    }

    MarketOffer CreateOffer(MarketOfferData data)
    {
        // Declared before it is assigned, because the preview callback captures the variable and
        // reads it only when invoked.
        MarketOffer? offer = null;
        offer = new(Context, data, () => Context.ScreenNavigator.NavigateToTrainRoulette(data), () => offer!.ShowPreview(Context, null));
        return offer;
    }
}
