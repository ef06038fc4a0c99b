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

    /// <summary>Converts the reason of a failure, which has the same name as its result code.</summary>
    public static PaymentResult FromKestraPurchaseFailureReason(string productId, PurchaseFailureReason reason) =>
        new(productId, Enum.IsDefined(reason) ? Enum.Parse<ResultCode>(reason.ToString()) : ResultCode.Unknown);

    public override string ToString() => $"PaymentsResult ProductId={ProductId}, Code={Code}, Error={Error}";
}

/// <param name="ConsumablesApiUrl">The address to which orders are sent.</param>
/// <param name="HttpHeaders">The headers of the requests, read at each of them.</param>
/// <param name="Products">What the game sells.</param>
/// <param name="PaymentStateCallback">Receives every step of a purchase as JSON.</param>
public sealed record PaymentsConfiguration(
    string PlayerId, string ConsumablesApiUrl, IReadOnlyDictionary<string, string> HttpHeaders, IReadOnlyList<ProductDefinition> Products,
    Action<string>? PaymentStateCallback = null)
{
    public static readonly TimeSpan DefaultRequestTimeout = TimeSpan.FromSeconds(10);
}
