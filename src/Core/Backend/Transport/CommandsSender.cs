namespace Hollowmere.Backend;

/// <summary>
/// Collects commands in numbered batches and posts them one at a time, in order. The first batch that fails stops the sender. If the server
/// has refused the batch, its state and the game's no longer agree, and nothing more is sent. If the server could not be reached,
/// <see cref="Dispose"/> and <see cref="DeliverRest"/> try again.
/// </summary>
public sealed partial class CommandsSender(
    BackendConfiguration configuration,
    string? endpointUrl,
    BackendTime backendTime,
    ResponseDataHandler responseDataHandler,
    IRequestSender requestSender,
    Action<DateTime>? lostConnectionWarningCallback) : IDisposable
{
    readonly Queue<CommandCollection> _finished = [];
    CommandCollection _open = new(1, transactional: false);
    int _collectionId = 1;
    double _lastAutoSend;

    /// <summary>Whether the server has acknowledged all commands.</summary>
    public bool IsAnswered => _finished.Count == 0 && !_open.IsNotEmpty();

    public void AddCommand(CommandData command, bool sendAsap)
    {
        command.Time = backendTime.GetWholeSecond();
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
        if (endpointUrl is null || IsStopped || _post is not null
            || Clock.Now < _lastAutoSend + configuration.CommandsAutoSendTime.TotalSeconds)
            return;
        _lastAutoSend = Clock.Now;
        TryFinishCollection(fromAutoSend: true);
        if (_finished.Count > 0) SendCollection().Forget();
    }

    /// <summary>Collects the following commands in one batch, which <see cref="EndTransaction"/> completes.</summary>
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

    void TryFinishCollection(bool fromAutoSend)
    {
        if (_open.Transactional) return;
        bool due = _finished.Count == 0 && (_open.AsapFlag || fromAutoSend);
        if (due || _open.Commands.Count > configuration.CommandsCollectionSize) CreateNewCollection();
    }

    void CreateNewCollection()
    {
        if (!_open.IsNotEmpty()) return;
        _open.Time = backendTime.GetWholeSecond();
        _finished.Enqueue(_open);
        if (_open.AsapFlag) _lastAutoSend = 0;
        _open = new(++_collectionId, transactional: false);
    }
}
