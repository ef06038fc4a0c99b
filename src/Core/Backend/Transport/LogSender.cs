using System.Collections.Concurrent;

namespace Hollowmere.Backend;

/// <summary>Sends log records in batches, on another thread. The records of a failed request are lost: logging is best effort.</summary>
public sealed class LogSender(string? url) : IDisposable
{
    public const int MaxLogsToSendInOneRequest = 100;

    readonly ConcurrentQueue<object> _queue = new();
    readonly HttpClientSendBehaviour _sendBehaviour = new() { RequestGzipCompression = true };
    string? _url = url;
    bool _disposed;
    bool _sending;

    public void SetUrl(string url) => _url = url;

    /// <summary>Callable from every thread.</summary>
    public void Send(object? record)
    {
        if (record is not null && !_disposed) _queue.Enqueue(record);
    }

    public void Update()
    {
        if (!_disposed && !_sending && !string.IsNullOrEmpty(_url)) SendMultiple(ignoreLimit: false);
    }

    public void SendMultiple(bool ignoreLimit)
    {
        if (_queue.IsEmpty) return;
        var records = new List<object>();
        while ((ignoreLimit || records.Count < MaxLogsToSendInOneRequest) && _queue.TryDequeue(out object? record)) records.Add(record);
        Post(records, _url ?? "").Forget();
    }

    public void Dispose()
    {
        SendMultiple(ignoreLimit: true);
        _disposed = true;
    }

    async Task Post(List<object> records, string url)
    {
        _sending = true;
        try
        {
            // On another thread, because building the body takes long, too.
            var result = await Task.Run(() => _sendBehaviour.SendAsync(RequestData.Post(url, records), default));
            if (!result.Success && result.StatusCode != RequestResult.TimedOut)
                Report($"Send to {url} failed! statusCode={result.StatusCode} error={result.Error}");
        }
        catch (Exception error)
        {
            Report($"Send to {url} failed! exception={error}");
        }
        _sending = false;
    }

    /// <summary>Writes to the local log only: each failure to send a record would otherwise create another record to send.</summary>
    static void Report(string problem) => BackendFacade.Logger.Write(LogType.Log, $"nolog {problem}");
}
