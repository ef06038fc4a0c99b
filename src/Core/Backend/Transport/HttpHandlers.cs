using System.Collections.Concurrent;
using System.Net;

namespace Hollowmere.Backend;

/// <summary>Makes the handler under every request of the game, so that all follow one policy.</summary>
public static class HttpHandlers
{
    public const string LaunchKeyHeader = "X-Launch-Key";

    /// <summary>By the port of each local server: proves to it that this program started it. Never leaves the machine.</summary>
    static readonly ConcurrentDictionary<int, string> LaunchKeys = new();

    static readonly ConcurrentDictionary<int, int> Moved = [];

    public static void SetLaunchKey(Uri server, string key)
    {
        LaunchKeys[server.Port] = key;
        Moved.TryRemove(server.Port, out _);                             // that was another one, long ago
    }

    /// <summary>The server at this port has ended: from now on another program may listen there, which must hear neither the key nor the session.</summary>
    public static void Close(int port) => LaunchKeys[port] = "";

    /// <summary>The local server came back at another port, for somebody has taken its own. All addresses that it gave out go there now.</summary>
    public static void Move(int from, int to)
    {
        foreach (var (known, at) in Moved)
            if (at == from) Moved[known] = to;
        Moved[from] = to;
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
            if (request.RequestUri is { IsLoopback: true } address)
            {
                int port = Moved.GetValueOrDefault(address.Port, address.Port);
                if (LaunchKeys.TryGetValue(port, out string? key))
                {
                    if (key == "") throw new HttpRequestException("The game server has ended.");
                    request.Headers.TryAddWithoutValidation(LaunchKeyHeader, key);
                }
                if (port != address.Port) request.RequestUri = new UriBuilder(address) { Port = port }.Uri;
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
