using System.Collections.Concurrent;
using System.Net;

namespace Hollowmere.Backend;

/// <summary>Creates the handler that all HTTP requests of the game use, so that all follow the same policy.</summary>
public static class HttpHandlers
{
    public const string LaunchKeyHeader = "X-Launch-Key";

    /// <summary>
    /// The key that proves to a local server that this program has started it, by the server's port. It is never sent to another machine.
    /// </summary>
    static readonly ConcurrentDictionary<int, string> LaunchKeys = new();

    static readonly ConcurrentDictionary<int, int> RedirectedPorts = [];

    /// <summary>The ports of local servers that are being restarted.</summary>
    static readonly ConcurrentDictionary<int, bool> RestartingPorts = [];

    static readonly TimeSpan RestartCheckInterval = TimeSpan.FromMilliseconds(50);

    public static void SetLaunchKey(Uri server, string key)
    {
        LaunchKeys[server.Port] = key;
        RedirectedPorts.TryRemove(server.Port, out _);                   // removes the redirection of an earlier server at this port
        RestartingPorts.TryRemove(server.Port, out _);
    }

    /// <summary>
    /// Blocks the port of a server that has ended: another program may listen there from now on, which must get neither
    /// the key nor the session's tokens.
    /// </summary>
    /// <param name="isRestarting">Whether the server will be back, here or at a port that <see cref="Move"/> names.</param>
    public static void Close(int port, bool isRestarting)
    {
        LaunchKeys[port] = "";
        if (isRestarting) RestartingPorts[port] = true;
        else RestartingPorts.TryRemove(port, out _);
    }

    /// <summary>
    /// Waits while the local server that a request is for is being restarted. On a busy machine, that may take longer than the game repeats
    /// a failed request.
    /// </summary>
    public static async Task AwaitRestart(Uri? url, CancellationToken token)
    {
        while (url is { IsAbsoluteUri: true, IsLoopback: true } && RestartingPorts.ContainsKey(CurrentPort(url)))
            await Task.Delay(RestartCheckInterval, token).ConfigureAwait(false);
    }

    /// <summary>
    /// Redirects all requests for the old port to the new one. The local server uses another port after its restart if its own was taken,
    /// but the URLs that it has sent still contain the old one.
    /// </summary>
    public static void Move(int from, int to)
    {
        foreach (var (known, at) in RedirectedPorts)
            if (at == from) RedirectedPorts[known] = to;
        RedirectedPorts[from] = to;
        RestartingPorts.TryRemove(from, out _);
    }

    public static HttpMessageHandler Create() => new LaunchKeyHandler(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.GZip | DecompressionMethods.Deflate,
        Proxy = new LocalBypassProxy(HttpClient.DefaultProxy),
        SslOptions = { RemoteCertificateValidationCallback = CertificatePolicy.RemoteCertificateValidationCallback },
    });

    static int CurrentPort(Uri address) => RedirectedPorts.GetValueOrDefault(address.Port, address.Port);

    sealed class LaunchKeyHandler(HttpMessageHandler inner) : DelegatingHandler(inner)
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (request.RequestUri is { IsLoopback: true } address)
            {
                int port = CurrentPort(address);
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

    /// <summary>The system's proxy, bypassed for this machine's own server, which it cannot reach.</summary>
    sealed class LocalBypassProxy(IWebProxy system) : IWebProxy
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
