/*
 * Serves HTTP over a bare loopback socket, so that a test decides what bytes a client gets. The
 * constructor starts the listener and a loop on the thread pool; each accepted connection is
 * secured if there is a certificate, parsed into one TestRequest, answered and closed. A request
 * for /endpoints is answered from the server's own tables and not recorded, while others enter
 * Requests before the test's delegate gets them. The delegate answers through the request's
 * methods, from a proper Ok to a body cut short, a web socket or silence.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Hollowmere.CoreTests.Backend;

/// <summary>A minimal server that can answer as badly as a test wants, since the test is given the bare connection.</summary>
sealed class TestServer : IDisposable
{
    /// <summary>The server's time when a client connects.</summary>
    public static readonly DateTime Start = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Port 0 lets the system choose a free port, so that servers of several tests can exist side
    /// by side.
    /// </summary>
    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly Func<TestRequest, Task> _answer;
    readonly X509Certificate2? _certificate;

    public TestServer(Func<TestRequest, Task> answer, X509Certificate2? certificate = null)
    {
        (_answer, _certificate) = (answer, certificate);
        // Must come before the first use of Url, since the listener knows its real port only once
        // it has started.
        _listener.Start();
        HttpHandlers.SetLaunchKey(new(Url), "test");                     // the port may be blocked since another test ended its server
        // The value of each public static field serves both as the endpoint's name and as its path
        // below Url, so the fields must be strings.
        foreach (var name in typeof(OrvelEndpoints).GetFields()) Endpoints.Add((string)name.GetValue(null)!, Url + name.GetValue(null));
        Task.Run(Listen);                                                // on another thread than the game that sends the requests
    }

    /// <summary>The addresses that a client gets when it connects. Every endpoint has one of its own here.</summary>
    public Dictionary<string, string> Endpoints { get; } = [];

    public List<List<string>> InitialDataUrls { get; } = [];

    /// <summary>The requests so far, in the order of their arrival.</summary>
    public ConcurrentQueue<TestRequest> Requests { get; } = [];

    public string Url => $"{(_certificate is null ? "http" : "https")}://127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}/";

    public void Dispose() => _listener.Dispose();

    /// <summary>
    /// The loop has no exit of its own: disposing the listener makes the pending accept throw.
    /// Serve is not awaited, so that a held connection does not keep the next client waiting.
    /// </summary>
    async Task Listen()
    {
        while (true) _ = Serve(await _listener.AcceptTcpClientAsync());
    }

    /// <summary>
    /// The connection closes when the answer's task ends, so a delegate that opens a web socket
    /// must not return before it is done with it.
    /// </summary>
    async Task Serve(TcpClient client)
    {
        using (client)
        {
            Stream connection = client.GetStream();
            if (_certificate is not null)
            {
                var secured = new SslStream(connection);
                await secured.AuthenticateAsServerAsync(_certificate);
                connection = secured;
            }
            var request = await TestRequest.Read(connection);
            if (request.Path == "/endpoints")
            {
                await request.Ok(ListOfEndpoints());
                return;
            }
            // Queued before the answer, so that a client that has its answer implies a recorded
            // request.
            Requests.Enqueue(request);
            await _answer(request);
        }
    }

    /// <summary>
    /// Built anew for each request, so a test may still change Endpoints or InitialDataUrls until
    /// the client connects.
    /// </summary>
    EndpointsResponseData ListOfEndpoints() => new()
    {
        Success = true,
        Time = TestServer.Start,
        Data = new()
        {
            Endpoints = [.. Endpoints.Select(endpoint => new EndpointData { Name = endpoint.Key, Url = endpoint.Value })],
            InitialDataUrls = InitialDataUrls,
        },
    };
}

sealed class TestRequest(Stream connection, string method, string path, Dictionary<string, string> headers, byte[] body)
{
    public Stream Connection => connection;
    public string Path => path;
    public IReadOnlyDictionary<string, string> Headers => headers;
    public byte[] Body => body;
    public string Text => Encoding.UTF8.GetString(body);

    /// <summary>The first message that arrived on an open connection.</summary>
    public string? Heard { get; set; }

    public T Read<T>() => JsonConvert.DeserializeObject<T>(Text, BackendFacade.JsonSerializerSettings)!;

    /// <summary>
    /// Reads exactly one request and nothing beyond it. "POST /login HTTP/1.1" splits into the
    /// method, the path and an unused version; a query stays part of the path.
    /// </summary>
    public static async Task<TestRequest> Read(Stream connection)
    {
        string[] first = (await ReadLine(connection)).Split(' ');
        // Header names ignore case, as HTTP demands. Each line is cut at its first colon and one
        // space after it is skipped, so "Host: a:80" gives "a:80"; a repeated header keeps its
        // last value.
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        while (await ReadLine(connection) is { Length: > 0 } line) headers[line[..line.IndexOf(':')]] = line[(line.IndexOf(':') + 2)..];
        // Without a Content-Length the body is empty and the next read returns at once.
        byte[] body = new byte[int.Parse(headers.GetValueOrDefault("Content-Length", "0"))];
        await connection.ReadExactlyAsync(body);
        return new(connection, first[0], first[1], headers, body);
    }

    public Task Ok(object answer) => Send(JsonConvert.SerializeObject(answer, BackendFacade.JsonSerializerSettings));

    public Task Send(string body, string status = "200 OK") => Send(Encoding.UTF8.GetBytes(body), status);

    /// <param name="missing">How many bytes are announced but never sent.</param>
    public async Task Send(byte[] body, string status = "200 OK", int missing = 0)
    {
        // With 10 bytes and missing = 5 the header announces 15, so the client sees the connection
        // close in the middle of the body. "Connection: close" is true of every answer, since
        // Serve reads one request per connection.
        await connection.WriteAsync(
            Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {body.Length + missing}\r\nConnection: close\r\n\r\n"));
        await connection.WriteAsync(body);
    }

    /// <summary>Turns the connection into a web socket.</summary>
    public async Task<WebSocket> Open()
    {
        // The web socket handshake: the client's key and the protocol's fixed identifier are
        // hashed with SHA-1 and sent back in Base64. A client refuses the connection if this value
        // differs.
        string proof = headers["Sec-WebSocket-Key"] + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
        string accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(proof)));
        await connection.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {accept}\r\n\r\n"));
        return WebSocket.CreateFromStream(connection, new WebSocketCreationOptions { IsServer = true });
    }

    /// <summary>Forwards the request to another server and returns its answer.</summary>
    public async Task<byte[]> Ask(Uri other)
    {
        using var client = new TcpClient();
        await client.ConnectAsync(other.Host, other.Port);
        var asked = client.GetStream();
        string lines = string.Concat(headers.Select(header => $"{header.Key}: {header.Value}\r\n"));
        // The other server is asked to close, because the copy below ends only with the stream.
        // The result holds the status line and headers too, so it belongs on Connection as it is
        // and not into Send, which would add a second head.
        await asked.WriteAsync(Encoding.ASCII.GetBytes($"{method} {path} HTTP/1.1\r\n{lines}Connection: close\r\n\r\n"));
        await asked.WriteAsync(body);
        var answer = new MemoryStream();
        await asked.CopyToAsync(answer);
        return answer.ToArray();
    }

    /// <summary>Sends nothing until the other side closes the connection.</summary>
    public async Task Hold()
    {
        // An orderly close ends the copy and a broken connection throws; both count as the end.
        try
        {
            await connection.CopyToAsync(Stream.Null);
        }
        catch (IOException) { }
    }

    /// <summary>
    /// Reads byte by byte, since a buffer could swallow the start of the body. An empty line and
    /// the end of the stream both return "", which ends the headers.
    /// </summary>
    static async Task<string> ReadLine(Stream connection)
    {
        var line = new StringBuilder();
        byte[] next = new byte[1];
        while (await connection.ReadAsync(next) == 1 && next[0] != '\n')
            if (next[0] != '\r') line.Append((char)next[0]);
        return line.ToString();
    }
}
