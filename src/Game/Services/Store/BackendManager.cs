using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Corvane.Common.Payments;

/// <summary>Announces orders to the payment server. A failed request is not repeated: the player has to try again.</summary>
sealed class BackendManager(PaymentsConfiguration configuration, string paymentSystem)
{
    /// <summary>Announces an order. Returns the reason why the server has not accepted it; null if it has.</summary>
    public async Task<string?> CreatePaymentAsync(string orderId, string referenceId, StoreProduct product)
    {
        try
        {
            var response = await Post<PaymentsServerResponse>(GenerateMessage(orderId, referenceId, product));
            return response is { Status: true } ? null : $"{response?.Error?.Message} ({response?.Error?.Code})";
        }
        catch (Exception problem)
            when (problem is HttpRequestException or TaskCanceledException or JsonException or InvalidOperationException)
        {
            return problem.Message;
        }
    }

    CreateMessage GenerateMessage(string orderId, string referenceId, StoreProduct product) => new()
    {
        PaymentSystem = paymentSystem,
        PlayerId = configuration.PlayerId,
        OrderId = orderId,
        ReferenceId = referenceId,
        StoreId = product.Definition.StoreSpecificId,
        Receipt = HashUtils.ToBase64(product.Receipt ?? ""),
        Amount = product.Price.ToString("0.00", CultureInfo.InvariantCulture),
        Currency = product.CurrencyCode,
    };

    async Task<T?> Post<T>(object data)
    {
        using var client = new HttpClient(HttpHandlers.Create()) { Timeout = PaymentsConfiguration.DefaultRequestTimeout };
        foreach (var (name, value) in configuration.HttpHeaders) client.DefaultRequestHeaders.Add(name, value);
        using var content = new StringContent(JsonConvert.SerializeObject(data), Encoding.UTF8, "application/json");
        using var response = await client.PostAsync(configuration.ConsumablesApiUrl, content);
        return JsonConvert.DeserializeObject<T>(await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync());
    }
}

static class HashUtils
{
    public static string HashString(string input) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(input)));
    public static string ToBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
}
