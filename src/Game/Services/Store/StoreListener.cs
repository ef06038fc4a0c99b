namespace Corvane.Common.Payments;

/// <summary>What happens when the store reports something.</summary>
sealed record StoreCallbacks(
    Action OnInitializationSucceeded, Action<string> OnInitializationFailed, Action<StoreProduct> OnPurchaseSucceeded,
    Action<StoreProduct, PurchaseFailureReason> OnPurchaseFailed);

/// <summary>The connection to the platform's store. Until that is ready, there are no products, and nothing can be bought.</summary>
sealed class StoreListener : IStoreListener
{
    readonly IStore _store;
    readonly StoreCallbacks _storeCallbacks;

    public StoreListener(IStore store, PaymentsConfiguration configuration, StoreCallbacks storeCallbacks)
    {
        (_store, _storeCallbacks) = (store, storeCallbacks);
        store.Initialize(this, configuration.Products, HashUtils.HashString(configuration.PlayerId));
    }

    public bool IsInitialized => Products != null;

    /// <summary>The products by the game's ids; null until the store is ready.</summary>
    public IReadOnlyDictionary<string, StoreProduct>? Products { get; private set; }

    public void InitiatePurchase(StoreProduct product, string customPayload)
    {
        if (IsInitialized) _store.InitiatePurchase(product, customPayload);
    }

    public void ConfirmPendingPurchase(StoreProduct product)
    {
        if (IsInitialized) _store.ConfirmPendingPurchase(product);
    }

    public void OnInitialized(IEnumerable<StoreProduct> products)
    {
        Products = products.ToDictionary(static product => product.Id);
        Log.Debug("Initialization succeeded.", nameof(Payments));
        _storeCallbacks.OnInitializationSucceeded();
    }

    public void OnInitializeFailed(string reason) => _storeCallbacks.OnInitializationFailed(reason);

    /// <summary>Called when a purchase was paid. The player may have begun the purchase before the game was restarted.</summary>
    public void ProcessPurchase(StoreProduct product) => _storeCallbacks.OnPurchaseSucceeded(product);
    public void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason) => _storeCallbacks.OnPurchaseFailed(product, reason);
}
