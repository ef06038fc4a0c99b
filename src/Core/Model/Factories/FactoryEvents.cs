namespace Hollowmere.Models.Factories;

public static class FactoryEvents
{
    public readonly record struct OnProductOrderChanged(int FactoryId) : IEvent;

    /// <param name="FactoryId">The factory.</param>
    /// <param name="WasIdle">Nothing was being made before.</param>
    /// <param name="Order">The new order.</param>
    public readonly record struct OnProductOrdered(int FactoryId, bool WasIdle, ProductOrder Order) : IEvent;

    /// <param name="FactoryId">The factory.</param>
    /// <param name="WasStuck">Finished products were in the way of the next order.</param>
    /// <param name="Order">What was collected.</param>
    public readonly record struct OnProductCollected(int FactoryId, bool WasStuck, ProductOrder Order) : IEvent;

    public readonly record struct OnProductCancelled(int FactoryId, ProductOrder Order) : IEvent;
    public readonly record struct OnProductSpedUp(int FactoryId, ProductOrder Order) : IEvent;
    public readonly record struct OnSlotsCountChanged(int FactoryId) : IEvent;
    public readonly record struct OnFactoryAcquired(int FactoryId) : IEvent;
}
