namespace Hollowmere;

/// <summary>A behaviour with events and timers, which end with its <see cref="Behaviour.Beginnings"/>.</summary>
public abstract class ListeningBehaviour : Behaviour
{
    /// <summary>Whose events and timers they are.</summary>
    protected abstract ModuleContext EventContext { get; }

    /// <param name="handler">Hears it.</param>
    /// <param name="order">Below 0 it hears it before others.</param>
    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler, int order = 0) where TEvent : IEvent =>
        Beginnings.Register(EventContext, handler, order);

    /// <summary>For what ends before the view.</summary>
    protected void UnregisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent =>
        EventContext.EventAggregator.Unregister(handler);

    protected void TriggerEvent(IEvent e) => EventContext.EventAggregator.Trigger(e);
    protected void TriggerEvent<TEvent>(TEvent e) where TEvent : struct, IEvent => EventContext.EventAggregator.Trigger(e);
    protected void TriggerEventAsync(IEvent e) => EventContext.EventAggregator.TriggerAsync(e);

    protected AnnonymousDisposable? ScheduleOnce(ScheduledUpdate callback, double dueTime) => Schedule(callback, dueTime, 0);
    protected AnnonymousDisposable? ScheduleOnce(ScheduledUpdate callback, TimeSpan dueTime) => Schedule(callback, dueTime, TimeSpan.Zero);
    protected AnnonymousDisposable? ScheduleOnNextTick(ScheduledUpdate callback) => Schedule(callback, 0, 0);

    protected AnnonymousDisposable? Schedule(ScheduledUpdate callback, TimeSpan dueTime, TimeSpan period) =>
        Schedule(callback, dueTime.TotalSeconds, period.TotalSeconds);

    protected AnnonymousDisposable? Schedule(ScheduledUpdate callback, double dueTime, double period) =>
        Beginnings.Schedule(EventContext, callback, dueTime, period);

    /// <summary>For what ends before the view. Also while the game ends, when the scheduler is gone already.</summary>
    protected void Unschedule(ScheduledUpdate callback) => EventContext.Scheduler?.Unschedule(callback);
}
