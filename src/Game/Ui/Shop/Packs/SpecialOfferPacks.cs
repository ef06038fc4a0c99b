namespace Hollowmere.Ui;

/// <summary>Which card shows a pack, by the shop element of its offer or, if it has one, its own.</summary>
public sealed class SpecialOfferPacks : DataAsset
{
    [Wire] PrefabProvider<SpecialOfferPackView> _packs = new();

    public SpecialOfferPackView? GetPrefab(string element) => _packs.GetPrefab(element);

    public void Prewarm(GameObjectPool pool) => _packs.Prewarm(pool);

    public SpecialOfferPackView GetPrefab(SpecialOfferData offer, SpecialOfferPack pack) =>
        GetPrefab(pack.Definition.ShopElementOverride is { Length: > 0 } own ? own : offer.Definition.ShopElement)!;

    /// <summary>Returns the card of a pack for a shelf.</summary>
    public ShelfCard CreateCard(SpecialOfferData offer, SpecialOfferPack pack, ShopId shopId = default) =>
        ShelfCard.Of(GetPrefab(offer, pack), card => card.Init(offer, pack, shopId));
}
