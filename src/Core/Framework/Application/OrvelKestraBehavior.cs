namespace Hollowmere;

/// <summary>
/// The base of behaviours that need a module context: all of one context type share it, without any wiring. What they register and
/// schedule ends by itself when they are disabled, and what they begin in <see cref="Behaviour.WhenCreated"/> when they are destroyed.
/// </summary>
public class OrvelKestraBehavior<T> : Behaviour where T : ModuleContext
{
    static readonly PerGame<T> Shared = new();

    public T Context => Shared.Value!;

    public static void Inject(T context) => Shared.Value = context;

    /// <param name="handler">Hears it.</param>
    /// <param name="order">Below 0 it hears it before others.</param>
    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler, int order = 0) where TEvent : IEvent =>
        Beginnings.Register(Context, handler, order);

    /// <summary>For what ends before the view.</summary>
    protected void UnregisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent =>
        Context.EventAggregator.Unregister(handler);

    protected void TriggerEvent(IEvent e) => Context.EventAggregator.Trigger(e);
    protected void TriggerEvent<TEvent>(TEvent e) where TEvent : struct, IEvent => Context.EventAggregator.Trigger(e);
    protected void TriggerEventAsync(IEvent e) => Context.EventAggregator.TriggerAsync(e);

    protected AnnonymousDisposable? ScheduleOnce(ScheduledUpdate callback, double dueTime) => Schedule(callback, dueTime, 0);
    protected AnnonymousDisposable? ScheduleOnce(ScheduledUpdate callback, TimeSpan dueTime) => Schedule(callback, dueTime, TimeSpan.Zero);
    protected AnnonymousDisposable? ScheduleOnNextTick(ScheduledUpdate callback) => Schedule(callback, 0, 0);

    protected AnnonymousDisposable? Schedule(ScheduledUpdate callback, TimeSpan dueTime, TimeSpan period) =>
        Schedule(callback, dueTime.TotalSeconds, period.TotalSeconds);

    protected AnnonymousDisposable? Schedule(ScheduledUpdate callback, double dueTime, double period) =>
        Beginnings.Schedule(Context, callback, dueTime, period);

    /// <summary>For what ends before the view. Also while the game ends, when the scheduler is gone already.</summary>
    protected void Unschedule(ScheduledUpdate callback) => Context.Scheduler?.Unschedule(callback);
}
