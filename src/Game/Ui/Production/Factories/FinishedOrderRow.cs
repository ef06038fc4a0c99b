namespace Hollowmere.Ui;

/// <summary>The orders that are finished. One that is taken leaves a gap, so that the others stay where the player aims.</summary>
public sealed class FinishedOrderRow : FactoryRow
{
    [Wire] CanvasGroup _places = null!;

    /// <summary>
    /// Shows or hides the places. Empty ones show how many more products the factory can hold, which doesn't matter while none is finished.
    /// </summary>
    public void ShowPlaces(bool areShown) => _places.Alpha = areShown ? 1 : 0;

    public void CollectAll()
    {
        foreach (var product in Slots.Select(static slot => slot.Element).OfType<ProductElement>().ToList())
            if (!product.Collect()) return;
    }

    /// <param name="orders">The newest first.</param>
    public void Follow(IReadOnlyList<ProductOrder> orders)
    {
        RemoveOthers(orders, "Collect");
        foreach (var order in orders.Reverse().Where(order => IndexOf(order) < 0)) Add(order);
    }

    /// <summary>Puts an order into the first place. The orders before the first gap move on by one place.</summary>
    void Add(ProductOrder order)
    {
        int gap = IndexOf(null);
        if (gap < 0)
        {
            Log.Error($"There seems to be more finished products then there is open slots in factory {Factory.Id}.", "Factory");
            return;
        }
        for (int i = gap; i > 0; i--) Put(i, Take(i - 1), "Move");
        Put(0, Create(order), "MoveFromProduction");
    }
}
