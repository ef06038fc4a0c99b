namespace Hollowmere;

/// <summary>Marks the input record of a command. Its type selects the command.</summary>
public interface ICommandInputData;

/// <summary>Marks what a command reports to the server along with itself.</summary>
public interface IEventLog;

public interface ICommandOutputData
{
    List<IEventLog> Events { get; }

    /// <summary>This once the command does not wait for its batch to fill.</summary>
    bool IsUrgent => false;
}

/// <summary>A change of the model that the player makes.</summary>
/// <typeparam name="T">The context that it changes.</typeparam>
public interface ICommand<in T>
{
    void Init(T context);
    ValidationResult Validate(T context, ICommandInputData input);

    /// <summary>Nothing when the execution failed.</summary>
    ICommandOutputData? Execute(T context, ICommandInputData input);
}

/// <summary>Sends executed commands to the server.</summary>
public interface INetworkCommandProcessor
{
    void Process(ICommandInputData input, ICommandOutputData output, CommandAttribute attribute);
}
