namespace Hollowmere.Ui;

/// <summary>Chooses the template that shows an element, by the element's id.</summary>
[Wire]
public sealed class PrefabProvider<TComponent> where TComponent : Component
{
    List<ElementPrefabPair> _prefabs = [];

    /// <summary>The template for elements that have no template of their own.</summary>
    TComponent? _defaultPrefab;
    int _defaultPrewarmCount;

    /// <summary>
    /// Returns the template for an element, or the default one. If several pairs have this id, the last one decides; if that has no
    /// template, returns null.
    /// </summary>
    public TComponent? GetPrefab(string element) =>
        _prefabs.FindLast(pair => pair.Element == element) is { } found ? found.Prefab : _defaultPrefab;

    public IEnumerable<TComponent> GetAvailablePrefabs() =>
        _prefabs.Select(static pair => pair.Prefab).Prepend(_defaultPrefab).OfType<TComponent>();

    /// <summary>Has the pool make copies ahead, one a frame.</summary>
    public void Prewarm(GameObjectPool pool)
    {
        pool.EnsureInstances(_defaultPrefab, _defaultPrewarmCount, asyncSpawn: true);
        foreach (var pair in _prefabs) pool.EnsureInstances(pair.Prefab, pair.PrewarmCount, asyncSpawn: true);
    }

    /// <summary>Gives all elements below the parent back to the pool.</summary>
    public void ReturnChildren(Transform parent, PresentationContext context)
    {
        foreach (var prefab in GetAvailablePrefabs()) context.Pool.ReturnChildren(prefab, parent);
    }

    [Wire]
    sealed class ElementPrefabPair
    {
        public string Element { get; private set; } = "";
        public TComponent? Prefab { get; private set; }
        public int PrewarmCount { get; private set; }
    }
}
