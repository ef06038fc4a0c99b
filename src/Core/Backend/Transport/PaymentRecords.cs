namespace Hollowmere.Backend;

/// <summary>Announces an order to the payment server before the store is asked.</summary>
public sealed class CreateMessage
{
    [JsonProperty("message_type")] public string MessageType { get; set; } = "create";
    [JsonProperty("payment_system")] public string? PaymentSystem { get; set; }
    [JsonProperty("player_id")] public string? PlayerId { get; set; }
    [JsonProperty("order_id")] public string? OrderId { get; set; }
    [JsonProperty("reference_id")] public string? ReferenceId { get; set; }
    [JsonProperty("store_id")] public string? StoreId { get; set; }

    /// <summary>In Base64.</summary>
    [JsonProperty("receipt")] public string? Receipt { get; set; }
    [JsonProperty("amount")] public string? Amount { get; set; }
    [JsonProperty("currency")] public string? Currency { get; set; }
}

public sealed record PaymentsServerResponse(
    [property: JsonProperty("status")] bool Status, [property: JsonProperty("error")] PaymentsResponseError? Error = null);

public sealed record PaymentsResponseError([property: JsonProperty("message")] string Message, [property: JsonProperty("code")] int Code);
