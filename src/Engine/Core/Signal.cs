namespace Engine;

/// <summary>Listeners of one event of a component. Those that a template names outlive Clear.</summary>
public sealed class Signal
{
    readonly Signal<bool> _listeners = new();

    public void Add(Action listener) => _listeners.AddCall(listener, fromContent: false);
    public void Remove(Action listener) => _listeners.RemoveCall(listener);
    public void Clear() => _listeners.Clear();
    public void Raise() => _listeners.Raise(true);
    internal void AddFixed(Action listener) => _listeners.AddCall(listener, fromContent: true);
}

/// <summary>The same with a value. Listeners may come and go while it is raised: the change counts from the next time on.</summary>
public sealed class Signal<T>
{
    readonly record struct Listener(Delegate Call, bool FromContent);

    Listener[] _listeners = [];

    public void Add(Action<T> listener) => AddCall(listener, fromContent: false);
    public void Remove(Action<T> listener) => RemoveCall(listener);
    public void Clear() => _listeners = Array.FindAll(_listeners, static listener => listener.FromContent);
    internal void AddFixed(Action<T> listener) => AddCall(listener, fromContent: true);

    public void Raise(T value)
    {
        foreach (var listener in _listeners)
        {
            if (listener.Call is Action<T> withValue) withValue(value);
            else ((Action)listener.Call)();
        }
    }

    internal void AddCall(Delegate listener, bool fromContent) => _listeners = [.. _listeners, new Listener(listener, fromContent)];

    internal void RemoveCall(Delegate listener)
    {
        int at = Array.FindLastIndex(_listeners, known => known.Call == listener);
        if (at >= 0) _listeners = [.. _listeners[..at], .. _listeners[(at + 1)..]];
    }
}
