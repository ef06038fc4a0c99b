using System.Numerics;
using Hollowmere.Models.Factories;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Orders side by side, each in its place. They come out of production or go into it, and close up behind each other.</summary>
public sealed class OrderRow : OrvelKestraBehavior<PresentationContext>
{
    readonly List<OrderView> _elements = [];
    readonly List<UiRect> _slots = [];

    [Wire] OrderView _orderPrefab = null!;
    [Wire] UiRect _slotPrefab = null!;
    [Wire] UiRect _slotsParent = null!;
    [Wire] UiRect _ordersParent = null!;

    /// <summary>Where the factory works.</summary>
    [Wire] UiRect _production = null!;

    FactoryData _factory = null!;

    Vector2 Production => PlaceOf(_production);

    /// <summary>The orders stand in their places at once.</summary>
    public void Init(FactoryData factory, int slotCount, IReadOnlyList<ProductOrder> orders)
    {
        Clear();
        _factory = factory;
        for (int i = 0; i < slotCount; i++) _slots.Add(Context.Pool.Retrieve(_slotPrefab, _slotsParent)!);
        for (int i = 0; i < slotCount; i++) _slots[i].SiblingIndex = i;
        Layout.Rebuild(Object.Rect!);
        foreach (var order in orders) Add(order).Animate("Stand", PlaceOf(_slots[_elements.Count - 1]));
    }

    /// <summary>Follows what has happened since.</summary>
    /// <param name="orders">As they shall stand.</param>
    /// <param name="current">What is being made now.</param>
    public void Follow(IReadOnlyList<ProductOrder> orders, ProductOrder? current)
    {
        foreach (var gone in _elements.Where(element => !orders.Contains(element.Order)).ToList())
            Remove(gone, gone.Order == current ? "MoveToProduction" : "FadeOut");
        for (int i = 0; i < Math.Min(orders.Count, _slots.Count); i++)
        {
            var place = PlaceOf(_slots[i]);
            int at = _elements.FindIndex(element => element.Order == orders[i]);
            if (at < 0) Insert(i, orders[i], place);
            else if (at != i || _elements[i].Object.Rect!.AnchoredPosition != place) Move(at, i, place);
        }
    }

    public void Clear()
    {
        _elements.Clear();
        _slots.Clear();
        Context.Pool.ReturnChildren(_orderPrefab, _ordersParent);
        Context.Pool.ReturnChildren(_slotPrefab, _slotsParent);
    }

    OrderView Add(ProductOrder order)
    {
        var element = Context.Pool.Retrieve(_orderPrefab, _ordersParent)!;
        element.Init(order, _factory);
        _elements.Add(element);
        return element;
    }

    void Remove(OrderView element, string motion)
    {
        _elements.Remove(element);
        element.Leave();
        element.Animate(motion, Production, onFinished: () => Context.Pool.Return(element, _orderPrefab));
    }

    /// <summary>What is finished comes out of production, what is ordered appears in its place.</summary>
    void Insert(int index, ProductOrder order, Vector2 place)
    {
        var element = Add(order);
        _elements.Remove(element);
        _elements.Insert(index, element);
        if (element is ProductElement) element.Animate("MoveFromProduction", place, Production);
        else element.Animate("Fill", place);
    }

    void Move(int from, int to, Vector2 place)
    {
        var element = _elements[from];
        _elements.RemoveAt(from);
        _elements.Insert(to, element);
        element.Animate("Move", place);
    }

    Vector2 PlaceOf(UiRect rect) => _ordersParent.ToLocal(rect.Position) is var at ? new(at.X, at.Y) : default;
}
