namespace Hollowmere.Ui;

/// <summary>An order that is finished. A click brings it into the warehouse.</summary>
public sealed class ProductElement : OrderView
{
    /// <summary>Brings the product into the warehouse. Returns false if there is no room for it.</summary>
    public bool Collect()
    {
        if (!Context.GetModel<IWarehouseModel>().CanAdd(Order.Product))
        {
            Context.ItemAnimator.ShowWarehouseFullWarning();
            return false;
        }
        Leave();
        Context.ProcessCommand(new CollectProductInput(Factory.Id, Factory.GetProductIndex(Order)));
        Item.AnimateItem();
        return true;
    }

    protected override void OnClick() => Collect();
}
