namespace Hollowmere;

/// <summary>The root of a running game: its contexts in their order, the event aggregator and the scheduler.</summary>
public abstract class CommonApplication : IKestraUpdateContext, IDisposable
{
    const double CallbackSecondsPerFrame = 0.016;

    /// <summary>In the order in which they were added. Another context of the same type takes its predecessor's place.</summary>
    readonly OrderedDictionary<Type, ModuleContext> _contexts = [];

    public EventAggregator EventAggregator { get; } = new();

    /// <summary>Null once the application has ended.</summary>
    public Scheduler? Scheduler { get; private set; } = new(CallbackSecondsPerFrame);

    /// <summary>The behaviour that owns the application. Null while the constructor runs.</summary>
    public Behaviour? Root { get; private set; }

    public void Inject(Behaviour root) => Root = root;

    public T AddContext<T>() where T : ModuleContext, new()
    {
        var context = new T();
        OrvelKestraBehavior<T>.Inject(context);                          // before Init, which may create behaviours that use the context
        context.Inject(this);
        _contexts[typeof(T)] = context;
        return context;
    }

    public T GetContext<T>() where T : ModuleContext => (T)_contexts[typeof(T)];

    public virtual void TickUpdate()
    {
        foreach (var (_, context) in _contexts) context.TickInternal();
        Scheduler?.Tick();
    }

    public virtual void Dispose()
    {
        foreach (var (_, context) in _contexts) context.Dispose();
        _contexts.Clear();
        Scheduler?.Dispose();
        Scheduler = null;
        GC.SuppressFinalize(this);
    }
}
