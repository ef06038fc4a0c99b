namespace Hollowmere.Ui;

/// <summary>The waiting orders. They move up without gaps, and from the first place into production.</summary>
public sealed class OrderRow : FactoryRow
{
    /// <summary>
    /// Moves an order into production. One that did not have to wait appears in the first place and moves from there like all others.
    /// </summary>
    public void MoveToProduction(ProductOrder order, Action onArrived)
    {
        if (IndexOf(order) >= 0)
        {
            Remove(IndexOf(order), "MoveToProduction", onArrived);
            return;
        }
        if (Slots[0].Element != null) Remove(0, "FadeOut");
        Put(0, Create(order), "Fill");
        Remove(0, "MoveToProduction", onArrived);
    }

    /// <param name="orders">The waiting orders in the order of their places.</param>
    public void Follow(IReadOnlyList<ProductOrder> orders)
    {
        RemoveOthers(orders, "FadeOut");
        for (int i = 0; i < Math.Min(orders.Count, Slots.Count); i++)
        {
            int at = IndexOf(orders[i]);
            if (at < 0) Put(i, Create(orders[i]), "Fill");
            else if (at != i) Put(i, Take(at), "Move");
            Slots[i].Element!.Refresh();
        }
    }
}
