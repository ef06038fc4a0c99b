using System.Collections.Concurrent;

namespace Hollowmere.Backend;

/// <summary>The headers of every request to the game server. Set on the main thread, read by requests on others.</summary>
public sealed class CommonRequestHeaders : IReadOnlyDictionary<string, string>
{
    readonly ConcurrentDictionary<string, string> _headers = new();

    public int Count => _headers.Count;
    public IEnumerable<string> Keys => _headers.Keys;
    public IEnumerable<string> Values => _headers.Values;
    public string this[string key] => _headers[key];

    /// <summary>Replaces an earlier value.</summary>
    public void Add(string name, string value) => _headers[name] = value;

    public bool ContainsKey(string key) => _headers.ContainsKey(key);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out string value) => _headers.TryGetValue(key, out value);

    public IEnumerator<KeyValuePair<string, string>> GetEnumerator() => _headers.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

public sealed class CommonHeadersHandler(CommonRequestHeaders headers) : DelegatingHandler
{
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        foreach (var (name, value) in headers) request.Headers.Add(name, value);
        return base.SendAsync(request, cancellationToken);
    }
}
