namespace Hollowmere.Ui;

/// <summary>Shows the store's price. The owner of the button starts the purchase.</summary>
public sealed class InAppStrategy(PresentationContext context, ProductReference reference, Func<bool>? isAvailable = null)
    : BuyButtonStrategy(context)
{
    readonly bool _ownsReference;

    public InAppStrategy(PresentationContext context, ReferenceId product, Func<bool>? isAvailable = null)
        : this(context, context.Payments.GetProductReference(product), isAvailable) => _ownsReference = true;

    public override void Init(BuyButtonBehaviour button)
    {
        base.Init(button);
        button.SetStyle(ButtonStyle.Purchase);
        OnStateChanged(reference.GetPurchaseState());
        reference.StateChanged.Add(OnStateChanged);
    }

    public override void Dispose()
    {
        reference.StateChanged.Remove(OnStateChanged);
        if (_ownsReference) reference.Dispose();
        base.Dispose();
    }

    void OnStateChanged(PurchaseState state)
    {
        if (!Button.Alive()) return;
        Button.SetContent(state switch
        {
            PurchaseState.Unavailable => "GUI359".Translate(),
            PurchaseState.Processing => "GUI383".Translate(),
            _ when Context.IsDebug => $"{reference.GetPriceText()} [x{reference.ReferenceId.InAppPurchaseId}]",
            _ => reference.GetPriceText(),
        });
        Button.SetEnabled(state == PurchaseState.Available && isAvailable?.Invoke() != false);
    }
}
