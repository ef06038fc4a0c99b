namespace Hollowmere.Backend;

/// <summary>A kind of request to the server that is not a command, such as a search.</summary>
public abstract class ServiceBase
{
    public abstract void Init(BackendFacade backend);
}

/// <summary>Sends one request at a time, once the player is logged in and as long as commands reach the server.</summary>
public abstract class ServiceBase<TRequestData, TResponseData> : ServiceBase where TResponseData : ResponseData, new()
{
    readonly Queue<QueueItem> _sendQueue = [];
    BackendFacade _backend = null!;
    string _baseUrl = "";
    bool _sendInProgress;

    protected string Endpoint { get; init; } = "";
    protected int RetryCount { get; init; }

    public override void Init(BackendFacade backend) => _backend = backend;

    public void Request(TRequestData item, Action<TResponseData>? onCompleted, Action? onFailed = null)
    {
        _sendQueue.Enqueue(new(item, onCompleted, onFailed));
        if (_backend.IsSessionInitialized()) _baseUrl = _backend.GetUrl(Endpoint);
        if (_baseUrl.Length > 0 && !_sendInProgress) Send().Forget();
    }

    protected abstract RequestData CreateRequestData(TRequestData item, string baseUrl);

    async Task Send()
    {
        _sendInProgress = true;
        try
        {
            while (_backend.IsCommandSenderActive && _sendQueue.TryDequeue(out var item)) await Send(item);
        }
        finally
        {
            _sendInProgress = false;
        }
    }

    async Task Send(QueueItem item)
    {
        Log.Debug($"Sending request: {item}", GetType().Name);
        var response = await _backend.RequestSender.SendAsync<TResponseData>(CreateRequestData(item.Data, _baseUrl), RetryCount);
        if (response.Success)
        {
            item.OnCompleted?.Invoke(response);
            return;
        }
        Log.Warning($"Request failed! {item}", GetType().Name);
        item.OnFailed?.Invoke();
    }

    readonly record struct QueueItem(TRequestData Data, Action<TResponseData>? OnCompleted, Action? OnFailed)
    {
        public override string? ToString() => Data?.ToString();
    }
}
