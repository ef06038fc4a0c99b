namespace Hollowmere.Models;

/// <summary>
/// A command that uses the cloud's documents and never reaches the server's models. Its caller does not wait for it: the result arrives as
/// an event, and after a failure the caller can issue the command again.
/// </summary>
public abstract class CloudCommand<TInput> : CommandBase<GameModelContext, TInput> where TInput : ICommandInputData
{
    protected FirebaseManager Cloud => Context.Environment.Client!.Firebase;
    protected ServiceProvider Services => Context.Services!;

    protected sealed override ICommandOutputData? Execute(TInput input)
    {
        if (Context.Environment.Client is null || !IsComplete(input)) return null;
        Start(Run(input));
        return CommandOutput.Client;
    }

    protected virtual bool IsComplete(TInput input) => true;
    protected abstract Task Run(TInput input);

    protected void Start(Task routine, Action? onFailed = null) => Watch(routine, onFailed).Forget();

    /// <summary>
    /// Hands what was read to the models as if the server had sent it. If the game has restarted meanwhile, these models are gone.
    /// </summary>
    protected void Inject(ICommandData data, string? commandId = null)
    {
        if (Context.Models.Any()) Context.CommandsExecutor.Process(data, commandId);
    }

    protected void Tell(IEvent news) => Context.EventAggregator.TriggerAsync(news);

    async Task Watch(Task routine, Action? onFailed)
    {
        try
        {
            await routine;
        }
        catch (CloudException error)
        {
            Log.Debug(error.Message, GetType().Name);
            onFailed?.Invoke();
        }
    }
}
