namespace Hollowmere;

/// <summary>
/// The base of behaviours that need a module context: all of one context type share it, without any wiring. They take back
/// what they registered and scheduled themselves when they are destroyed.
/// </summary>
public class OrvelKestraBehavior<T> : Behaviour where T : ModuleContext
{
    static T? _context;

    public T Context => _context!;

    public static void Inject(T context) => _context = context;

    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => Context.EventAggregator.Register(handler);
    protected void UnregisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent =>
        Context.EventAggregator.Unregister(handler);

    protected void TriggerEvent(IEvent e) => Context.EventAggregator.Trigger(e);
    protected void TriggerEvent<TEvent>(TEvent e) where TEvent : struct, IEvent => Context.EventAggregator.Trigger(e);
    protected void TriggerEventAsync(IEvent e) => Context.EventAggregator.TriggerAsync(e);

    protected AnnonymousDisposable? ScheduleOnce(ScheduledUpdate callback, double dueTime) =>
        Context.Scheduler!.ScheduleOnce(callback, dueTime);
    protected AnnonymousDisposable? ScheduleOnce(ScheduledUpdate callback, TimeSpan dueTime) =>
        Context.Scheduler!.ScheduleOnce(callback, dueTime);
    protected AnnonymousDisposable? ScheduleOnNextTick(ScheduledUpdate callback) => Context.Scheduler!.ScheduleOnce(callback, 0);

    protected AnnonymousDisposable? Schedule(ScheduledUpdate callback, double dueTime, double period) =>
        Context.Scheduler!.Schedule(callback, dueTime, period);

    protected AnnonymousDisposable? Schedule(ScheduledUpdate callback, TimeSpan dueTime, TimeSpan period) =>
        Context.Scheduler!.Schedule(callback, dueTime, period);

    /// <summary>Also while the game ends, when the scheduler is gone already.</summary>
    protected void Unschedule(ScheduledUpdate callback) => Context.Scheduler?.Unschedule(callback);
}
