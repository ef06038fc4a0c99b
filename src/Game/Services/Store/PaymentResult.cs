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
