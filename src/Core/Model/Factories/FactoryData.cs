namespace Hollowmere.Models.Factories;

/// <summary>
/// A factory with its queue of orders. Only as many orders as there are slots have a finish time; the others wait until they move up.
/// Finished products keep their position in the queue until they are collected.
/// </summary>
public sealed class FactoryData(FactoryDefinition definition, FactorySessionData data)
{
    public FactoryDefinition Definition { get; } = definition;
    public int SlotCount { get; set; } = data.SlotCount;
    public List<ProductOrder> ProductOrders { get; } = [.. data.ProductOrders ?? []];

    public int Id => Definition.Id;

    /// <summary>The number of slots in addition to the one in production.</summary>
    public int OrderSlotCount => SlotCount - 1;

    public bool HasMaxSlots => SlotCount >= Definition.MaxSlotCount;

    public int GetFinishedProductsCount(DateTime time)
    {
        int count = 0;
        while (count < ProductOrders.Count && ProductOrders[count].IsFinished(time)) count++;
        return count;
    }

    /// <summary>Returns the index of the order in production, or -1 if there is none.</summary>
    /// <param name="allowStuck">Whether an order without a time counts too.</param>
    public int GetCurrentProductIndex(DateTime time, bool allowStuck)
    {
        for (int i = 0; i < ProductOrders.Count; i++)
            if (ProductOrders[i].FinishesAt is { } finishesAt ? finishesAt > time : allowStuck) return i;
        return -1;
    }

    public ProductOrder? GetCurrentProduct(DateTime time, bool allowStuck) =>
        GetCurrentProductIndex(time, allowStuck) is >= 0 and var index ? ProductOrders[index] : null;

    public bool HasFreeSlot(DateTime time) => ProductOrders.Count - GetFinishedProductsCount(time) < SlotCount;

    /// <summary>Whether production has stopped because finished products occupy the slots.</summary>
    public bool IsStuck(DateTime time) => GetCurrentProduct(time, true) is { IsStuck: true };

    /// <summary>Appends the orders behind the one in production.</summary>
    public void GetQueuedOrders(List<ProductOrder> list, DateTime time) =>
        list.AddRange(ProductOrders.Where(order => order.IsStuck || order.FinishesAt > time).Skip(1));

    public void GetFinishedOrders(List<ProductOrder> list, DateTime time) =>
        list.AddRange(ProductOrders.Where(order => order.IsFinished(time)));

    public int GetProductIndex(ProductOrder order)
    {
        var index = ProductOrders.IndexOf(order);
        if (index < 0) Log.Error($"Factory={Id} does not contain product={order.Product.Id}", "Factory");
        return index;
    }

    /// <summary>When the next product is ready; null when nothing is being made.</summary>
    public DateTime? GetEarliestFinishTime(DateTime time, out ProductOrder? order)
    {
        order = ProductOrders.Where(order => order.FinishesAt > time).MinBy(order => order.FinishesAt);
        return order?.FinishesAt;
    }

    /// <summary>Returns <see cref="DateTime.MinValue"/> for an empty queue.</summary>
    public DateTime GetLastProductFinishTime() =>
        ProductOrders.Select(order => order.FinishesAt ?? DateTime.MinValue).DefaultIfEmpty().Max();

    internal FactorySessionData Export() =>
        new() { DefinitionId = Id, SlotCount = SlotCount, ProductOrders = ProductOrders.ConvertAll(order => order.Clone()) };
}
