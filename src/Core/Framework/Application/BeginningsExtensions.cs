namespace Hollowmere;

/// <summary>Registers event handlers and timers that end together with the other things in a <see cref="Beginnings"/>.</summary>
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
