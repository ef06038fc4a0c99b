using System.Reflection;

namespace Hollowmere;

/// <summary>Listens to event types that only content names.</summary>
public static class EventReflectionUtils
{
    static readonly MethodInfo Registration =
        typeof(EventReflectionUtils).GetMethod(nameof(ReflectEventRegistration), BindingFlags.Static | BindingFlags.NonPublic)!;

    /// <summary>Runs the action at the next event of the type. A type that is no event is an error.</summary>
    public static void RegisterOnce(EventAggregator? aggregator, Type eventType, Action action) =>
        Registration.MakeGenericMethod(eventType).Invoke(null, BindingFlags.DoNotWrapExceptions, null, [aggregator, action], null);

    static void ReflectEventRegistration<T>(EventAggregator? aggregator, Action action) where T : IEvent =>
        aggregator?.RegisterOnce<T>(_ => action());
}
