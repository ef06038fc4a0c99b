namespace Hollowmere.Models;

/// <summary>
/// Talks to the cloud's documents and never to the server's models. Nobody waits for it: what it finds comes as an event, and a
/// failure only means that the asker asks again.
/// </summary>
public abstract class CloudCommand<TInput> : CommandBase<GameModelContext, TInput> where TInput : ICommandInputData
{
    protected FirebaseManager Cloud => Context.Environment.Client!.Firebase;
    protected ServiceProvider Services => Context.Environment.Client!.Services;

    protected sealed override ICommandOutputData? Execute(TInput input)
    {
        if (Context.Environment.Client is null || !IsComplete(input)) return null;
        Start(Run(input));
        return CommandOutput.Client;
    }

    protected virtual bool IsComplete(TInput input) => true;
    protected abstract Task Run(TInput input);

    protected void Start(Task routine) => Watch(routine).Forget();

    /// <summary>Hands what was read to the models as if the server had sent it.</summary>
    protected void Inject(ICommandData data, string? commandId = null) => Context.CommandsExecutor.Process(data, commandId);

    protected void Tell(IEvent news) => Context.EventAggregator.TriggerAsync(news);

    async Task Watch(Task routine)
    {
        try
        {
            await routine;
        }
        catch (CloudException error)
        {
            Log.Debug(error.Message, GetType().Name);
        }
    }
}
