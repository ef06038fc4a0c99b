namespace Hollowmere.Ui;

/// <summary>Sells the next permanent dispatcher, those who can be hired for a time, and packs that contain one.</summary>
public sealed class DispatcherCategoryView : ShopCategoryView, IPoolSpawnable
{
    const int TemporaryAhead = 3;

    [Wire] PermanentDispatcherOfferView _permanentPrefab = null!;
    [Wire] TemporaryDispatcherOfferView _temporaryPrefab = null!;
    [Wire] EventDispatcherOfferView _eventPrefab = null!;
    [Wire] PrefabProvider<SpecialOfferPackView> _packs = new();

    int ContentCategory => Category.ContentCategory;

    IEnumerable<TemporaryDispatcherDefinition> Temporary => Context.Shop.GetTemporaryDispatchers(ContentCategory).Where(IsOffered);

    public override ShopOpenEvent? CreateOpenEvent()
    {
        var references = Context.Shop.GetDispatcherPacks(ContentCategory).Where(static one => one.Pack.IsInApp)
            .Select(static one => one.Pack.ReferenceId.ToString()).ToList();
        int next = Context.GetModel<IDispatcherModel>().GetNextPermanent(ContentCategory)?.Level ?? 0;
        return references.Count > 0 ? ShopOpenEvent.CreateDispatcher(Temporary.Select(static one => one.Id), next, references) : null;
    }

    public void OnSpawned()
    {
        Context.Pool.EnsureInstances(_permanentPrefab, 1, asyncSpawn: true);
        Context.Pool.EnsureInstances(_temporaryPrefab, TemporaryAhead, asyncSpawn: true);
    }

    protected override void OnInit()
    {
        bool isPermanentFirst = Context.Shop.IsPermanentDispatcherPrioritized(ContentCategory);
        InitSpecial();
        if (isPermanentFirst) Shelf.Add(_permanentPrefab).Init(ContentCategory);
        foreach (var dispatcher in Temporary) Shelf.Add(_temporaryPrefab).Init(dispatcher);
        if (!isPermanentFirst) Shelf.Add(_permanentPrefab).Init(ContentCategory);
    }

    void InitSpecial()
    {
        foreach (var (offer, pack, dispatcher) in Context.Shop.GetDispatcherPacks(ContentCategory))
        {
            if (offer.Definition.ShopElement == SpecialOfferShopElement.Factory)
                Shelf.Add(_eventPrefab).Init(dispatcher, offer, pack, ShopId);
            else Shelf.Add(_packs, offer, pack, ShopId);
            Context.Shop.Present(offer);
        }
    }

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
