namespace Hollowmere;

/// <summary>
/// The part of a command that does not depend on the type of its input. Otherwise it would be compiled again for each of them.
/// </summary>
public abstract class ContextCommand<TContext>
{
    protected TContext Context { get; private protected set; } = default!;

    public virtual void Init(TContext context)
    {
        Context = context;
        Init();
    }

    protected virtual void Init() { }

    protected static ValidationResult Pass() => ValidationResult.Pass;
    protected static ValidationResult Fail(int code) => new(code);
}

/// <summary>The base class of commands. One instance serves all calls, so a command must not keep any state between them.</summary>
public abstract class CommandBase<TContext, TInput> : ContextCommand<TContext>, ICommand<TContext> where TInput : ICommandInputData
{
    public virtual ValidationResult Validate(TContext context, ICommandInputData input)
    {
        Context = context;
        return Validate((TInput)input);
    }

    public virtual ICommandOutputData? Execute(TContext context, ICommandInputData input)
    {
        Context = context;
        return Execute((TInput)input);
    }

    protected abstract ICommandOutputData? Execute(TInput input);
    protected virtual ValidationResult Validate(TInput input) => Pass();
}
