namespace Hollowmere.Ui;

/// <summary>
/// The templates for the cards of packs. The template is chosen by the shop element of the pack or, if it has none, by that of its offer.
/// </summary>
public sealed class SpecialOfferPacks : DataAsset
{
    [Wire] PrefabProvider<SpecialOfferPackView> _packs = new();

    public SpecialOfferPackView? GetPrefab(string element) => _packs.GetPrefab(element);

    public void Prewarm(GameObjectPool pool) => _packs.Prewarm(pool);

    public SpecialOfferPackView? GetPrefab(SpecialOfferData offer, SpecialOfferPack pack) => GetPrefab(ElementOf(offer, pack));

    /// <summary>Returns the cards of an offer's packs for a shelf. A pack without a template is left out.</summary>
    public IEnumerable<ShelfCard> CreateCards(SpecialOfferData offer, IEnumerable<SpecialOfferPack> packs, ShopId shopId = default)
    {
        foreach (var pack in packs)
        {
            if (GetPrefab(offer, pack) is { } prefab) yield return ShelfCard.Of(prefab, card => card.Init(offer, pack, shopId));
            else Log.Error($"Missing pack prefab for shop element '{ElementOf(offer, pack)}'. Skipping..", nameof(SpecialOfferPacks));
        }
    }

    static string ElementOf(SpecialOfferData offer, SpecialOfferPack pack) =>
        pack.Definition.ShopElementOverride is { Length: > 0 } own ? own : offer.Definition.ShopElement;
}
