using Definitions;
using Hollowmere.Models;
using Hollowmere.Models.Shop;

namespace Hollowmere.Ui;

/// <summary>Special offers, each under its own heading: the new ones first.</summary>
public sealed class SpecialOfferCategoryView : ShopCategoryView
{
    [Wire] SpecialOfferView _offerPrefab = null!;

    List<SpecialOfferData> _offers = [];

    public override IEnumerable<DateTime> Changes => _offers.SelectMany(static offer => offer.Packs.Select(offer.GetShownFrom).Append(offer.ExpiresAt));

    /// <summary>Offers that stand here already keep their order, although they are no longer new.</summary>
    protected override void OnInit()
    {
        _offers =
        [
            .. Context.Shop.GetSpecialOffers(Category, Parameters.EventId).OrderBy(static offer => offer.Presented).ThenBy(_offers.IndexOf)
                .ThenByDescending(static offer => offer.Definition.Priority).ThenBy(static offer => offer.ExpiresAt),
        ];
        foreach (var offer in _offers) Shelf.Add(_offerPrefab).Init(offer, Category);
    }
}

/// <summary>The packs of all special offers of one placement under one heading: tickets, helpers, time without adverts.</summary>
public sealed class SpecialPlacementCategoryView : ShopCategoryView
{
    [Wire] PrefabProvider<SpecialOfferPackView> _packs = new();
    [Wire] ActiveBoostElement? _activeBoost;

    List<SpecialOfferData> _offers = [];

    public override IEnumerable<DateTime> Changes => _offers.SelectMany(static offer => offer.Packs.Select(offer.GetShownFrom).Append(offer.ExpiresAt));

    protected override void OnInit()
    {
        _offers = Context.Shop.GetSpecialOffers(Category, Parameters.EventId);
        int boost = 0;
        foreach (var offer in _offers)
        {
            foreach (var pack in Context.Shop.GetShownPacks(offer))
            {
                Shelf.Add(_packs, offer, pack);
                boost = pack.Definition.Reward.First(ItemCategory.Boost)?.Value ?? boost;
            }
            Context.Shop.Present(offer);
        }
        Header?.Init(Category, _offers.Min(static offer => (DateTime?)offer.ExpiresAt));
        _activeBoost?.Init(boost);
    }
}
