namespace Hollowmere;

/// <summary>Marks the input record of a command. Its type selects the command.</summary>
public interface ICommandInputData;

/// <summary>Marks the events that a command reports to the server.</summary>
public interface IEventLog;

public interface ICommandOutputData
{
    List<IEventLog> Events { get; }

    /// <summary>Whether this execution is sent at once, without waiting for its batch to fill.</summary>
    bool IsUrgent => false;
}

/// <summary>A change of the model that the player makes.</summary>
/// <typeparam name="T">The context that it changes.</typeparam>
public interface ICommand<in T>
{
    void Init(T context);
    ValidationResult Validate(T context, ICommandInputData input);

    /// <summary>Returns null if the execution has failed.</summary>
    ICommandOutputData? Execute(T context, ICommandInputData input);
}

/// <summary>Sends executed commands to the server.</summary>
public interface INetworkCommandProcessor
{
    void Process(ICommandInputData input, ICommandOutputData output, CommandAttribute attribute);
}
