using Newtonsoft.Json;

namespace Corvane.Common.Payments;

/// <summary>
/// Reports every step of a purchase. It remembers the last order, so that a store's answer after a restart still names it.
/// </summary>
sealed class PaymentStateTracker
{
    const string UnfinishedPaymentKey = "UnfinishedPayment";

    readonly Dictionary<string, PaymentInfo> _payments = [];
    readonly Action<string>? _stateCallback;

    public PaymentStateTracker(Action<string>? stateCallback)
    {
        _stateCallback = stateCallback;
        if (Preferences.Get(UnfinishedPaymentKey) is { Length: > 0 } stored) LoadUnfinishedPayment(stored);
    }

    public void Started(StoreProduct product, string orderId, string productReferenceId) => SendEvent(
        Of(product) with { ReferenceId = productReferenceId, OrderId = orderId, StoreSpecificId = product.Definition.StoreSpecificId },
        "started");

    public void Created(StoreProduct product)
    {
        var info = Of(product);
        SendEvent(info, "created");
        Preferences.Set(UnfinishedPaymentKey, JsonConvert.SerializeObject(new { info.ProductId, info.ReferenceId, info.OrderId }));
    }

    public void CreationFailed(StoreProduct product, string error) => SendLast(Of(product) with { Error = error }, "creation_failed");

    public void Processed(StoreProduct product)
    {
        Preferences.Delete(UnfinishedPaymentKey);
        SendEvent(Of(product) with { Receipt = product.Receipt, TransactionId = product.TransactionId }, "processed");
    }

    public void ProcessFailed(StoreProduct product, PurchaseFailureReason reason)
    {
        Preferences.Delete(UnfinishedPaymentKey);
        SendLast(
            Of(product) with { PaymentResult = reason.ToString() },
            reason == PurchaseFailureReason.UserCancelled ? "user_cancelled" : "process_failed");
    }

    public void Confirmed(StoreProduct product) => SendLast(Of(product), "confirmed");

    PaymentInfo Of(StoreProduct product) => _payments.GetValueOrDefault(product.Id) ?? new(product.Id);

    /// <summary>The receipt proves a payment, so it stays out of the log.</summary>
    void SendEvent(PaymentInfo info, string state)
    {
        string now = Clock.Utc.ToLocalTime().ToString(QorinDwhEventTracking.DateFormatString, CultureInfo.InvariantCulture);
        _payments[info.ProductId] = info = info with { State = state, ClientTimestamp = now };
        Log.Debug($"paymentInfo={JsonConvert.SerializeObject(info with { Receipt = null })}");
        _stateCallback?.Invoke(JsonConvert.SerializeObject(info));
    }

    void SendLast(PaymentInfo info, string state)
    {
        SendEvent(info, state);
        _payments.Remove(info.ProductId);
    }

    void LoadUnfinishedPayment(string stored)
    {
        try
        {
            var info = JsonConvert.DeserializeObject<PaymentInfo>(stored);
            _payments[info?.ProductId ?? throw new JsonException()] = info;
        }
        catch (JsonException)
        {
            Log.Warning("Malformed data stored in UnfinishedPayment!");
        }
    }

    sealed record PaymentInfo(
        string ProductId, string? ReferenceId = null, string? OrderId = null, string? State = null, string? ClientTimestamp = null,
        string? PaymentResult = null, string? Error = null, string? TransactionId = null, string? StoreSpecificId = null,
        string? Receipt = null);
}
