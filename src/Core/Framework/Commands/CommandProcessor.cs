namespace Hollowmere;

/// <summary>The only road on which the player changes the model.</summary>
public abstract class CommandProcessor
{
    protected const string Tag = "CommandProcessor";

    protected INetworkCommandProcessor? NetworkProcessor { get; private set; }

    /// <summary>Until this is called, executed commands stay in the client.</summary>
    public void InjectNetworkProcessor(INetworkCommandProcessor processor) => NetworkProcessor = processor;

    /// <summary>Called once the models are built, which the commands may then read.</summary>
    public abstract void InitializeCommands();

    public abstract ValidationResult Validate(ICommandInputData input);

    /// <summary>Validates, executes and forwards. Failures are seen in the model and the log only.</summary>
    public abstract void Process(ICommandInputData input);
}
