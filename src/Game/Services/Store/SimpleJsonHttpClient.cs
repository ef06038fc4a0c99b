using System.Text;
using Newtonsoft.Json;

namespace Corvane.Common.Payments;

/// <summary>The answer to a request.</summary>
/// <param name="success">Whether the server has answered as expected.</param>
/// <param name="data">The body of the answer; after a failure its reason.</param>
public class RequestResponse(bool success, string data)
{
    public bool Success { get; protected set; } = success;
    public string Data { get; protected set; } = data;
}

/// <summary>An answer whose body is JSON. If it can't be read, the request counts as failed.</summary>
public sealed class RequestResponse<T> : RequestResponse
{
    public RequestResponse(bool success, string data) : base(success, data)
    {
        if (!success) return;
        try
        {
            Result = JsonConvert.DeserializeObject<T>(data);
        }
        catch (JsonException problem)
        {
            (Success, Data) = (false, problem.Message);
        }
    }

    public T? Result { get; }
}

/// <summary>Posts JSON. It doesn't throw: a request that fails gives an answer without success.</summary>
public sealed class SimpleJsonHttpClient
{
    IReadOnlyDictionary<string, string> _headers = new Dictionary<string, string>();
    TimeSpan _defaultTimeout = TimeSpan.FromSeconds(10);

    /// <summary>Sets the headers of all requests. The dictionary is read at each of them.</summary>
    public void SetHeaders(IReadOnlyDictionary<string, string> headers) => _headers = headers;
    public void SetTimeout(int seconds) => _defaultTimeout = TimeSpan.FromSeconds(seconds);

    public async Task<RequestResponse<T>> Post<T>(string url, object data)
    {
        try
        {
            using var client = new HttpClient(HttpHandlers.Create()) { Timeout = _defaultTimeout };
            foreach (var (name, value) in _headers) client.DefaultRequestHeaders.Add(name, value);
            using var content = new StringContent(JsonConvert.SerializeObject(data), Encoding.UTF8, "application/json");
            using var response = await client.PostAsync(url, content);
            return new(true, await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync());
        }
        catch (Exception problem) when (problem is HttpRequestException or TaskCanceledException or InvalidOperationException)
        {
            return new(false, problem.Message);
        }
    }
}
