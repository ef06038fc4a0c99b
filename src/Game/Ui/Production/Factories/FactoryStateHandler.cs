namespace Hollowmere.Ui;

/// <summary>
/// Keeps the views of one factory in sync with its queue. It never works out what an event has changed, but passes the whole queue to the
/// rows each time. These move the orders whose places have changed, so the views are correct whatever the order of the events.
/// </summary>
public sealed class FactoryStateHandler(PresentationContext context, FactoryReferences references, FactoryData factory)
{
    /// <summary>The time between two checks whether an order has been finished, in seconds.</summary>
    const double Period = 0.2;

    readonly Cleanup _cleanup = new();
    readonly List<ProductOrder> _waiting = [], _finished = [];

    ProductOrder? _current;
    bool _isMovingToProduction;

    public void Init()
    {
        ReadQueue();
        references.ProductionPanel.Init(factory);
        references.Orders.Init(factory, factory.OrderSlotCount, _waiting);
        references.FinishedOrders.Init(factory, factory.SlotCount, _finished);
        ShowCounts();
        _cleanup.Schedule(context, CheckTime, Period, Period);
        _cleanup.Schedule(context, RefreshGoods, 1, 1);  // trains may have come back with goods, and the warehouse may have been enlarged
        _cleanup.Register<FactoryEvents.OnProductOrderChanged>(context, OnProductOrderChanged);
        _cleanup.Register<FactoryEvents.OnProductCollected>(context, OnProductCollected);
        _cleanup.Register<FactoryEvents.OnProductSpedUp>(context, OnProductSpedUp);
        _cleanup.Register<WarehouseEvents.OnArticleChanged>(context, OnArticleChanged);
    }

    public void Clear()
    {
        _cleanup.End();
        references.ProductionPanel.Clear();
        _isMovingToProduction = false;
    }

    /// <summary>Reads the orders from the factory. The waiting ones begin with the next, the finished ones with the newest.</summary>
    void ReadQueue()
    {
        var now = context.ServerTime;
        _waiting.Clear();
        _finished.Clear();
        factory.GetQueuedOrders(_waiting, now);
        factory.GetFinishedOrders(_finished, now);
        _finished.Reverse();
        _current = factory.GetCurrentProduct(now, allowStuck: true);
    }

    void Follow()
    {
        var before = _current;
        ReadQueue();
        if (_current != null && _current != before) MoveToProduction(_current);
        references.Orders.Follow(_waiting);
        references.FinishedOrders.Follow(_finished);
        if (!_isMovingToProduction) references.ProductionPanel.Refresh();
        RefreshGoods();
        if (before == null || !_finished.Contains(before)) return;
        context.Sounds.PlayAudioClip(GenericAudioClip.product_finished);
        TellFinished(before, wasSpeededUp: false);
    }

    /// <summary>Moves an order to the production panel, which shows it only when it has arrived there.</summary>
    void MoveToProduction(ProductOrder order)
    {
        _isMovingToProduction = true;
        references.Orders.MoveToProduction(order, () =>
        {
            if (!_isMovingToProduction) return;
            _isMovingToProduction = false;
            references.ProductionPanel.Refresh();
            context.EventAggregator.TriggerAsync(new FactoryPresentationEvents.OnOrderProductionStarted(factory.Id));
        });
    }

    void TellFinished(ProductOrder order, bool wasSpeededUp) =>
        context.EventAggregator.TriggerAsync(new FactoryPresentationEvents.OnOrderProductionFinished(factory.Id, order, wasSpeededUp));

    void ShowCounts()
    {
        references.OrdersText.Value = "factory.places".Translate(_waiting.Count, factory.OrderSlotCount);
        references.FinishedOrders.ShowPlaces(_finished.Count > 0);
        bool hasRoom = _finished.Exists(order => context.GetModel<IWarehouseModel>().CanAdd(order.Product));
        references.FinishedOrdersText.Value =
            (_finished.Count == 0 ? "factory.nothing_finished" : hasRoom ? "factory.take" : "factory.no_room").Translate();
    }

    void RefreshGoods()
    {
        references.ProductTooltip.Refresh();
        ShowCounts();
    }

    void CheckTime()
    {
        if (factory.GetFinishedProductsCount(context.ServerTime) != _finished.Count) Follow();
    }

    void OnProductOrderChanged(FactoryEvents.OnProductOrderChanged e)
    {
        if (e.FactoryId == factory.Id) Follow();
    }

    void OnProductCollected(FactoryEvents.OnProductCollected e)
    {
        if (e.FactoryId == factory.Id) Follow();
    }

    void OnProductSpedUp(FactoryEvents.OnProductSpedUp e)
    {
        if (e.FactoryId == factory.Id) TellFinished(e.Order, wasSpeededUp: true);
    }

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e) => RefreshGoods();
}
