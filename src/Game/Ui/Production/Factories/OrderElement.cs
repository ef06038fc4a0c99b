namespace Hollowmere.Ui;

/// <summary>An order that waits to be made. A click takes it back.</summary>
public sealed class OrderElement : OrderView
{
    protected override void OnClick() => FactoryExtensions.Cancel(Order, Factory.Id, Context, onCancelConfirmed: null);
}
