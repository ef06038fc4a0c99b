namespace Hollowmere.Ui;

/// <summary>An order that waits to be made. A click cancels it.</summary>
public sealed class OrderElement : OrderView
{
    protected override void OnClick() => FactoryExtensions.Cancel(Order, Factory.Id, Context, onCancelConfirmed: null);
}
