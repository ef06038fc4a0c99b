namespace Corvane.Common.Payments;

public enum PaymentState { Started, Confirmed }

public sealed record PaymentResult(string ProductId, PaymentResult.ResultCode Code, string Error = "")
{
    public enum ResultCode
    {
        PaymentSucceeded = 0, CreationFailed = 1, UserCancelled = 3, PurchasingUnavailable = 4, ExistingPurchasePending = 5,
        ProductUnavailable = 6, SignatureInvalid = 7, PaymentDeclined = 8, DuplicateTransaction = 9, Unknown = 10,
    }

    public bool IsSuccess => Code == ResultCode.PaymentSucceeded;
    public bool IsCanceled => Code == ResultCode.UserCancelled;
    public bool IsError => !IsSuccess && !IsCanceled;

    /// <summary>Reasons and codes have the same names.</summary>
    public static PaymentResult FromKestraPurchaseFailureReason(string productId, PurchaseFailureReason reason) =>
        new(productId, Enum.IsDefined(reason) ? Enum.Parse<ResultCode>(reason.ToString()) : ResultCode.Unknown);

    public override string ToString() => $"PaymentsResult ProductId={ProductId}, Code={Code}, Error={Error}";
}

/// <param name="PlayerId">Who pays.</param>
/// <param name="ConsumablesApiUrl">Where an order is announced.</param>
/// <param name="HttpHeaders">Read at every request.</param>
/// <param name="Products">What the game sells.</param>
/// <param name="PaymentStateCallback">Hears every step of a purchase, as JSON.</param>
public sealed record PaymentsConfiguration(
    string PlayerId, string ConsumablesApiUrl, IReadOnlyDictionary<string, string> HttpHeaders, IReadOnlyList<ProductDefinition> Products,
    Action<string>? PaymentStateCallback = null)
{
    public static readonly TimeSpan DefaultRequestTimeout = TimeSpan.FromSeconds(10);
}
