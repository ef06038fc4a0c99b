namespace Hollowmere.Backend;

/// <summary>
/// Applies the commands that the server adds to the player's queue on its own initiative. Every change of the queue delivers all its
/// documents again, so commands that were applied already are skipped by their id, and those from before this session by their time.
/// </summary>
public sealed class CommandsQueue(Firestore firestore) : IDisposable
{
    public const string QueueCollectionName = "queue";
    public const string CommandFieldName = "Command";
    public const string TimeFieldName = "Time";
    public const string DataFieldName = "Data";

    const string LogTag = "FirebaseCommandsQueue";
    const DateTimeStyles Universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    CommandsExecutor _commandsExecutor = null!;
    Func<string, object?, bool>? _externalCallback;
    DateTime _startTime;
    CloudListener? _registration;

    /// <param name="externalCallback">Called first with each command; returns true if it has handled it.</param>
    public void Init(DateTime startTime, CommandsExecutor commandsExecutor, Func<string, object?, bool>? externalCallback)
    {
        (_startTime, _commandsExecutor, _externalCallback) = (startTime, commandsExecutor, externalCallback);
        string start = startTime.ToString(BackendFacade.BackendDateFormat, CultureInfo.InvariantCulture);
        _registration = firestore.PlayerDocument.Collection(QueueCollectionName)
            .Where(TimeFieldName, CloudComparison.Greater, start)
            .OrderBy(TimeFieldName)
            .Listen(snapshot => Process(snapshot.Documents));
    }

    public void Dispose()
    {
        _registration?.Stop();
        _registration = null;
    }

    void Process(IReadOnlyList<DocumentSnapshot> documents)
    {
        foreach (var document in documents)
        {
            try
            {
                if (_commandsExecutor.HasProcessed(document.Id)) Log.Debug($"Command already processed! {document.Id}", LogTag);
                else Process(document);
            }
            catch (Exception error)
            {
                Log.Warning($"Problem in parsing command! documentId={document.Id} ex={error}", LogTag);
            }
        }
    }

    void Process(DocumentSnapshot document)
    {
        string name = (string)document.Fields[CommandFieldName]!;
        var time = DateTime.Parse((string)document.Fields[TimeFieldName]!, CultureInfo.InvariantCulture, Universal);
        object? data = document.Fields[DataFieldName];
        Log.Debug($"Received command {name} {time}", LogTag);

        if (time <= _startTime) Log.Warning($"Ignoring command with id {document.Id}. Wrong time!", LogTag);
        else if (_externalCallback?.Invoke(name, data) == true) return;
        else if (_commandsExecutor.GetCommandDataType(name) is not { } type)
            Log.Warning($"Command with name {name} was not found!", LogTag);
        else if (MapConverter.ConvertTo(data, type) is ICommandData command) _commandsExecutor.Process(command, document.Id);
        else Log.Warning($"No command data! {type.Name}", LogTag);
    }
}
