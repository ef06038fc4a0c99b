namespace Hollowmere;

/// <summary>Holds one instance of every command over <typeparamref name="T"/> in the assembly that defines it.</summary>
public class CommandProcessor<T> : CommandProcessor where T : notnull
{
    const int UnknownCommand = -1;

    readonly T _context;
    readonly bool _verbose;
    readonly Dictionary<Type, Entry> _commands = [];

    public CommandProcessor(T context, bool verbose)
    {
        _context = context;
        _verbose = verbose;
        foreach (var type in typeof(T).Assembly.GetClassesAssignableTo<ICommand<T>>()) Register(type);
    }

    public override void InitializeCommands()
    {
        foreach (var entry in _commands.Values) entry.Command.Init(_context);
    }

    public override ValidationResult Validate(ICommandInputData input) =>
        _commands.TryGetValue(input.GetType(), out var entry)
            ? entry.Command.Validate(_context, input)
            : new ValidationResult(UnknownCommand);

    public override void Process(ICommandInputData input)
    {
        if (!_commands.TryGetValue(input.GetType(), out var entry))
        {
            Log.Warning($"Unknown command: {input.GetType().Name}", Tag);
            return;
        }
        if (Run(entry.Command, input) is { } output && !entry.Attribute.IsExecutedLocally)
            NetworkProcessor?.Process(input, output, entry.Attribute);
    }

    ICommandOutputData? Run(ICommand<T> command, ICommandInputData input)
    {
        var result = command.Validate(_context, input);
        if (result.IsFail)
        {
            Log.Debug($"Validate command failed with code {result.Code}! {command.GetType().Name}", Tag);
            return null;
        }
        if (_verbose) Log.Debug($"Execute '{command.GetType().Name}'", Tag);
        var output = command.Execute(_context, input);
        if (output is null) Log.Debug($"Execute command failed! {command.GetType().Name}", Tag);
        return output;
    }

    void Register(Type type)
    {
        if (type.GetCustomAttribute<CommandAttribute>(inherit: false) is not { } attribute)
            Log.Warning($"Class '{type.Name}' has no Command attribute!", Tag);
        else if (!type.IsSubclassOfRawGeneric(typeof(CommandBase<,>), out var commandBase))
            Log.Error($"Command '{type.Name}' has no input data type!", Tag);
        else
            Register(type, attribute, commandBase.GenericTypeArguments[1]);
    }

    void Register(Type type, CommandAttribute attribute, Type input)
    {
        if (_commands.TryGetValue(input, out var first))
        {
            Log.Error($"Failed to add command '{type.Name}' with input data '{input.Name}'! " +
                $"Input data already registered with command '{first.Command.GetType().Name}'!", Tag);
            return;
        }
        if (_verbose) Log.Debug($"Adding command '{type.Name}' with input data '{input.Name}'", Tag);
        _commands[input] = new Entry((ICommand<T>)Activator.CreateInstance(type)!, attribute);
    }

    readonly record struct Entry(ICommand<T> Command, CommandAttribute Attribute);
}
