using System.Threading.Channels;

namespace Hollowmere.Server;

/// <summary>
/// The documents and queries that a running game follows. The game gets the current state of each at once, and again whenever it changes.
/// </summary>
sealed class CloudLine(CloudAccess access)
{
    const int MostListeners = 200;

    readonly Dictionary<int, (CloudListenRequest Request, string? Told)> _listeners = [];
    readonly Channel<string> _news = Channel.CreateUnbounded<string>(new() { SingleReader = true });

    public string StorageId => access.StorageId;

    /// <summary>The only member that other threads than the model thread use.</summary>
    public ChannelReader<string> News => _news.Reader;

    public void Follow(CloudListenRequest request)
    {
        _listeners.Remove(request.Id);
        if (PathOf(request) is not null && _listeners.Count < MostListeners) Tell(request, told: null);
    }

    public void Tell(HashSet<string> touched)
    {
        foreach (var (request, told) in _listeners.Values.Where(listener => touched.Contains(PathOf(listener.Request)!)).ToList())
            Tell(request, told);
    }

    /// <summary>Sends the state if it has changed. Access is checked each time: the player may have left the guild.</summary>
    void Tell(CloudListenRequest request, string? told)
    {
        var documents = request.Query is { } query ? access.Read(query) : access.Read(request.Document) is { } one ? [one] : null;
        if (documents is null)
        {
            _listeners.Remove(request.Id);
            return;
        }
        string state = WireJson.Write(new CloudListenAnswer { Id = request.Id, Documents = documents });
        _listeners[request.Id] = (request, state);
        if (state != told) _news.Writer.TryWrite(state);
    }

    static string? PathOf(CloudListenRequest request) => request.Query is { } query ? query.Path : request.Document;
}
