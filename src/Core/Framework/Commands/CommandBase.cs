namespace Hollowmere;

/// <summary>One instance serves all calls, so a command keeps nothing between them.</summary>
public abstract class CommandBase<TContext, TInput> : ICommand<TContext> where TInput : ICommandInputData
{
    protected TContext Context { get; private set; } = default!;

    public virtual void Init(TContext context)
    {
        Context = context;
        Init();
    }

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

    protected virtual void Init() { }
    protected abstract ICommandOutputData? Execute(TInput input);
    protected virtual ValidationResult Validate(TInput input) => Pass();

    protected static ValidationResult Pass() => ValidationResult.Pass;
    protected static ValidationResult Fail(int code) => new(code);
}
