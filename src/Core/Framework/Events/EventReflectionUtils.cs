namespace Hollowmere;

/// <summary>Listens to event types that only content names.</summary>
public static class EventReflectionUtils
{
    /// <summary>Runs the action at the next event of the type. A type that is no event is an error.</summary>
    public static void RegisterOnce(EventAggregator? aggregator, Type eventType, Action action) =>
        aggregator?.RegisterOnce(eventType, action);
}
