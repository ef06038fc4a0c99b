namespace Hollowmere.Presentation;

/// <summary>
/// One matter of the presentation. Every concrete class is made once, without arguments, with the presentation context:
/// <see cref="Init"/> sets it up when the model is there, <see cref="PostInit"/> ties it to the others.
/// </summary>
public abstract class ManagerBase : IDisposable
{
    static PresentationContext? _context;

    readonly List<Action> _endings = [];

    public PresentationContext Context => _context!;

    public static void Inject(PresentationContext context) => _context = context;

    /// <summary>Its counterpart in a scene has come to life.</summary>
    public virtual void Register(OrvelKestraBehavior<PresentationContext> behavior) { }

    public virtual void Init() { }

    public virtual void PostInit() { }

    public virtual void Dispose()
    {
        foreach (var ending in _endings) ending();
        _endings.Clear();
        GC.SuppressFinalize(this);
    }

    /// <summary>Hears an event for as long as the manager lives.</summary>
    protected void Listen<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent
    {
        RegisterEvent(handler);
        _endings.Add(() => UnregisterEvent(handler));
    }

    /// <summary>However many such events come, one update follows on the next tick.</summary>
    protected void UpdateOn<TEvent>(ScheduledUpdate update, Predicate<TEvent>? when = null) where TEvent : IEvent =>
        Listen<TEvent>(e => { if (when?.Invoke(e) != false) ScheduleOnNextTick(update); });

    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => Context.EventAggregator.Register(handler);
    protected void UnregisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent =>
        Context.EventAggregator.Unregister(handler);
    protected void TriggerEvent<TEvent>(TEvent eventData) where TEvent : struct, IEvent => Context.EventAggregator.Trigger(eventData);
    protected void TriggerEventAsync(IEvent eventData) => Context.EventAggregator.TriggerAsync(eventData);

    protected void ScheduleOnce(ScheduledUpdate update, double dueTime) => Context.Scheduler!.ScheduleOnce(update, dueTime);
    protected void ScheduleOnce(ScheduledUpdate update, TimeSpan dueTime) => Context.Scheduler!.ScheduleOnce(update, dueTime);
    protected void ScheduleOnNextTick(ScheduledUpdate update) => Context.Scheduler!.ScheduleOnce(update, 0);
    protected void Schedule(ScheduledUpdate update, double dueTime, double period) => Context.Scheduler!.Schedule(update, dueTime, period);
    protected void Schedule(ScheduledUpdate update, TimeSpan dueTime, TimeSpan period) =>
        Context.Scheduler!.Schedule(update, dueTime, period);

    /// <summary>At a time of the server.</summary>
    protected void ScheduleOnceAt(ScheduledUpdate update, DateTime targetTime) => ScheduleOnce(update, targetTime - Context.ServerTime);

    /// <summary>Also while the game ends, when the scheduler is gone already.</summary>
    protected void Unschedule(ScheduledUpdate update) => Context.Scheduler?.Unschedule(update);
}

/// <summary>A manager with a counterpart in a scene.</summary>
public abstract class ManagerBase<TManagerBehaviour> : ManagerBase where TManagerBehaviour : class
{
    /// <summary>The counterpart that came last; none before its scene is loaded.</summary>
    public TManagerBehaviour? ActiveBehaviour { get; private set; }

    public override void Register(OrvelKestraBehavior<PresentationContext> behavior) => ActiveBehaviour = behavior as TManagerBehaviour;
}

/// <summary>The counterpart of a manager in a scene.</summary>
public abstract class ManagerBehaviourBase<TManager> : OrvelKestraBehavior<PresentationContext> where TManager : ManagerBase
{
    protected override void WhenCreated() => Context.Register<TManager>(this);
}
