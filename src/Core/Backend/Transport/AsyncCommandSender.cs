namespace Hollowmere.Backend;

/// <summary>Posts each command in a request of its own, without waiting for the earlier ones.</summary>
public sealed class AsyncCommandSender(
    string? endpointUrl, BackendTime backendTime, ResponseDataHandler responseDataHandler, IRequestSender requestSender) : IDisposable
{
    /// <summary>Enough for a server that crashed: it has been restarted before the last retry.</summary>
    const int RetryCount = 3;

    readonly Queue<CommandData> _queue = [];
    string? _endpointUrl = endpointUrl;

    public void Send(CommandData command)
    {
        command.Time = backendTime.GetWholeSecond();
        _queue.Enqueue(command);
    }

    public void Update()
    {
        while (_endpointUrl is { } url && _queue.TryDequeue(out var command)) Post(url, command).Forget();
    }

    public void Dispose()
    {
        _queue.Clear();
        _endpointUrl = null;
    }

    async Task Post(string url, CommandData command) => responseDataHandler.HandleResponseData(
        await requestSender.SendDataAsync<CommandResponseData>(url, command, RetryCount, command.IncludeDebugData));
}
