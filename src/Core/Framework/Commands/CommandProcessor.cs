namespace Hollowmere;

/// <summary>Executes the player's commands: the only way in which the player changes the model.</summary>
public abstract class CommandProcessor
{
    protected const string Tag = "CommandProcessor";

    protected INetworkCommandProcessor? NetworkProcessor { get; private set; }

    /// <summary>Until this is called, commands are only executed locally.</summary>
    public void InjectNetworkProcessor(INetworkCommandProcessor processor) => NetworkProcessor = processor;

    /// <summary>Called after the models have been built, because commands may read them here.</summary>
    public abstract void InitializeCommands();

    public abstract ValidationResult Validate(ICommandInputData input);

    /// <summary>Validates and executes a command and forwards it to the server. A failure is only logged.</summary>
    public abstract void Process(ICommandInputData input);
}
