namespace Hollowmere;

/// <summary>Registers event handlers and timers that end together with the other things in a <see cref="Cleanup"/>.</summary>
public static class CleanupExtensions
{
    public static void Register<TEvent>(
        this Cleanup cleanup, ModuleContext context, EventHandler<TEvent> handler, int order = 0) where TEvent : IEvent
    {
        context.EventAggregator.Register(handler, order);
        cleanup.Add(handler, () => context.EventAggregator.Unregister(handler));
    }

    public static AnnonymousDisposable? Schedule(
        this Cleanup cleanup, ModuleContext context, ScheduledUpdate update, double dueTime, double period)
    {
        cleanup.Add(cleanup, () => context.Scheduler?.UnscheduleAll(cleanup));
        return context.Scheduler!.Schedule(update, dueTime, period, cleanup);
    }
}
