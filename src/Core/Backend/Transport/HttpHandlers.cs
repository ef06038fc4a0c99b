using System.Collections.Concurrent;
using System.Net;

namespace Hollowmere.Backend;

/// <summary>Makes the handler under every request of the game, so that all follow one policy.</summary>
public static class HttpHandlers
{
    public const string LaunchKeyHeader = "X-Launch-Key";

    /// <summary>Proves to the local server that this program started it. Never leaves the machine.</summary>
    public static string? LaunchKey { get; set; }

    static readonly ConcurrentDictionary<int, int> Moved = [];

    /// <summary>The local server came back at another port, for somebody has taken its own. All addresses that it gave out go there now.</summary>
    public static void Move(int from, int to)
    {
        foreach (var (known, at) in Moved)
            if (at == from) Moved[known] = to;
        Moved[from] = to;
        Moved.TryRemove(to, out _);
    }

    public static HttpMessageHandler Create() => new LaunchKeyHandler(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.GZip | DecompressionMethods.Deflate,
        Proxy = new OutsideProxy(HttpClient.DefaultProxy),
        SslOptions = { RemoteCertificateValidationCallback = CertificatePolicy.RemoteCertificateValidationCallback },
    });

    sealed class LaunchKeyHandler(HttpMessageHandler inner) : DelegatingHandler(inner)
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (LaunchKey is { } key && request.RequestUri is { IsLoopback: true } address)
            {
                request.Headers.TryAddWithoutValidation(LaunchKeyHeader, key);
                if (Moved.TryGetValue(address.Port, out int port)) request.RequestUri = new UriBuilder(address) { Port = port }.Uri;
            }
            return base.SendAsync(request, cancellationToken);
        }
    }

    /// <summary>The system's proxy cannot reach this machine's own server.</summary>
    sealed class OutsideProxy(IWebProxy system) : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => system.Credentials;
            set => system.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => system.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || system.IsBypassed(host);
    }
}
