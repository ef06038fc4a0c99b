namespace Hollowmere.Ui;

/// <summary>
/// Marks a place in one of a factory's rows. The layout arranges the places; the views of the orders are not part of it, and move from
/// place to place.
/// </summary>
public sealed class ProductSlotMarker : Behaviour;

/// <summary>A place, and the order that stands on it.</summary>
public readonly record struct ProductSlotData(ProductSlotMarker Marker, OrderView? Element = null);

/// <summary>Orders side by side, each in its place.</summary>
public abstract class FactoryRow : OrvelKestraBehavior<PresentationContext>
{
    readonly List<ProductSlotData> _slots = [];

    [Wire] OrderView _orderPrefab = null!;
    [Wire] UiRect _ordersParent = null!;
    [Wire] ProductSlotMarker _slotMarkerPrefab = null!;
    [Wire] UiRect _slotMarkersParent = null!;

    /// <summary>The place at which the factory produces.</summary>
    [Wire] UiRect _production = null!;

    protected FactoryData Factory { get; private set; } = null!;
    protected IReadOnlyList<ProductSlotData> Slots => _slots;
    protected Vector2 Production => PlaceOf(_production);

    /// <summary>Creates orders in the pool in advance, for a popup that is created before it is opened.</summary>
    public void FillPool(int count)
    {
        Context.Pool.EnsureInstances(_orderPrefab, count, asyncSpawn: true);
        Context.Pool.EnsureInstances(_slotMarkerPrefab, count, asyncSpawn: true);
    }

    /// <summary>Shows the orders in their places, without a motion.</summary>
    public void Init(FactoryData factory, int slotCount, IReadOnlyList<ProductOrder> orders)
    {
        Factory = factory;
        _slots.Clear();
        Context.Pool.ReturnChildren(_orderPrefab, _ordersParent);
        Context.Pool.ReturnChildren(_slotMarkerPrefab, _slotMarkersParent);
        for (int i = 0; i < slotCount; i++) _slots.Add(new(Context.Pool.Retrieve(_slotMarkerPrefab, _slotMarkersParent)!));
        Layout.Rebuild(Object.Rect!);
        for (int i = 0; i < Math.Min(orders.Count, slotCount); i++) Put(i, Create(orders[i]), "Stand");
    }

    /// <summary>Returns the index of an order's place, or of the first free place if the order is null; -1 if there is none.</summary>
    protected int IndexOf(ProductOrder? order) => _slots.FindIndex(slot => slot.Element?.Order == order);

    protected OrderView Create(ProductOrder order)
    {
        var element = Context.Pool.Retrieve(_orderPrefab, _ordersParent)!;
        element.Init(order, Factory);
        return element;
    }

    protected void Put(int index, OrderView element, string motion)
    {
        _slots[index] = _slots[index] with { Element = element };
        element.Animate(motion, PlaceOf(_slots[index].Marker.Transform), Production);
    }

    protected OrderView Take(int index)
    {
        var element = _slots[index].Element!;
        _slots[index] = _slots[index] with { Element = null };
        return element;
    }

    /// <summary>Removes an order with a motion. Its place is free at once.</summary>
    protected void Remove(int index, string motion, Action? onGone = null)
    {
        var element = Take(index);
        element.Leave();
        element.Animate(motion, Production, onFinished: () =>
        {
            Context.Pool.Return(element, _orderPrefab);
            onGone?.Invoke();
        });
    }

    /// <summary>Removes the views of all orders that the list does not contain.</summary>
    protected void RemoveOthers(IReadOnlyList<ProductOrder> orders, string motion)
    {
        for (int i = 0; i < _slots.Count; i++)
        {
            if (_slots[i].Element is { } element && !orders.Contains(element.Order)) Remove(i, motion);
        }
    }

    Vector2 PlaceOf(Transform place) => _ordersParent.ToLocal(place.Position) is var at ? new(at.X, at.Y) : default;
}
