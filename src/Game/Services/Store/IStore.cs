namespace Corvane.Common.Payments;

public enum ProductType { Consumable, NonConsumable, Subscription }

public enum PurchaseFailureReason
{
    PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
    DuplicateTransaction, Unknown,
}

/// <param name="Id">The id of the product in the game.</param>
/// <param name="StoreSpecificId">The id of the product in the store.</param>
/// <param name="Type">Whether the product can be bought again.</param>
public sealed record ProductDefinition(string Id, string StoreSpecificId, ProductType Type = ProductType.Consumable);

/// <summary>A product as the store offers it.</summary>
public sealed record StoreProduct(ProductDefinition Definition, string PriceText, decimal Price, string CurrencyCode)
{
    public string Id => Definition.Id;

    /// <summary>The proof of the purchase, which is kept until the game has confirmed the purchase.</summary>
    public string? Receipt { get; set; }
    public string? TransactionId { get; set; }
}

/// <summary>Sells products for money. A purchase is reported again at every start until the game has confirmed it.</summary>
public interface IStore
{
    /// <summary>The name by which the payment server knows this store.</summary>
    string PaymentSystem { get; }

    /// <param name="listener">Receives all events from now on, on the main thread.</param>
    /// <param name="products">What the game sells.</param>
    /// <param name="accountId">Identifies the player without naming them.</param>
    void Initialize(IStoreListener listener, IReadOnlyList<ProductDefinition> products, string accountId);
    void InitiatePurchase(StoreProduct product, string customPayload);
    void ConfirmPendingPurchase(StoreProduct product);
}

public interface IStoreListener
{
    void OnInitialized(IEnumerable<StoreProduct> products);
    void OnInitializeFailed(string reason);
    void ProcessPurchase(StoreProduct product);
    void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason);
}

/// <summary>A store for trying out the shop: it has every product and charges nothing.</summary>
public sealed class TestStore : IStore
{
    const string TestCurrency = "XTS";

    IStoreListener _listener = null!;

    public string PaymentSystem => "GP";

    public void Initialize(IStoreListener listener, IReadOnlyList<ProductDefinition> products, string accountId)
    {
        _listener = listener;
        listener.OnInitialized(
            products.Select(static product => new StoreProduct(product, "store.test_price".Translate(), 0, TestCurrency)));
    }

    public void InitiatePurchase(StoreProduct product, string customPayload)
    {
        product.Receipt = product.TransactionId = Guid.NewGuid().ToString();
        _listener.ProcessPurchase(product);
    }

    public void ConfirmPendingPurchase(StoreProduct product) => product.Receipt = null;
}
