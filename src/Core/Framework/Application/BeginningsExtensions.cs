namespace Hollowmere;

/// <summary>Events and timers that end with whoever began them.</summary>
public static class BeginningsExtensions
{
    public static void Register<TEvent>(
        this Beginnings beginnings, ModuleContext context, EventHandler<TEvent> handler, int order = 0) where TEvent : IEvent
    {
        context.EventAggregator.Register(handler, order);
        beginnings.Add(handler, () => context.EventAggregator.Unregister(handler));
    }

    public static AnnonymousDisposable? Schedule(
        this Beginnings beginnings, ModuleContext context, ScheduledUpdate update, double dueTime, double period)
    {
        beginnings.Add(beginnings, () => context.Scheduler?.UnscheduleAll(beginnings));
        return context.Scheduler!.Schedule(update, dueTime, period, beginnings);
    }
}
