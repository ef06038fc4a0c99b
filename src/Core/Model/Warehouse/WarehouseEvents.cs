namespace Hollowmere.Models.Warehouse;

public static class WarehouseEvents
{
    /// <param name="Amount">The change, negative for a removal.</param>
    /// <param name="TotalAmount">The stock after the change.</param>
    public readonly record struct OnArticleChanged(int ArticleId, int Amount, int TotalAmount) : IEvent;

    /// <summary>The warehouse has reached another level.</summary>
    public readonly record struct OnWarehouseChanged : IEvent;
}
