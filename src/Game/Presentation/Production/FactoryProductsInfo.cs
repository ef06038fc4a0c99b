namespace Hollowmere.Presentation;

/// <summary>The finished and the queued products of a factory at one moment. Views keep one of these for each factory.</summary>
public sealed class FactoryProductsInfo
{
    int _slotCount;

    public List<ProductOrder> FinishedProducts { get; } = [];

    /// <summary>The orders that are not finished. The first is in production.</summary>
    public List<ProductOrder> QueuedProducts { get; } = [];

    public ProductOrder? CurrentProduct => QueuedProducts.Count > 0 ? QueuedProducts[0] : null;

    public void Update(FactoryData factoryData, DateTime currentTime)
    {
        Clear();
        _slotCount = factoryData.SlotCount;
        foreach (var order in factoryData.ProductOrders) (order.IsFinished(currentTime) ? FinishedProducts : QueuedProducts).Add(order);
    }

    public void Clear()
    {
        FinishedProducts.Clear();
        QueuedProducts.Clear();
    }

    public bool IsInProduction() => CurrentProduct?.FinishesAt != null;

    /// <summary>Whether production is blocked, because finished products fill all slots.</summary>
    public bool IsStuck() => FinishedProducts.Count >= _slotCount && QueuedProducts.Count > 0;

    public TimeSpan GetProductRemainingTime(DateTime currentTime) =>
        CurrentProduct?.FinishesAt is { } finishesAt && finishesAt > currentTime ? finishesAt - currentTime : TimeSpan.Zero;

    /// <summary>Whether a product was finished since the last update.</summary>
    public bool ShouldUpdate(DateTime currentTime) => IsInProduction() && GetProductRemainingTime(currentTime) == TimeSpan.Zero;
}
