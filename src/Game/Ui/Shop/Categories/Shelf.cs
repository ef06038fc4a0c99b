namespace Hollowmere.Ui;

/// <summary>Cards in the order in which they are added: large ones fill its height, small ones stand two above each other.</summary>
public sealed class Shelf : OrvelKestraBehavior<PresentationContext>
{
    const int Rows = 2;

    readonly List<Component> _cards = [], _columns = [];

    [Wire] Column _columnPrefab = null!;

    /// <summary>The last column, while it has room.</summary>
    Transform? _open;

    public IReadOnlyList<Component> Cards => _cards;

    /// <summary>Returns the cards to the pool. Their opacity is reset, since they may be used next where nothing fades them.</summary>
    public void Clear()
    {
        foreach (var card in _cards)
            if (card.Get<CanvasGroup>() is { } group) (group.Alpha, group.BlocksPointer) = (1, true);
        foreach (var one in _cards.Concat(_columns)) Context.Pool.Return(one);
        _cards.Clear();
        _columns.Clear();
        _open = null;
    }

    public T Add<T>(T prefab, bool isLarge = true) where T : Component
    {
        if (isLarge) _open = null;
        else if (_open is null or { Count: Rows })
        {
            _columns.Add(Context.Pool.Retrieve(_columnPrefab, Transform)!);
            _open = _columns[^1].Transform;
        }
        var card = Context.Pool.Retrieve(prefab, _open ?? Transform)!;
        _cards.Add(card);
        return card;
    }

    public void Add(ShopOfferView prefab, IOffer offer, ShopId shopId) => Add(prefab, prefab.IsLarge).Init(offer, shopId);

    public void Add(PrefabProvider<SpecialOfferPackView> prefabs, SpecialOfferData offer, SpecialOfferPack pack, ShopId shopId = default)
    {
        if (prefabs.GetPrefab(pack.Definition.ShopElementOverride is { Length: > 0 } own ? own : offer.Definition.ShopElement)
            is { } prefab)
            Add(prefab, prefab.IsLarge).Init(offer, pack, shopId);
    }
}
