namespace Hollowmere.Backend;

/// <summary>
/// Applies the commands that the server sends, each id only once. The last handler in the chain of <see cref="ResponseDataHandler"/>s.
/// </summary>
public abstract class CommandsExecutor : ResponseDataHandler
{
    protected const string LogTag = "CommandsExecutor";

    public abstract bool HasProcessed(string commandId);

    public abstract Type? GetCommandDataType(string commandName);

    public abstract void Process(ICommandData commandData, string? commandId);

    public void Process(CommandResponseData response)
    {
        foreach (var envelope in response.Data?.Commands ?? [])
        {
            if (envelope.CommandData is not { } data)
            {
                Log.Warning($"No command data class exists for command '{envelope.Command}'!", LogTag);
                continue;
            }
            if (response.DebugData is { } times && data is IDebugData curious) curious.DebugData = times;
            Process(data, envelope.Id);
        }
    }
}

/// <summary>Finds the commands among the classes of the context's assembly and runs them on that context.</summary>
public sealed class CommandsExecutor<TContext> : CommandsExecutor
{
    readonly TContext _context;
    readonly Dictionary<Type, IBackendCommand<TContext>> _commandsMapping = [];
    readonly Dictionary<string, Type> _commandDataType = [];
    readonly HashSet<string> _processedCommands = [];
    readonly bool _verboseLogging;

    public CommandsExecutor(TContext context, bool verboseLogging)
    {
        (_context, _verboseLogging) = (context, verboseLogging);
        foreach (var type in typeof(TContext).Assembly.GetClassesAssignableTo<IBackendCommand<TContext>>()) Register(type);
    }

    public override void HandleResponseData(ResponseData response)
    {
        if (response is CommandResponseData commands) Process(commands);
        else Successor?.HandleResponseData(response);
    }

    public override bool HasProcessed(string commandId) => _processedCommands.Contains(commandId);

    public override Type? GetCommandDataType(string commandName) => _commandDataType.GetValueOrDefault(commandName);

    public override void Process(ICommandData commandData, string? commandId)
    {
        // Added before the command runs: if it fails halfway, it must not run again.
        if (!string.IsNullOrEmpty(commandId) && !_processedCommands.Add(commandId)) return;
        if (!_commandsMapping.TryGetValue(commandData.GetType(), out var command)) return;
        if (_verboseLogging) Log.Debug($"Execute '{command.GetType().Name}' id={commandId ?? "null"}", LogTag);
        command.Execute(_context, commandData);
    }

    void Register(Type type)
    {
        if (type.GetCustomAttribute<BackendCommandAttribute>() is not { } attribute)
        {
            Log.Warning($"Class '{type.Name}' has no BackendCommand attribute!", LogTag);
            return;
        }
        var dataType = type.IsSubclassOfRawGeneric(typeof(BackendCommandBase<,>), out var found)
            ? found.GetGenericArguments()[1]
            : attribute.EnvelopeDataType;
        if (dataType is null)
        {
            Log.Error($"Backend command '{type.Name}' has no envelope data type!", LogTag);
            return;
        }
        if (!TryAddCommand(dataType, type)) return;
        _commandDataType[attribute.CommandName] = dataType;
        CommandDataConverter.Add(attribute.CommandName, typeof(CommandDataEnvelope<>).MakeGenericType(dataType));
    }

    bool TryAddCommand(Type dataType, Type commandType)
    {
        if (_commandsMapping.TryGetValue(dataType, out var other))
        {
            Log.Error($"Failed to add backend command '{commandType.Name}' with data type '{dataType.Name}'! "
                + $"Data type already registered with command '{other.GetType().Name}'!", LogTag);
            return false;
        }
        if (_verboseLogging) Log.Debug($"Adding backend command '{commandType.Name}' with data type '{dataType.Name}'", LogTag);
        _commandsMapping.Add(dataType, (IBackendCommand<TContext>)Activator.CreateInstance(commandType)!);
        return true;
    }
}
