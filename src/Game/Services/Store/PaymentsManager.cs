namespace Hollowmere.Presentation;

/// <summary>Gives views access to the store, and hands over what the player has paid for, one purchase after the other.</summary>
public sealed class PaymentsManager : ManagerBase
{
    const double CheckInterval = 0.1;

    /// <summary>The payment whose popup is open, hidden or waiting.</summary>
    string? _shown;

    /// <summary>Whether the store is ready. Until then, nothing that costs money is shown.</summary>
    public bool IsInitialized => PurchasesService.IsInitialized;

    InAppPurchasesService PurchasesService => Context.CommonApplication!.GetContext<MainContext>().InAppPurchasesService;
    IShopModel Shop => Context.GetModel<IShopModel>();

    public override void Init()
    {
        if (Context.GetModel<IGameFeatureModel>().HasFeature(Feature.AutoClaimPaymentsOnInit, out _, out _)) ClaimAllPaymentsSilently();
        Schedule(ShowClaimPopup, CheckInterval, CheckInterval);
    }

    public ProductReference GetProductReference(ReferenceId referenceId) => PurchasesService.GetProductReference(referenceId);

    void ClaimAllPaymentsSilently()
    {
        var tried = new HashSet<string>();
        while (Shop.GetNextVerifiedPayment() is { } payment && tried.Add(payment.TransactionId))
            Context.ProcessCommand(new ClaimPaymentInput(payment.TransactionId));
    }

    void ShowClaimPopup()
    {
        if (Shop.GetNextVerifiedPayment() is not { } payment || payment.TransactionId == _shown) return;
        if (Context.Popups.IsVisible<PackReceivedPopup>()) return;
        _shown = payment.TransactionId;
        Context.Popups.Open(new PackReceivedParameters(Shop.ScaleRewardByPlayerRegion(payment.Reward), payment.TransactionId, null));
    }
}

public sealed partial class PresentationContext
{
    public PaymentsManager Payments => GetManager<PaymentsManager>()!;
}
