namespace Hollowmere.Presentation;

/// <summary>What a factory had finished and what was still to be made at one moment. Views keep one for each factory.</summary>
public sealed class FactoryProductsInfo
{
    int _slotCount;

    public List<ProductOrder> FinishedProducts { get; } = [];

    /// <summary>The first of them is being made.</summary>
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

    /// <summary>Finished products fill the slots, and others wait.</summary>
    public bool IsStuck() => FinishedProducts.Count >= _slotCount && QueuedProducts.Count > 0;

    public TimeSpan GetProductRemainingTime(DateTime currentTime) =>
        CurrentProduct?.FinishesAt is { } finishesAt && finishesAt > currentTime ? finishesAt - currentTime : TimeSpan.Zero;

    /// <summary>A product has been finished since.</summary>
    public bool ShouldUpdate(DateTime currentTime) => IsInProduction() && GetProductRemainingTime(currentTime) == TimeSpan.Zero;
}
