namespace Hollowmere.Ui;

/// <summary>Short ways to events and timers. A popup takes back in OnClose what it began in Init.</summary>
public abstract partial class MerrowPopup<TData>
{
    protected static void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent =>
        Context.EventAggregator.Register(handler);
    protected static void UnregisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent =>
        Context.EventAggregator.Unregister(handler);
    protected static void TriggerEvent(IEvent eventData) => Context.EventAggregator.Trigger(eventData);
    protected static void TriggerEventAsync(IEvent eventData) => Context.EventAggregator.TriggerAsync(eventData);

    protected static AnnonymousDisposable? ScheduleOnce(ScheduledUpdate update, double dueTime) =>
        Context.Scheduler!.ScheduleOnce(update, dueTime);
    protected static AnnonymousDisposable? ScheduleOnce(ScheduledUpdate update, TimeSpan dueTime) =>
        Context.Scheduler!.ScheduleOnce(update, dueTime);
    protected static AnnonymousDisposable? ScheduleOnNextTick(ScheduledUpdate update) => ScheduleOnce(update, 0);

    protected static AnnonymousDisposable? Schedule(ScheduledUpdate update, double dueTime, double period) =>
        Context.Scheduler!.Schedule(update, dueTime, period);

    protected static AnnonymousDisposable? Schedule(ScheduledUpdate update, TimeSpan dueTime, TimeSpan period) =>
        Context.Scheduler!.Schedule(update, dueTime, period);

    /// <summary>From the next frame on.</summary>
    protected static AnnonymousDisposable? ScheduleEachSecond(ScheduledUpdate update) => Schedule(update, double.Epsilon, 1);

    /// <summary>Also while the game ends, when the scheduler is gone already.</summary>
    protected static void Unschedule(ScheduledUpdate update) => Context.Scheduler?.Unschedule(update);
}
