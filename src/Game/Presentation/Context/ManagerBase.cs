namespace Hollowmere.Presentation;

/// <summary>
/// Manages one part of the presentation. Every concrete class is created once, without arguments, with the presentation
/// context: <see cref="Init"/> sets it up when the model is there, <see cref="PostInit"/> connects it to the others. What it
/// registers and schedules ends with it.
/// </summary>
public abstract class ManagerBase : IDisposable
{
    static readonly PerGame<PresentationContext> Shared = new();

    readonly Cleanup _cleanup = new();

    public PresentationContext Context => Shared.Value!;

    public static void Inject(PresentationContext context) => Shared.Value = context;

    /// <summary>Called when the manager's counterpart in a scene has been created.</summary>
    public virtual void Register(OrvelKestraBehavior<PresentationContext> behavior) { }

    public virtual void Init() { }

    public virtual void PostInit() { }

    public virtual void Dispose()
    {
        _cleanup.End();
        GC.SuppressFinalize(this);
    }

    /// <summary>Runs an update on the next tick after an event. Several events are followed by a single update.</summary>
    protected void UpdateOn<TEvent>(ScheduledUpdate update, Predicate<TEvent>? when = null) where TEvent : IEvent =>
        RegisterEvent<TEvent>(e => { if (when?.Invoke(e) != false) ScheduleOnNextTick(update); });

    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => _cleanup.Register(Context, handler);

    /// <summary>Unregisters a handler that is to end before the manager.</summary>
    protected void UnregisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent =>
        Context.EventAggregator.Unregister(handler);

    protected void TriggerEvent<TEvent>(TEvent eventData) where TEvent : struct, IEvent => Context.EventAggregator.Trigger(eventData);
    protected void TriggerEventAsync(IEvent eventData) => Context.EventAggregator.TriggerAsync(eventData);

    protected void ScheduleOnce(ScheduledUpdate update, double dueTime) => Schedule(update, dueTime, 0);
    protected void ScheduleOnce(ScheduledUpdate update, TimeSpan dueTime) => Schedule(update, dueTime, TimeSpan.Zero);
    protected void ScheduleOnNextTick(ScheduledUpdate update) => Schedule(update, 0, 0);
    protected void Schedule(ScheduledUpdate update, TimeSpan dueTime, TimeSpan period) =>
        Schedule(update, dueTime.TotalSeconds, period.TotalSeconds);

    protected void Schedule(ScheduledUpdate update, double dueTime, double period) =>
        _cleanup.Schedule(Context, update, dueTime, period);

    /// <summary>Schedules an update for a time of the server's clock.</summary>
    protected void ScheduleOnceAt(ScheduledUpdate update, DateTime targetTime) => ScheduleOnce(update, targetTime - Context.ServerTime);

    /// <summary>Ends an update before the manager. It is also called while the game ends, when the scheduler is already gone.</summary>
    protected void Unschedule(ScheduledUpdate update) => Context.Scheduler?.Unschedule(update);
}

/// <summary>A manager with a counterpart in a scene.</summary>
public abstract class ManagerBase<TManagerBehaviour> : ManagerBase where TManagerBehaviour : class
{
    /// <summary>The counterpart that was created last; null before its scene is loaded.</summary>
    public TManagerBehaviour? ActiveBehaviour { get; private set; }

    public override void Register(OrvelKestraBehavior<PresentationContext> behavior) => ActiveBehaviour = behavior as TManagerBehaviour;
}

/// <summary>The counterpart of a manager in a scene.</summary>
public abstract class ManagerBehaviourBase<TManager> : OrvelKestraBehavior<PresentationContext> where TManager : ManagerBase
{
    protected override void WhenCreated() => Context.Register<TManager>(this);
}
