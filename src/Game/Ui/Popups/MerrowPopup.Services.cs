namespace Hollowmere.Ui;

/// <summary>Short ways to events and timers, which end when the popup closes.</summary>
public abstract partial class MerrowPopup<TData>
{
    readonly Beginnings _untilClosed = new();

    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => _untilClosed.Register(Context, handler);

    /// <summary>For what ends before the popup.</summary>
    protected static void UnregisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent =>
        Context.EventAggregator.Unregister(handler);

    protected static void TriggerEvent(IEvent eventData) => Context.EventAggregator.Trigger(eventData);
    protected static void TriggerEventAsync(IEvent eventData) => Context.EventAggregator.TriggerAsync(eventData);

    protected AnnonymousDisposable? ScheduleOnce(ScheduledUpdate update, double dueTime) => Schedule(update, dueTime, 0);
    protected AnnonymousDisposable? ScheduleOnce(ScheduledUpdate update, TimeSpan dueTime) => Schedule(update, dueTime, TimeSpan.Zero);
    protected AnnonymousDisposable? ScheduleOnNextTick(ScheduledUpdate update) => Schedule(update, 0, 0);

    protected AnnonymousDisposable? Schedule(ScheduledUpdate update, TimeSpan dueTime, TimeSpan period) =>
        Schedule(update, dueTime.TotalSeconds, period.TotalSeconds);

    protected AnnonymousDisposable? Schedule(ScheduledUpdate update, double dueTime, double period) =>
        _untilClosed.Schedule(Context, update, dueTime, period);

    /// <summary>From the next frame on.</summary>
    protected AnnonymousDisposable? ScheduleEachSecond(ScheduledUpdate update) => Schedule(update, double.Epsilon, 1);

    /// <summary>For what ends before the popup. Also while the game ends, when the scheduler is gone already.</summary>
    protected static void Unschedule(ScheduledUpdate update) => Context.Scheduler?.Unschedule(update);
}
