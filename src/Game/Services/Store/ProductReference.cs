/*
 * Follows one offer's product through the events of Payments and turns them into what a view
 * needs: a state, a price and the end of its own purchase. Buy goes through InAppPurchasesService,
 * and the results come back in OnPaymentResult. The state isn't stored but worked out from
 * Payments at each call. The constructor subscribes to the events, so a reference keeps receiving
 * them until Dispose.
 */
using Corvane.Common.Payments;

namespace Hollowmere.Services;

/// <summary>Blocked: another product is being bought.</summary>
public enum PurchaseState { Unavailable, Available, Processing, Blocked }

/// <summary>Lets a view buy one offer for money. The view has to dispose it.</summary>
public sealed class ProductReference : IDisposable
{
    const string LogTag = nameof(ProductReference);

    readonly InAppPurchasesService _purchaseService;
    readonly string _productId;
    /// <summary>
    /// True from Buy until the next result for this product, so that results of purchases begun
    /// elsewhere don't raise PurchaseFinished.
    /// </summary>
    bool _started;

    public ProductReference(InAppPurchasesService purchaseService, ReferenceId referenceId)
    {
        (_purchaseService, ReferenceId, _productId) = (purchaseService, referenceId, InAppPurchasesService.ProductIdOf(referenceId));
        purchaseService.Payments?.OnPaymentChanged.Add(OnPaymentChanged);
        purchaseService.Payments?.OnPaymentFinished.Add(OnPaymentResult);
    }

    public ReferenceId ReferenceId { get; }
    public PurchaseStateChangedEvent StateChanged { get; } = new();

    /// <summary>Raised when a purchase that this reference began is over. The argument is whether it has succeeded.</summary>
    public PurchaseFinishedEvent PurchaseFinished { get; } = new();

    StoreProduct? Product => _purchaseService.Payments?.GetProduct(_productId);

    public void Buy()
    {
        // Set before the call, because Payments.BuyProduct can report a missing product before it
        // returns.
        _started = true;
        _purchaseService.Buy(ReferenceId);
    }

    /// <summary>
    /// The order of the cases matters: while product A is pending, a reference to A gets Processing
    /// and one to B gets Blocked. If the second case came later, A would be Blocked too. The first
    /// case also matches when Payments is null.
    /// </summary>
    public PurchaseState GetPurchaseState() => _purchaseService.Payments switch
    {
        not { IsInitialized: true } => PurchaseState.Unavailable,
        var payments when payments.IsPendingProduct(_productId) => PurchaseState.Processing,
        var payments when payments.IsAnyPendingProduct() => PurchaseState.Blocked,
        _ => PurchaseState.Available,
    };

    public string GetPriceText() => _purchaseService.IsInitialized ? PricedProduct()?.PriceText ?? "error" : "Unavailable";
    /// <summary>
    /// Gives 0 if the product is unknown or the store isn't ready, so a price of 0 doesn't mean
    /// that the offer is free.
    /// </summary>
    public decimal GetPrice() => PricedProduct()?.Price ?? 0;
    public string? GetCurrencyCode() => Product?.CurrencyCode;

    public void Dispose()
    {
        _purchaseService.Payments?.OnPaymentChanged.Remove(OnPaymentChanged);
        _purchaseService.Payments?.OnPaymentFinished.Remove(OnPaymentResult);
        StateChanged.Clear();
    }

    StoreProduct? PricedProduct()
    {
        var product = Product;
        if (product == null) Log.Error($"Cannot get price for shop offer. ReferenceId = {ReferenceId}", LogTag);
        return product;
    }

    /// <summary>
    /// Ignores which product has changed, since a purchase of another product switches this one
    /// between Available and Blocked.
    /// </summary>
    void OnPaymentChanged((string ProductId, PaymentState State) change) =>
        Guard(nameof(OnPaymentChanged), () => StateChanged.Raise(GetPurchaseState()));

    void OnPaymentResult(PaymentResult result) => Guard(nameof(OnPaymentResult), () =>
    {
        if (_started && result.ProductId == _productId)
        {
            // Reset before the event is raised, so that a listener can call Buy again from its
            // handler without losing the new mark.
            _started = false;
            PurchaseFinished.Raise(result.IsSuccess);
        }
        StateChanged.Raise(GetPurchaseState());
    });

    /// <summary>Notifies the views. An exception in a view must not break off the payment.</summary>
    static void Guard(string name, Action tell)
    {
        try
        {
            tell();
        }
        catch (Exception problem)
        {
            Log.Error($"Error while processing {name}! error={problem}", LogTag);
        }
    }
}
