namespace Hollowmere.Ui;

/// <summary>A row of regions: either those that the player has reached, or those that they have not.</summary>
public sealed class RegionGroup : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    readonly List<RegionCard> _cards = [];

    /// <summary>The templates of the cards by the content category of a region.</summary>
    [Wire] PrefabProvider<RegionCard> _cardsProvider = new();

    /// <param name="regions">The regions in the order in which they are shown.</param>
    /// <param name="before">How many stops of the line other groups show before these.</param>
    public void Init(IEnumerable<RegionDefinition> regions, int before)
    {
        Clear();
        foreach (var region in regions)
        {
            if (Context.Pool.Retrieve(_cardsProvider.GetPrefab($"{region.ContentCategoryId}"), Transform) is not { } card) continue;
            card.Init(region);
            card.Appear(before + _cards.Count);
            _cards.Add(card);
        }
    }

    /// <summary>Called on the template: creates the cards, and the two groups, in the pool in advance.</summary>
    public void FillPool(GameObjectPool pool)
    {
        _cardsProvider.Prewarm(pool);
        pool.EnsureInstances(this, 2, asyncSpawn: true);
    }

    public IReadOnlyList<RegionCard> Cards => _cards;

    public void Clear()
    {
        _cards.Clear();
        _cardsProvider.ReturnChildren(Transform, Context);
    }

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => Clear();
}
