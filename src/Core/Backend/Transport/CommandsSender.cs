namespace Hollowmere.Backend;

/// <summary>
/// Gathers commands into numbered batches and posts them one at a time, in order. The first batch that fails stops it for good:
/// the game and its server no longer agree.
/// </summary>
public sealed class CommandsSender(
    BackendConfiguration configuration,
    string? endpointUrl,
    BackendTime backendTime,
    ResponseDataHandler responseDataHandler,
    IRequestSender requestSender,
    Action<DateTime>? lostConnectionWarningCallback) : IDisposable
{
    public const double LostConnectionWarningTime = 15.0;
    public const double MaxCorrectionDelta = 5.0;

    readonly Queue<CommandCollection> _finished = [];
    CommandCollection _open = new(1, transactional: false);
    DateTime _lostConnectionWarningTime;
    int _collectionId = 1;
    double _lastAutoSend;
    bool _sending;

    public bool IsStopped { get; private set; }
    public bool IsLostConnectionWarningSet => _lostConnectionWarningTime != DateTime.MinValue;

    public void AddCommand(CommandData command, bool sendAsap)
    {
        command.Time = Now();
        _open.Commands.Add(command);
        if (sendAsap)
        {
            command.Debug = new()
            {
                CollectionsInQueue = _finished.Count,
                CollectionsInQueueIds = string.Join(',', _finished.Select(collection => $"{collection.Id}-{collection.Commands.Count}")),
            };
            _open.SetAsapFlag();
        }
        if (command.IncludeDebugData) _open.SetIncludeDebugData();
        TryFinishCollection(fromAutoSend: false);
    }

    public void Update()
    {
        TryAutoSend();
        CheckConnection();
    }

    public void TryAutoSend()
    {
        if (endpointUrl is null || IsStopped || _sending || Clock.Now < _lastAutoSend + configuration.CommandsAutoSendTime.TotalSeconds) return;
        _lastAutoSend = Clock.Now;
        TryFinishCollection(fromAutoSend: true);
        SendCollection().Forget();
    }

    public void CheckConnection()
    {
        if (!_sending || _finished.Count == 0 || IsLostConnectionWarningSet) return;
        var now = backendTime.GetTime();
        if ((now - _finished.Peek().SendTime).TotalSeconds <= LostConnectionWarningTime) return;
        _lostConnectionWarningTime = now;
        lostConnectionWarningCallback?.Invoke(now);
    }

    /// <summary>Holds back what follows, to be sent as one batch by <see cref="EndTransaction"/>.</summary>
    public void BeginTransaction()
    {
        if (_open.Transactional) throw new InvalidOperationException("Already in transaction!");
        CreateNewCollection();
        _open.SetTransactionalFlag();
    }

    public void EndTransaction()
    {
        if (_open.Transactional && !_open.IsNotEmpty()) throw new InvalidOperationException("Trying to end empty transaction!");
        CreateNewCollection();
    }

    public void Stop() => IsStopped = true;

    public void Dispose() => Stop();

    DateTime Now()
    {
        var time = backendTime.GetTime();
        return time.AddTicks(-(time.Ticks % TimeSpan.TicksPerSecond));
    }

    void TryFinishCollection(bool fromAutoSend)
    {
        if (_open.Transactional) return;
        bool due = _finished.Count == 0 && (_open.AsapFlag || fromAutoSend);
        if (due || _open.Commands.Count > configuration.CommandsCollectionSize) CreateNewCollection();
    }

    void CreateNewCollection()
    {
        if (!_open.IsNotEmpty()) return;
        _open.Time = Now();
        _finished.Enqueue(_open);
        if (_open.AsapFlag) _lastAutoSend = 0;
        _open = new(++_collectionId, transactional: false);
    }

    async Task SendCollection()
    {
        if (_sending || IsStopped || _finished.Count == 0) return;
        _sending = true;
        try
        {
            while (!IsStopped && _finished.TryPeek(out var collection)) await Send(collection);
        }
        finally
        {
            if (_open.AsapFlag) _lastAutoSend = 0;
            _sending = false;
        }
    }

    async Task Send(CommandCollection collection)
    {
        collection.SendTime = backendTime.GetTime();
        var response = await Post(collection);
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
            else Fail(collection);
        }
    }

    async Task<CommandResponseData> Post(CommandCollection collection)
    {
        try
        {
            return await requestSender.SendDataAsync<CommandResponseData>(
                endpointUrl!, collection, configuration.CommandsCollectionRetryCount, collection.IncludeDebugData);
        }
        catch (Exception error)
        {
            // A batch that cannot be written would otherwise be tried again for ever, and nothing behind it would leave.
            return new() { Time = backendTime.GetLastTime(), Error = new() { Code = OrvelRequestSender.Unreadable, ErrorMessage = error.GetType().Name, Trace = error.StackTrace } };
        }
    }

    void Fail(CommandCollection collection)
    {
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
