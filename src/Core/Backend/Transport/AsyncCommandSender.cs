namespace Hollowmere.Backend;

/// <summary>Posts commands alone and side by side.</summary>
public sealed class AsyncCommandSender(
    string? endpointUrl, BackendTime backendTime, ResponseDataHandler responseDataHandler, IRequestSender requestSender) : IDisposable
{
    /// <summary>A server that has died is back before the last of them.</summary>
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
