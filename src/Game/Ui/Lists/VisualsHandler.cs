namespace Utils.Layout.VirtualLayout;

/// <summary>
/// Chooses the template that shows an item, takes copies of it from the pool, and measures items that nobody has seen yet.
/// </summary>
public sealed class VisualsHandler<TData>
{
    /// <summary>The parent of all visuals: they only follow the places of their items and are not children of those.</summary>
    [Wire] UiRect _visualsParent = null!;

    /// <summary>The templates of the visuals. The first one that handles an item shows it.</summary>
    [Wire] List<Component> _prefabs = [];

    readonly List<IVirtualLayoutElement<TData>> _elements = [];
    List<IVirtualLayoutElement<TData>>? _dummyVisuals;
    UiRect? _dummyVisualsParent;
    GameObjectPool _pool = null!;

    public void Init(GameObjectPool pool)
    {
        _pool = pool;
        if (_elements.Count == 0) _elements.AddRange(FindElements());
        if (!_dummyVisualsParent.Alive() || _dummyVisuals == null) CreateDummyVisuals();
    }

    /// <summary>Has no effect after the first Init.</summary>
    public void OverridePrefabs(IEnumerable<Component> prefabs) => _prefabs = [.. prefabs];

    /// <summary>Lets the pool create this many visuals of each kind in advance, one per frame.</summary>
    public void FillPool(GameObjectPool pool, int count)
    {
        foreach (var element in FindElements()) pool.EnsureInstances(element.Component, count, asyncSpawn: true);
    }

    public void Prewarm()
    {
        foreach (var dummy in _dummyVisuals ?? []) (dummy as IPrewarmable)?.Prewarm();
    }

    public bool HasVisualFor(TData data) => Find(data) != null;

    public IVirtualLayoutElement<TData>? GetVisual(TData data, DvlElementSizeChanged<TData> sizeChangedCallback)
    {
        if (Find(data) is not { } element) return null;
        var visual = _pool.Retrieve(element.Component, _visualsParent)!.Get<IVirtualLayoutElement<TData>>()!;
        (visual as IVirtualLayoutDynamicElement<TData>)?.SetSizeChangedCallback(sizeChangedCallback);
        visual.Init(data);
        return visual;
    }

    public void ReturnVisual(IVirtualLayoutElement<TData>? visual, TData data)
    {
        if (visual == null || !visual.Component.Alive()) return;
        if (Handling(_elements, data) is { } element) _pool.Return(visual.Component, element.Component);
        else EngineObject.Destroy(visual.Component.Object);
    }

    public Vector2 GetSize(TData data)
    {
        if (_dummyVisuals == null)
            return Complain("Dummy visuals for getting element sizes weren't initialized. Did you forget to call Init?");
        return Handling(_dummyVisuals, data) switch
        {
            null => Complain($"No prefab that handles passed data available. Data: {data}"),
            IVirtualLayoutDynamicElement<TData> dynamic => dynamic.GetSize(data),
            var dummy => dummy.Component.Object.Rect!.Size,
        };
    }

    IEnumerable<IVirtualLayoutElement<TData>> FindElements() =>
        _prefabs.Select(static prefab => prefab.Get<IVirtualLayoutElement<TData>>()).OfType<IVirtualLayoutElement<TData>>();

    void CreateDummyVisuals()
    {
        _dummyVisualsParent = new SceneObject("[DynamicVirtualLayout] DummyVisuals", _visualsParent).Rect!;
        (_dummyVisualsParent.AnchorMin, _dummyVisualsParent.AnchorMax, _dummyVisualsParent.SizeDelta) =
            (Vector2.Zero, Vector2.One, Vector2.Zero);
        _dummyVisualsParent.Object.Active = false;
        _dummyVisuals =
            [.. _elements.Select(element => _pool.Retrieve(element.Component, _dummyVisualsParent)!.Get<IVirtualLayoutElement<TData>>()!)];
    }

    IVirtualLayoutElement<TData>? Find(TData data)
    {
        var element = Handling(_elements, data);
        if (element?.Component.Alive() == true) return element;
        Complain(element == null
            ? $"No element that handles passed data available. Data: {data}"
            : $"Element that handles passed data returns null component. Data: {data}");
        return null;
    }

    static IVirtualLayoutElement<TData>? Handling(List<IVirtualLayoutElement<TData>> elements, TData data)
    {
        foreach (var element in elements)
        {
            if (element.IsHandled(data)) return element;
        }
        return null;
    }

    Vector2 Complain(string text)
    {
        Log.Error(text, GetType().Name);
        return default;
    }
}
