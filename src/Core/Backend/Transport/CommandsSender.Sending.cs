namespace Hollowmere.Backend;

/// <summary>The finished batches on their way, one at a time.</summary>
public sealed partial class CommandsSender
{
    public const double LostConnectionWarningTime = 15.0;
    public const double MaxCorrectionDelta = 5.0;

    DateTime _lostConnectionWarningTime;
    bool _wasRefused;

    /// <summary>None while nothing is being sent.</summary>
    Task<CommandResponseData>? _post;

    /// <summary>What was left when the game ended.</summary>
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

    /// <summary>What the player did last still leaves, as long as the server answers soon; the answers are of no use any more.</summary>
    public void Dispose()
    {
        Stop();
        if (!configuration.Ending.TrySetResult()) return;
        if (!_open.Transactional) CreateNewCollection();
        (_rest, var post) = (new(_finished), _post);
        _sendingRest = Task.Run(() => SendRest(post));
        _sendingRest.Wait(configuration.LastPatience);
    }

    /// <summary>
    /// Brings what a silent server has not acknowledged to the one that the next run has found. That logs in afterwards, which ends this session.
    /// </summary>
    /// <returns>False when it was silent again, and the next one has to be tried.</returns>
    public async Task<bool> DeliverRest()
    {
        await (_sendingRest = _sendingRest.ContinueWith(_ => SendRest(null), TaskScheduler.Default).Unwrap());      // one after the other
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
            // The server has done these commands, whatever became of its answer here.
            if (response.Success) _finished.Dequeue();
            else Fail(collection, response);
        }
    }

    /// <summary>Beside the game's thread, which waits, but not for ever: what it does then must not disturb this.</summary>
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
            // A batch that cannot be written would otherwise be tried again for ever, and nothing behind it would leave.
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

    /// <summary>The clock may not fall behind a batch that already carries its time.</summary>
    void UpdateTime(DateTime time)
    {
        var newest = _finished.Last().Time;
        backendTime.SyncTime(newest > time ? newest : time);
        if (backendTime.CorrectionDelta > MaxCorrectionDelta)
            Log.Warning($"MaxCorrectionDelta exceeded! correctionDelta={backendTime.CorrectionDelta}", BackendFacade.LOG_TAG);
    }
}
