namespace Hollowmere.Presentation;

/// <param name="shopCategoryId">The tab of the shop.</param>
public delegate string? ResolveMarketId(int shopCategoryId);

/// <summary>Finds the market that a tab of the shop shows now. Features register a function for each of their tabs.</summary>
public sealed class MarketPresenter : ManagerBase
{
    readonly Dictionary<int, ResolveMarketId> _resolvers = [];

    public void RegisterMarket(int shopCategoryId, ResolveMarketId resolver) => _resolvers[shopCategoryId] = resolver;

    /// <summary>Returns the id of a tab's market; null if it has none.</summary>
    public string? GetFromShopCategory(int shopCategoryId) => _resolvers.GetValueOrDefault(shopCategoryId)?.Invoke(shopCategoryId);

    public override void Dispose()
    {
        base.Dispose();
        _resolvers.Clear();
    }
}
