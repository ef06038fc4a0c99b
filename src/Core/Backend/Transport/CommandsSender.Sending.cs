namespace Hollowmere.Backend;

/// <summary>Sends the finished batches, one at a time.</summary>
public sealed partial class CommandsSender
{
    public const double LostConnectionWarningTime = 15.0;
    public const double MaxCorrectionDelta = 5.0;

    DateTime _lostConnectionWarningTime;
    bool _wasRefused;

    /// <summary>The request that is being sent, or null.</summary>
    Task<CommandResponseData>? _post;

    /// <summary>The batches that the server had not acknowledged when the game ended.</summary>
    Queue<CommandCollection> _rest = [];
    Task _sendingRest = Task.CompletedTask;

    public bool IsStopped { get; private set; }
    public bool IsLostConnectionWarningSet => _lostConnectionWarningTime != DateTime.MinValue;

    public void CheckConnection()
    {
        if (_post is null || _finished.Count == 0 || IsLostConnectionWarningSet) return;
        var now = backendTime.GetTime();
        if ((now - _finished.Peek().SendTime).TotalSeconds <= LostConnectionWarningTime) return;
        _lostConnectionWarningTime = now;
        lostConnectionWarningCallback?.Invoke(now);
    }

    public void Stop() => IsStopped = true;

    /// <summary>
    /// Sends the remaining commands on another thread and waits for that, but only for a limited time. The responses are ignored.
    /// </summary>
    public void Dispose()
    {
        Stop();
        if (!configuration.Ending.TrySetResult()) return;
        if (!_open.Transactional) CreateNewCollection();
        (_rest, var post) = (new(_finished), _post);
        _sendingRest = Task.Run(() => SendRest(post));
        _sendingRest.Wait(configuration.ShutdownTimeout);
    }

    /// <summary>
    /// Sends the batches that were still unacknowledged when the game ended to the server that the next run of the game has found. Must be
    /// called before that run logs in, because a login ends this session.
    /// </summary>
    /// <returns>False if the server has failed to respond again, so that this has to be called once more.</returns>
    public async Task<bool> DeliverRest()
    {
        // Waits for the previous attempt, since both would send the same batches.
        await (_sendingRest = _sendingRest.ContinueWith(_ => SendRest(null), TaskScheduler.Default).Unwrap());
        return _rest.Count == 0 || _wasRefused || string.IsNullOrEmpty(endpointUrl);
    }

    async Task SendCollection()
    {
        if (_post is not null || IsStopped) return;
        try
        {
            while (!IsStopped && _finished.TryPeek(out var collection)) await Send(collection);
        }
        finally
        {
            if (_open.AsapFlag) _lastAutoSend = 0;
            _post = null;
        }
    }

    async Task Send(CommandCollection collection)
    {
        collection.SendTime = backendTime.GetTime();
        var response = await (_post = Post(collection));
        if (IsStopped) return;

        _lostConnectionWarningTime = DateTime.MinValue;
        UpdateTime(response.Time);
        try
        {
            responseDataHandler.HandleResponseData(response);
        }
        finally
        {
            // The server has executed these commands, even if handling its response has failed.
            if (response.Success) _finished.Dequeue();
            else Fail(collection, response);
        }
    }

    /// <summary>
    /// Runs on another thread. The game's thread waits for it only for a limited time, so the two threads may not share any state that
    /// changes.
    /// </summary>
    async Task SendRest(Task<CommandResponseData>? post)
    {
        for (; !_wasRefused && !string.IsNullOrEmpty(endpointUrl) && _rest.TryPeek(out var collection); post = null)
        {
            if (post is null) collection.SendTime = backendTime.GetLastTime();
            var response = await (post ?? Post(collection)).ConfigureAwait(false);
            _wasRefused = IsRefusal(response);
            if (!response.Success) return;
            _rest.Dequeue();
        }
    }

    static bool IsRefusal(CommandResponseData response) => !response.Success && response.Error.Code != OrvelRequestSender.HttpFailed;

    async Task<CommandResponseData> Post(CommandCollection collection)
    {
        try
        {
            return await requestSender.SendDataAsync<CommandResponseData>(
                endpointUrl!, collection, configuration.CommandsCollectionRetryCount, collection.IncludeDebugData).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            // A batch that cannot be serialized would otherwise be tried again for ever, and block all that follow.
            return new()
            {
                Time = backendTime.GetLastTime(),
                Error = new() { Code = OrvelRequestSender.Unreadable, ErrorMessage = error.GetType().Name, Trace = error.StackTrace },
            };
        }
    }

    void Fail(CommandCollection collection, CommandResponseData response)
    {
        _wasRefused = IsRefusal(response);
        string names = string.Concat(collection.Commands.Select(command => command.Command + ","));
        Log.Error($"Command collection failed! Commands:{names}", BackendFacade.LOG_TAG);
        Stop();
    }

    /// <summary>Synchronizes the clock, but not to a time before that of a batch in the queue.</summary>
    void UpdateTime(DateTime time)
    {
        var newest = _finished.Last().Time;
        backendTime.SyncTime(newest > time ? newest : time);
        if (backendTime.CorrectionDelta > MaxCorrectionDelta)
            Log.Warning($"MaxCorrectionDelta exceeded! correctionDelta={backendTime.CorrectionDelta}", BackendFacade.LOG_TAG);
    }
}
