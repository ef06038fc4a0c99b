namespace Hollowmere.Models.Factories;

/// <summary>Changes the queues of orders. The commands handle the articles that this costs and gives.</summary>
public sealed partial class FactoryModel
{
    public bool IsOpen(FactoryData factory) => Context.IsUseful(factory.Definition)
        && (factory.Definition.UnlockedBy == 0
            || Context.GetReadOnly<IUnlockedContentModel>().IsClaimed(factory.Definition.UnlockedBy, out _));

    /// <summary>Returns how the factory would make the article now, or null if it cannot take the order.</summary>
    public ProductLevelDefinition? GetOrderable(int factoryId, int articleId) =>
        GetFactory(factoryId) is { } factory && IsOpen(factory) && factory.HasFreeSlot(Context.ServerTime)
            ? factory.Definition.GetProductForLevel(articleId, Context.GetReadOnly<IPlayerModel>().Level)
            : null;

    /// <summary>
    /// Returns the order at this index if it is in production. The next order may have started since the player chose this one.
    /// </summary>
    public ProductOrder? GetInProduction(int factoryId, int productIndex, DateTime time) =>
        GetFactory(factoryId) is { } factory && IsOpen(factory) && factory.GetCurrentProductIndex(time, allowStuck: false) == productIndex
            ? factory.ProductOrders.ElementAtOrDefault(productIndex)
            : null;

    /// <summary>Does nothing when the factory has no free slot or can't make the article.</summary>
    public void AddProductOrder(int factoryId, int articleId, DateTime orderTime)
    {
        var level = Context.GetReadOnly<IPlayerModel>().Level;
        if (GetFactory(factoryId) is not { } factory || !factory.HasFreeSlot(orderTime)) return;
        if (factory.Definition.GetProductForLevel(articleId, level) is not { } product) return;

        var wasIdle = factory.GetCurrentProduct(Context.ServerTime, true) is null;
        var order = new ProductOrder(product, level);
        factory.ProductOrders.Add(order);
        RecalculateFinishTimes(factory, factory.ProductOrders.Count - 1, orderTime);
        LogOrders(factory);

        TriggerEventAsync(new FactoryEvents.OnProductOrderChanged(factoryId));
        TriggerEventAsync(new FactoryEvents.OnProductOrdered(factoryId, wasIdle, order));
    }

    /// <summary>Removes a finished order, so that an order without a slot moves up.</summary>
    public void CollectProduct(int factoryId, int productIndex, DateTime collectTime)
    {
        if (GetFinishedProduct(factoryId, productIndex, collectTime) is not { } order) return;

        var factory = GetFactory(factoryId)!;
        var wasStuck = factory.IsStuck(Context.ServerTime);
        factory.ProductOrders.RemoveAt(productIndex);
        RecalculateFinishTimes(factory, factory.SlotCount - 1, collectTime);
        LogOrders(factory);
        TriggerEventAsync(new FactoryEvents.OnProductCollected(factoryId, wasStuck, order));
    }

    public void CancelProductOrder(int factoryId, int productIndex, DateTime cancelTime)
    {
        if (GetFactory(factoryId) is not { } factory || factory.ProductOrders.ElementAtOrDefault(productIndex) is not { } order) return;

        Remove(factory, productIndex, cancelTime);
        TriggerEventAsync(new FactoryEvents.OnProductCancelled(factoryId, order));
        TriggerEventAsync(new FactoryEvents.OnProductOrderChanged(factoryId));
    }

    public void ExtendSlots(int factoryId, DateTime addTime)
    {
        if (GetFactory(factoryId) is not { HasMaxSlots: false } factory) return;

        factory.SlotCount++;
        RecalculateFinishTimes(factory, factory.SlotCount - 1, addTime);
        LogOrders(factory);
        TriggerEventAsync(new FactoryEvents.OnSlotsCountChanged(factoryId));
    }

    /// <summary>Removes the order in production.</summary>
    public void SpeedUpProduct(int factoryId, DateTime speedUpTime)
    {
        if (GetFactory(factoryId) is not { } factory || factory.GetCurrentProduct(speedUpTime, false) is not { } order) return;

        Remove(factory, factory.ProductOrders.IndexOf(order), speedUpTime);
        TriggerEventAsync(new FactoryEvents.OnProductOrderChanged(factoryId));
        TriggerEventAsync(new FactoryEvents.OnProductSpedUp(factoryId, order));
    }

    void Remove(FactoryData factory, int index, DateTime time)
    {
        factory.ProductOrders.RemoveAt(index);
        RecalculateFinishTimes(factory, index, time);
        LogOrders(factory);
    }

    static void LogOrders(FactoryData factory)
    {
        if (FactorySettings.LogOrders) Log.Debug(string.Join('\n', ["Orders:", .. factory.ProductOrders]), "Factory");
    }

    /// <summary>Sets the finish times of the orders from this index to the last slot, which are made one after the other.</summary>
    void RecalculateFinishTimes(FactoryData factory, int startProductIndex, DateTime actionTime)
    {
        var orders = factory.ProductOrders;
        for (var i = startProductIndex; i < Math.Min(factory.SlotCount, orders.Count); i++)
        {
            var previous = i > 0 ? orders[i - 1].FinishesAt : null;
            Start(factory, orders[i], previous > actionTime ? previous.Value : actionTime);
        }
    }

    /// <summary>
    /// Calculates the amount and the finish time of an order that starts at this time. Only boosts that are running then have an effect.
    /// </summary>
    void Start(FactoryData factory, ProductOrder order, DateTime time)
    {
        if (RowOf(factory, order) is { } product)
        {
            var boosts = Context.GetReadOnly<IBoostModel>();
            var amount = product.ArticleAmountRaw * boosts.GetMultiplier(BoostCategory.FactoryProductAmount, factory.Id, time);
            var seconds = product.CraftTime * boosts.GetMultiplier(BoostCategory.FactoryProductionTime, factory.Id, time);
            order.Product = order.Product.WithAmount(amount.CeilToInt());
            order.CraftTime = TimeExtensions.FromSeconds((double)seconds);
        }

        order.FinishesAt = time + order.CraftTime;
    }

    /// <summary>Recalculates the orders after the one in production, which stays as it is.</summary>
    void OnBoostStarted(BoostEvents.OnBoostStarted data)
    {
        var boost = Context.Definitions.Get<BoostDefinition>(data.DefinitionId);
        if (boost.Category is not (BoostCategory.FactoryProductAmount or BoostCategory.FactoryProductionTime)) return;

        var now = Context.ServerTime;
        foreach (var factory in _factories)
            if (boost.AffectedIds.Contains(factory.Id)) RecalculateFinishTimes(factory, factory.GetFinishedProductsCount(now) + 1, now);
    }
}

public static class FactorySettings
{
    /// <summary>Whether a factory's queue is written to the log each time the player changes it.</summary>
    public static bool LogOrders { get; set; }
}
