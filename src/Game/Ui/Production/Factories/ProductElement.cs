namespace Hollowmere.Ui;

/// <summary>An order that is finished. A click brings it into the warehouse.</summary>
public sealed class ProductElement : OrderView
{
    protected override void OnClick()
    {
        if (!Context.GetModel<IWarehouseModel>().CanAdd(Order.Product))
        {
            Context.ItemAnimator.ShowWarehouseFullWarning();
            return;
        }
        Leave();
        Context.ProcessCommand(new CollectProductInput(Factory.Id, Factory.GetProductIndex(Order)));
        Item.AnimateCollect();
    }
}
