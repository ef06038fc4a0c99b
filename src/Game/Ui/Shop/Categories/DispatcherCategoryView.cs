namespace Hollowmere.Ui;

/// <summary>Sells the next permanent dispatcher, those who can be hired for a time, and packs that contain one.</summary>
public sealed class DispatcherCategoryView : ShopCategoryView, IPrewarmable
{
    const int TemporaryAhead = 3;

    [Wire] PermanentDispatcherOfferView _permanentPrefab = null!;
    [Wire] TemporaryDispatcherOfferView _temporaryPrefab = null!;
    [Wire] VideoDispatcherOfferView _videoPrefab = null!;
    [Wire] OrvelDispatcherOfferView _orvelPrefab = null!;
    [Wire] EventDispatcherOfferView _eventPrefab = null!;
    [Wire] SpecialOfferPacks _packs = null!;

    int ContentCategory => Category.ContentCategory;

    IEnumerable<TemporaryDispatcherDefinition> Temporary => Context.Shop.GetTemporaryDispatchers(ContentCategory).Where(IsOffered);

    public override ShopOpenEvent? CreateOpenEvent()
    {
        var references = Context.Shop.GetDispatcherPacks(ContentCategory).Where(static one => one.Pack.IsInApp)
            .Select(static one => one.Pack.ReferenceId.ToString()).ToList();
        var offers = Temporary.SelectMany(one => Context.Definitions.GetOfferTemporaryDispatcherDefinitions(one.Id) ?? []);
        int next = Context.GetModel<IDispatcherModel>().GetNextPermanent(ContentCategory)?.Level ?? 0;
        return references.Count > 0 ? ShopOpenEvent.CreateDispatcher(offers.Select(static offer => offer.Id), next, references) : null;
    }

    public override Component? GetOffer(int offerId) =>
        Shelf.Cards.FirstOrDefault(card => (card as TemporaryDispatcherOfferView)?.Sells(offerId) == true);

    public void Prewarm()
    {
        Context.Pool.EnsureInstances(_permanentPrefab, 1, asyncSpawn: true);
        Context.Pool.EnsureInstances(_temporaryPrefab, TemporaryAhead, asyncSpawn: true);
        Context.Pool.EnsureInstances(_videoPrefab, 1, asyncSpawn: true);
    }

    protected override void OnSeen()
    {
        foreach (var (offer, _, _) in Context.Shop.GetDispatcherPacks(ContentCategory)) Context.Shop.Present(offer);
    }

    protected override IEnumerable<ShelfCard> GetCards()
    {
        var permanent = ShelfCard.Of(_permanentPrefab, card => card.Init(ContentCategory));
        var temporary = Temporary.ToLookup(
            dispatcher => VideoDispatcherOfferView.IsFor(dispatcher, Context),
            dispatcher => ShelfCard.Of(SelectPrefab(dispatcher), card => card.Init(dispatcher)));
        bool isPermanentFirst = Context.Shop.IsPermanentDispatcherPrioritized(ContentCategory);
        return
        [
            .. temporary[true],
            .. Context.Shop.GetDispatcherPacks(ContentCategory).SelectMany(one => CreateCards(one.Offer, one.Pack, one.Dispatcher)),
            .. isPermanentFirst ? temporary[false].Prepend(permanent) : temporary[false].Append(permanent),
        ];
    }

    IEnumerable<ShelfCard> CreateCards(SpecialOfferData offer, SpecialOfferPack pack, TemporaryDispatcherDefinition dispatcher) =>
        offer.Definition.ShopElement == SpecialOfferShopElement.Factory
            ? [ShelfCard.Of(_eventPrefab, card => card.Init(dispatcher, offer, pack, ShopId))]
            : _packs.CreateCards(offer, [pack], ShopId);

    TemporaryDispatcherOfferView SelectPrefab(TemporaryDispatcherDefinition dispatcher) =>
        VideoDispatcherOfferView.IsFor(dispatcher, Context) ? _videoPrefab
        : Context.Definitions.GetOfferTemporaryDispatcherDefinitions(dispatcher.Id) is [{ IsOrvelOffer: true }] ? _orvelPrefab
        : _temporaryPrefab;

    bool IsOffered(TemporaryDispatcherDefinition dispatcher)
    {
        var dispatchers = Context.GetModel<IDispatcherModel>();
        return !dispatchers.IsActiveEndless(ContentCategory, dispatcher.Id)
            && Context.Definitions.GetOfferTemporaryDispatcherDefinitions(dispatcher.Id) switch
            {
                null or [] => dispatchers.IsActive(ContentCategory, dispatcher.Id),
                [{ IsOrvelOffer: true }] => Context.HasFeature(Feature.OrvelIdOnboarding),
                _ => true,
            };
    }
}
