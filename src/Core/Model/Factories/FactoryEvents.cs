namespace Hollowmere.Models.Factories;

public static class FactoryEvents
{
    public readonly record struct OnProductOrderChanged(int FactoryId) : IEvent;

    /// <param name="WasIdle">Whether nothing was being made before.</param>
    public readonly record struct OnProductOrdered(int FactoryId, bool WasIdle, ProductOrder Order) : IEvent;

    /// <param name="WasStuck">Whether finished products had blocked the next order.</param>
    public readonly record struct OnProductCollected(int FactoryId, bool WasStuck, ProductOrder Order) : IEvent;

    public readonly record struct OnProductCancelled(int FactoryId, ProductOrder Order) : IEvent;
    public readonly record struct OnProductSpedUp(int FactoryId, ProductOrder Order) : IEvent;
    public readonly record struct OnSlotsCountChanged(int FactoryId) : IEvent;
    public readonly record struct OnFactoryAcquired(int FactoryId) : IEvent;
}
