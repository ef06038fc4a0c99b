namespace Hollowmere.Presentation;

/// <param name="shopCategoryId">The tab of the shop.</param>
public delegate string? ResolveMarketId(int shopCategoryId);

/// <summary>Knows which market a tab of the shop shows now. Features tell it of theirs.</summary>
public sealed class MarketPresenter : ManagerBase
{
    readonly Dictionary<int, ResolveMarketId> _resolvers = [];

    public void RegisterMarket(int shopCategoryId, ResolveMarketId resolver) => _resolvers[shopCategoryId] = resolver;

    /// <summary>None when nobody has told of one.</summary>
    public string? GetFromShopCategory(int shopCategoryId) => _resolvers.GetValueOrDefault(shopCategoryId)?.Invoke(shopCategoryId);

    public override void Dispose()
    {
        base.Dispose();
        _resolvers.Clear();
    }
}
