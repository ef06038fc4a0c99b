namespace Hollowmere;

/// <summary>
/// Delivers events to the handlers that are registered for their type. Each application has one and uses it on its main thread. A handler
/// stays until it is unregistered: behaviours do that when they are destroyed.
/// </summary>
public sealed class EventAggregator
{
    readonly Dictionary<Type, EventRoute> _routes = [];
    readonly Dictionary<Type, IEvent?> _defaults = [];
    readonly Queue<IEvent?> _queue = [];

    /// <summary>Handlers of a lower order run first.</summary>
    public void Register<T>(EventHandler<T> handler, int order = 0) where T : IEvent => Add(handler, order, once: false);

    public void RegisterOnce<T>(EventHandler<T> handler, int order = 0) where T : IEvent => Add(handler, order, once: true);

    /// <summary>
    /// Calls the action at the next event of a type that is only named in a content file. Throws if the type is not an event.
    /// </summary>
    public void RegisterOnce(Type type, Action action)
    {
        if (!type.IsAssignableTo(typeof(IEvent))) throw new ArgumentException($"{type.FullName} is no event.", nameof(type));
        RouteOf(type).GroupAt(0).Add(new EventHandlers.HandlerProperties<IEvent>(_ => action(), invokeOnce: true) { EventType = type });
    }

    public void Unregister<T>(EventHandler<T>? handler) where T : IEvent
    {
        if (handler is null || !_routes.TryGetValue(typeof(T), out var route)) return;
        foreach (var group in route.Groups) group.Remove(handler);
    }

    public void Trigger(IEvent? e) => Deliver(e ?? throw MissingEvent(), e.GetType());

    /// <summary>Delivers an event that is a struct. It is only boxed if an interface of the event has handlers.</summary>
    public void Trigger<T>(T e) where T : struct, IEvent => Deliver(e, typeof(T));

    /// <summary>Delivers one and the same default instance each time.</summary>
    public void Trigger(Type type)
    {
        if (!_defaults.TryGetValue(type, out var e)) _defaults[type] = e = Activator.CreateInstance(type) as IEvent;
        Trigger(e);
    }

    /// <summary>Delivers the event at the next context tick.</summary>
    public void TriggerAsync(IEvent? e) => _queue.Enqueue(e);

    /// <summary>Delivers what is queued, and what its handlers queue meanwhile.</summary>
    public void DispatchAsyncEvents()
    {
        while (_queue.TryDequeue(out var e)) Trigger(e);
    }

    void Add<T>(EventHandler<T>? handler, int order, bool once) where T : IEvent
    {
        if (handler is null) throw new NullReferenceException("Event handler can not be null");
        RouteOf(typeof(T)).GroupAt(order).Add(new EventHandlers.HandlerProperties<T>(handler, once));
    }

    void Deliver<T>(T e, Type type) where T : IEvent
    {
        var route = RouteOf(type);
        route.Deliver(e);
        IEvent? record = null;                                           // a struct is boxed at most once
        foreach (var wider in route.Interfaces)
            if (wider.Groups.Length > 0) wider.Deliver(record ??= e);
    }

    EventRoute RouteOf(Type type)
    {
        if (_routes.TryGetValue(type, out var route)) return route;
        _routes[type] = route = new EventRoute();
        if (!type.IsInterface)
            route.Interfaces = [.. type.GetInterfaces().Where(typeof(IEvent).IsAssignableFrom).Select(RouteOf)];
        return route;
    }

    static NullReferenceException MissingEvent() => new("Event trigger argument is null");
}
