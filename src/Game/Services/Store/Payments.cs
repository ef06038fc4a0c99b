/*
 * Runs one purchase per product from request to confirmation. BuyProduct marks the product as in
 * progress, announces the order through BackendManager, stores the transaction on disk and only
 * then starts the purchase in the store. The store answers through StoreListener in
 * OnPurchaseSucceeded or OnPurchaseFailed. A paid product stays in progress until
 * ConfirmPendingProduct is called, while a failed one is released at once. Listeners learn of
 * results through OnPaymentFinished and of the start and the confirmation through
 * OnPaymentChanged.
 */
using static Corvane.Common.Payments.PaymentResult;

namespace Corvane.Common.Payments;

/// <summary>
/// A purchase for money: announced to the server, paid in the store, and pending there until the server has handed out what was bought.
/// So a game that ends in between loses nothing.
/// </summary>
public sealed class Payments
{
    const string LOG_TAG = nameof(Payments);

    /// <summary>
    /// Ids of products being bought or paid but not confirmed. The set lives only in memory, so
    /// after a restart it fills again through OnPurchaseSucceeded.
    /// </summary>
    readonly HashSet<string> _inProgress = [];
    readonly StoreListener _storeListener;
    readonly BackendManager _backendManager;
    readonly PaymentStateTracker _paymentStateTracker;
    readonly TransactionStorage _transactionStorage = new(Device.DataFolder);

    /// <param name="configuration">Who buys, and what is sold.</param>
    /// <param name="initializationSucceeded">Called when the store's prices are known.</param>
    public Payments(PaymentsConfiguration configuration, IStore store, Action initializationSucceeded)
    {
        // The listener has to come last: its constructor already calls IStore.Initialize, and the
        // callbacks passed to it use the tracker.
        _backendManager = new(configuration);
        _paymentStateTracker = new(configuration.PaymentStateCallback);
        _storeListener = new(store, configuration, new(initializationSucceeded, OnInitializationFailed, OnPurchaseSucceeded, OnPurchaseFailed));
    }

    public KestraEventPaymentsResult OnPaymentFinished { get; } = new();
    public KestraEventPaymentStateChanged OnPaymentChanged { get; } = new();
    /// <summary>
    /// The null check covers a callback that arrives while the StoreListener constructor is still
    /// running, before the field is assigned.
    /// </summary>
    public bool IsInitialized => _storeListener?.IsInitialized == true;

    public bool IsPendingProduct(string productId) => _inProgress.Contains(productId);
    public bool IsAnyPendingProduct() => _inProgress.Count > 0;

    public StoreProduct? GetProduct(string productId)
    {
        var product = _storeListener.Products?.GetValueOrDefault(productId);
        if (!IsInitialized) Log.Warning($"GetProduct failed! Store listener not initialized! productId={productId}", LOG_TAG);
        else if (product == null) Log.Warning($"Product with this id not exist! productId={productId}", LOG_TAG);
        return product;
    }

    public void BuyProduct(string productId, string productReferenceId, string customPayload)
    {
        Log.Debug($"Buy product. productId={productId} referenceId={productReferenceId}", LOG_TAG);
        // A missing product is reported before this method returns, as PurchasingUnavailable if
        // the store isn't ready. A second call for a product in progress is dropped without an
        // event, because Add returns false.
        if (GetProduct(productId) is not { } product)
            OnPaymentFinished.Raise(new(productId, IsInitialized ? ResultCode.ProductUnavailable : ResultCode.PurchasingUnavailable));
        else if (_inProgress.Add(productId)) BuyProductInternalAsync(product, productReferenceId, customPayload).Forget();
    }

    public void ConfirmPendingProduct(string productId)
    {
        if (GetProduct(productId) is not { } product) return;
        Log.Debug($"Confirm pending product. productId={productId}", LOG_TAG);
        // Ends the purchase before the event is raised, so that listeners who ask IsPendingProduct
        // already get false.
        End(product);
        _storeListener.ConfirmPendingPurchase(product);
        _paymentStateTracker.Confirmed(product);
        OnPaymentChanged.Raise((productId, PaymentState.Confirmed));
    }

    static void OnInitializationFailed(string reason) => Log.Warning($"Initialization failed! reason={reason}", LOG_TAG);

    /// <summary>Called when a purchase was paid. The player may have begun the purchase before the game was restarted.</summary>
    void OnPurchaseSucceeded(StoreProduct product)
    {
        Log.Debug($"Purchase succeeded. productId={product.Id}", LOG_TAG);
        _paymentStateTracker.Processed(product);
        // Changes nothing after a purchase begun in this run. After a restart it marks the product
        // as pending again, which blocks a second purchase until it is confirmed.
        _inProgress.Add(product.Id);
        OnPaymentFinished.Raise(new(product.Id, ResultCode.PaymentSucceeded));
    }

    void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason)
    {
        Log.Debug($"Purchase failed. productId={product.Id} reason={reason}", LOG_TAG);
        // The store refuses a duplicate if an earlier payment for the product is still
        // unconfirmed. With a receipt and a stored transaction this counts as success, and End is
        // skipped so that the product can still be confirmed.
        bool isPaidAlready =
            reason == PurchaseFailureReason.DuplicateTransaction && product.Receipt != null && _transactionStorage.Get(product.Id) != null;
        if (isPaidAlready)
        {
            OnPaymentFinished.Raise(new(product.Id, ResultCode.PaymentSucceeded));
            return;
        }
        End(product);
        _paymentStateTracker.ProcessFailed(product, reason);
        OnPaymentFinished.Raise(FromKestraPurchaseFailureReason(product.Id, reason));
    }

    async Task BuyProductInternalAsync(StoreProduct product, string referenceId, string customPayload)
    {
        if (referenceId == "") Log.Warning($"Product ReferenceId is missing! productId={product.Id}", LOG_TAG);
        var transaction = PurchaseTransaction.Create(referenceId, product);
        Log.Debug($"Created transaction. transaction={transaction}", LOG_TAG);
        OnPaymentChanged.Raise((product.Id, PaymentState.Started));
        _paymentStateTracker.Started(product, transaction.OrderId, referenceId);
        // Subscriptions skip the announcement. If Announce returns false, it has already released
        // the product and reported the failure.
        if (product.Definition.Type != ProductType.Subscription && !await Announce(transaction, product)) return;
        // Must precede InitiatePurchase: the store's answer may lead to End, which removes the
        // transaction, and OnPurchaseFailed looks it up.
        _transactionStorage.Store(transaction);
        Log.Debug($"Stored transaction. transaction={transaction}", LOG_TAG);
        _storeListener.InitiatePurchase(product, customPayload);
    }

    async Task<bool> Announce(PurchaseTransaction transaction, StoreProduct product)
    {
        Log.Debug($"Send create to server. orderId={transaction.OrderId}", LOG_TAG);
        var (isAccepted, error) = await _backendManager.CreatePaymentAsync(transaction.OrderId, transaction.ReferenceId, product);
        if (isAccepted)
        {
            _paymentStateTracker.Created(product);
            return true;
        }
        // Doesn't call End, since this order isn't stored until the announcement has succeeded.
        _inProgress.Remove(product.Id);
        Log.Warning($"Product creation failed! orderId={transaction.OrderId} reason={error}", LOG_TAG);
        _paymentStateTracker.CreationFailed(product, error);
        OnPaymentFinished.Raise(new(product.Id, ResultCode.CreationFailed, error));
        return false;
    }

    void End(StoreProduct product)
    {
        _inProgress.Remove(product.Id);
        _transactionStorage.Remove(product.Id);
    }
}
