namespace Hollowmere;

/// <summary>A behaviour with events and timers, which end with its <see cref="Behaviour.Cleanup"/>.</summary>
public abstract class ListeningBehaviour : Behaviour
{
    /// <summary>The context whose event aggregator and scheduler this behaviour uses.</summary>
    protected abstract ModuleContext EventContext { get; }

    /// <summary>Registers a handler. One with an order below 0 is called before the others.</summary>
    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler, int order = 0) where TEvent : IEvent =>
        Cleanup.Register(EventContext, handler, order);

    /// <summary>Only needed for a handler that has to end before this behaviour does.</summary>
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
        Cleanup.Schedule(EventContext, callback, dueTime, period);

    /// <summary>
    /// Only needed for a callback that has to end before this behaviour does. May be called while the game ends, when
    /// there is no scheduler any more.
    /// </summary>
    protected void Unschedule(ScheduledUpdate callback) => EventContext.Scheduler?.Unschedule(callback);
}
