namespace Hollowmere.Backend;

/// <summary>Names the command of the server that the class applies to the model.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class BackendCommandAttribute(string commandName) : Attribute
{
    public string CommandName { get; } = commandName;
    public Type? EnvelopeDataType { get; set; }
}

/// <summary>
/// Names the command of an input record. Such a command is sent in a request of its own, and its caller awaits the response.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class AsyncCommandAttribute(string commandName) : Attribute
{
    public string CommandName { get; } = commandName;
}

public interface IBackendCommand<in TContext>
{
    void Execute(TContext context, ICommandData? data);
}

/// <summary>A command of the server, which changes the model through <see cref="Context"/>. One instance serves every execution.</summary>
public abstract class BackendCommandBase<TContext, TInputData> : IBackendCommand<TContext> where TInputData : ICommandData
{
    protected TContext Context { get; private set; } = default!;

    public virtual void Execute(TContext context, ICommandData? data)
    {
        Context = context;
        Execute((TInputData)data!);
    }

    protected abstract void Execute(TInputData data);
}
