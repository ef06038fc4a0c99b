using Corvane.Common.Localization;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>
/// Keeps the views of one factory in step with its queue. It never works out what an event has changed: each time it hands the
/// whole queue to the rows, which move what stands elsewhere, so no order of events can put them out of step.
/// </summary>
public sealed class FactoryStateHandler(PresentationContext context, FactoryReferences references, FactoryData factory)
{
    /// <summary>So often it looks whether an order has been finished, in seconds.</summary>
    const double Period = 0.2;

    readonly List<ProductOrder> _waiting = [], _finished = [];

    ProductOrder? _current;

    public void Init()
    {
        ReadQueue();
        references.ProductionPanel.Init(factory);
        references.Orders.Init(factory, factory.OrderSlotCount, _waiting);
        references.FinishedOrders.Init(factory, factory.SlotCount, _finished);
        ShowCounts();
        context.Scheduler!.Schedule(CheckTime, Period, Period);
        context.EventAggregator.Register<FactoryEvents.OnProductOrderChanged>(OnProductOrderChanged);
        context.EventAggregator.Register<FactoryEvents.OnProductCollected>(OnProductCollected);
        context.EventAggregator.Register<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
    }

    public void Clear()
    {
        context.Scheduler?.Unschedule(CheckTime);
        context.EventAggregator.Unregister<FactoryEvents.OnProductOrderChanged>(OnProductOrderChanged);
        context.EventAggregator.Unregister<FactoryEvents.OnProductCollected>(OnProductCollected);
        context.EventAggregator.Unregister<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        references.ProductionPanel.Clear();
    }

    /// <summary>Of those that wait the next one comes first, of those that are finished the newest.</summary>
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
        references.Orders.Follow(_waiting, _current);
        references.FinishedOrders.Follow(_finished, null);
        references.ProductionPanel.Refresh();
        references.ProductTooltip.Refresh();
        ShowCounts();
        if (before == _current) return;
        if (before != null && _finished.Contains(before))
            context.EventAggregator.TriggerAsync(
                new FactoryPresentationEvents.OnOrderProductionFinished(factory.Id, before, WasSpeededUp: false));
        if (_current != null) context.EventAggregator.TriggerAsync(new FactoryPresentationEvents.OnOrderProductionStarted(factory.Id));
    }

    void ShowCounts()
    {
        references.OrdersText.Value = context.Localization.Translate("factory.places", _waiting.Count, factory.OrderSlotCount);
        references.FinishedOrdersText.Value = (_finished.Count > 0 ? "factory.take" : "factory.nothing_finished").Translate();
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

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e) => references.ProductTooltip.Refresh();
}
