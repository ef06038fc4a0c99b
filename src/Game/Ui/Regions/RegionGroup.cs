namespace Hollowmere.Ui;

/// <summary>Regions that stand side by side: those that the player has reached, or those that wait for him.</summary>
public sealed class RegionGroup : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    readonly List<RegionCard> _cards = [];

    /// <summary>By the content category of a region.</summary>
    [Wire] PrefabProvider<RegionCard> _cardsProvider = new();

    /// <param name="regions">In their order.</param>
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

    /// <summary>For the template: its cards, and the groups of reached and of other regions.</summary>
    public void MakeAhead(GameObjectPool pool)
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
