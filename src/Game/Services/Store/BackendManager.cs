using System.Security.Cryptography;
using System.Text;

namespace Corvane.Common.Payments;

/// <summary>Whether the payment server has accepted an order, and if not, why.</summary>
readonly record struct ServerResponse(bool Success, string Error);

/// <summary>Announces orders to the payment server. A failed request is not repeated: the player has to try again.</summary>
sealed class BackendManager
{
    readonly PaymentsConfiguration _configuration;
    readonly SimpleJsonHttpClient _simpleJsonHttpClient = new();

    public BackendManager(PaymentsConfiguration configuration)
    {
        _configuration = configuration;
        _simpleJsonHttpClient.SetHeaders(configuration.HttpHeaders);
        _simpleJsonHttpClient.SetTimeout(PaymentsConfiguration.DefaultRequestTimeout);
    }

    public async Task<ServerResponse> CreatePaymentAsync(string orderId, string referenceId, StoreProduct product)
    {
        var response = await _simpleJsonHttpClient.Post<PaymentsServerResponse>(
            _configuration.ConsumablesApiUrl, GenerateMessage(orderId, referenceId, product));
        return !response.Success ? new(false, response.Data)
            : response.Result is { Status: true } ? new(true, "")
            : new(false, $"{response.Result?.Error?.Message} ({response.Result?.Error?.Code})");
    }

    CreateMessage GenerateMessage(string orderId, string referenceId, StoreProduct product) => new()
    {
        PaymentSystem = _configuration.PaymentSystem,
        PlayerId = _configuration.PlayerId,
        OrderId = orderId,
        ReferenceId = referenceId,
        StoreId = product.Definition.StoreSpecificId,
        Receipt = HashUtils.ToBase64(product.Receipt ?? ""),
        Amount = product.Price.ToString("0.00", CultureInfo.InvariantCulture),
        Currency = product.CurrencyCode,
    };
}

static class HashUtils
{
    public static byte[] GetHash(string input) => SHA256.HashData(Encoding.UTF8.GetBytes(input));
    public static string HashString(string input) => Convert.ToHexStringLower(GetHash(input));
    public static string ToBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
}
