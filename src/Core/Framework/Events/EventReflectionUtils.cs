namespace Hollowmere;

/// <summary>Registers handlers for event types that are only named in content files.</summary>
public static class EventReflectionUtils
{
    /// <summary>Runs the action at the next event of the type. Throws if the type is not an event.</summary>
    public static void RegisterOnce(EventAggregator? aggregator, Type eventType, Action action) =>
        aggregator?.RegisterOnce(eventType, action);
}
