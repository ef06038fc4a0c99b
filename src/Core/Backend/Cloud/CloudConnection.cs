using System.Net.WebSockets;
using System.Text;

namespace Hollowmere.Backend;

/// <summary>
/// The web socket through which the database reports changes to listeners. It connects with the first listener, on the game's thread, and
/// reconnects when it breaks. No change is lost, since each message contains the full current state.
/// </summary>
sealed class CloudConnection(BackendFacade backend) : IDisposable
{
    static readonly TimeSpan ReconnectDelay = TimeSpan.FromSeconds(2);

    readonly HttpMessageInvoker _policy = new(HttpHandlers.Create());
    readonly IJsonParser _parser = new JsonParserPolymorph(BackendFacade.JsonSerializerSettings);
    readonly Dictionary<int, (CloudListenRequest Request, Action<List<CloudDocumentData>?> Callback)> _listeners = [];
    readonly CancellationTokenSource _end = new();
    readonly SemaphoreSlim _sending = new(1);
    ClientWebSocket? _socket;
    int _lastId;
    bool _running;

    public CloudListener Listen(CloudListenRequest request, Action<List<CloudDocumentData>?> callback)
    {
        request.Id = ++_lastId;
        _listeners.Add(request.Id, (request, callback));
        if (_running) Send(request).Forget();
        else Run().Forget();
        return new(() => Stop(request.Id));
    }

    public void Dispose()
    {
        _listeners.Clear();
        _end.Cancel();
        _socket?.Dispose();
        _policy.Dispose();
    }

    void Stop(int id)
    {
        if (_listeners.Remove(id)) Send(new() { Id = id }).Forget();
    }

    async Task Run()
    {
        _running = true;
        while (!_end.IsCancellationRequested)
        {
            try
            {
                await Connect();
                while (await Receive() is { } message) Hear(_parser.DeserializeObject<CloudListenAnswer>(message));
            }
            catch (Exception error)
            {
                if (_end.IsCancellationRequested) break;
                Log.Debug($"Connection to the cloud database lost: {error.Message}", OrvelFirebase.LogTag);
            }
            _socket?.Dispose();
            _socket = null;
            await Task.Delay(ReconnectDelay, backend.Configuration.Timers, _end.Token)
                .ContinueWith(static _ => { }, TaskScheduler.Default);
        }
        _socket?.Dispose();
        _socket = null;
    }

    async Task Connect()
    {
        var socket = _socket = new ClientWebSocket();
        foreach (var (name, value) in backend.CommonHeaders) socket.Options.SetRequestHeader(name, value);
        var address = new UriBuilder(CloudDatabase.Address(backend, "listen"));
        address.Scheme = address.Scheme == Uri.UriSchemeHttps ? Uri.UriSchemeWss : Uri.UriSchemeWs;
        // On another thread, because the first call takes several frames.
        await Task.Run(() => socket.ConnectAsync(address.Uri, _policy, _end.Token));
        foreach (var (request, _) in _listeners.Values.ToArray()) await Send(request);
    }

    async Task Send(CloudListenRequest request)
    {
        if (_socket is not { State: WebSocketState.Open } socket) return;
        byte[] text = Encoding.UTF8.GetBytes(_parser.SerializeObject(request));
        await _sending.WaitAsync();
        try
        {
            await socket.SendAsync(text, WebSocketMessageType.Text, endOfMessage: true, _end.Token);
        }
        catch (Exception problem) when (problem is WebSocketException or InvalidOperationException or OperationCanceledException)
        {
            // The connection has broken, or reports Open a moment too early. Nothing is lost: Connect sends all requests again.
        }
        finally
        {
            _sending.Release();
        }
    }

    async Task<string?> Receive()
    {
        var message = new MemoryStream();
        byte[] piece = new byte[16 * 1024];
        while (true)
        {
            var received = await _socket!.ReceiveAsync(piece, _end.Token);
            if (received.MessageType == WebSocketMessageType.Close) return null;
            message.Write(piece, 0, received.Count);
            if (received.EndOfMessage) return Encoding.UTF8.GetString(message.GetBuffer(), 0, (int)message.Length);
        }
    }

    void Hear(CloudListenAnswer? answer)
    {
        if (answer is null || !_listeners.TryGetValue(answer.Id, out var listener)) return;
        try
        {
            listener.Callback(answer.Documents);
        }
        catch (Exception error)
        {
            // An exception of one listener must not end the connection for the others.
            BackendFacade.Logger.Write(error, OrvelFirebase.LogTag);
        }
    }
}

/// <summary>A subscription to a document or a query, active until <see cref="Stop"/> is called.</summary>
public sealed class CloudListener(Action stop)
{
    public void Stop() => stop();
}
