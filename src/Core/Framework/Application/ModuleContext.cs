namespace Hollowmere;

/// <summary>One layer of the running game: its models, its services or its presentation.</summary>
public abstract class ModuleContext
{
    CommonApplication _application = null!;

    public EventAggregator EventAggregator { get; private set; } = null!;

    /// <summary>Null once the application has ended.</summary>
    public Scheduler? Scheduler => _application.Scheduler;

    private protected CommonApplication Application => _application;

    public abstract void Init();
    public abstract void Dispose();

    internal void Inject(CommonApplication application)
    {
        _application = application;
        EventAggregator = application.EventAggregator;
        Init();
    }

    internal void TickInternal()
    {
        EventAggregator.DispatchAsyncEvents();
        (this as IKestraUpdateContext)?.TickUpdate();
    }
}

public abstract class ModuleContext<T> : ModuleContext where T : CommonApplication
{
    public T? CommonApplication => Application as T;
}
