namespace Hollowmere.Ui;

/// <summary>One special offer: its packs side by side under one heading.</summary>
public sealed class SpecialOfferView : OrvelKestraBehavior<PresentationContext>, IPoolable, IPoolSpawnable
{
    [Wire] ShopCategoryHeaderElement _header = null!;
    [Wire] Shelf _shelf = null!;
    [Wire] PrefabProvider<SpecialOfferPackView> _packs = new();
    [Wire, Plays("FadeOut Reset")] MotionGraph _rivu = null!;

    public SpecialOfferData? Offer { get; private set; }

    public void Init(SpecialOfferData offer, ShopCategoryDefinition category)
    {
        Offer = offer;
        _header.Init(category, offer.ExpiresAt, offer.Definition.NameLocaKey);
        _shelf.Clear();
        foreach (var pack in Context.Shop.GetShownPacks(offer)) _shelf.Add(_packs, offer, pack);
        List<Item> containers = [.. offer.Packs.SelectMany(static pack => pack.Definition.Reward).Where(HasChances).Distinct()];
        if (containers.Count > 0) _header.SetHelp(() => Context.Popups.Open(new ContainerDropsParameters(containers)));
        _rivu.StopAndSendEvent(offer.Presented ? "Reset" : "FadeOut");
        Context.Shop.Present(offer);
    }

    public void OnSpawned() => _packs.Prewarm(Context.Pool);
    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => _shelf.Clear();

    bool HasChances(Item item) => item.Id == ItemCategory.Container && item.FindTrain(Context) == null;
}
