using System.Reflection;

namespace Engine;

/// <summary>The part of a signal that is the same whatever value it carries. Reading and copying content need it.</summary>
public abstract class SignalBase
{
    /// <summary>The values that a listener named in content may take.</summary>
    internal abstract Type[] ParameterTypes { get; }
    internal abstract void AddFixed(object target, MethodInfo method);
    internal abstract void CopyFixed(SignalBase from, Func<object, object> aim);
}

/// <summary>Listeners of one event of a component. <see cref="Clear"/> doesn't remove those that a template names.</summary>
public sealed class Signal : SignalBase
{
    readonly List<Action> _listeners = [], _fixed = [];

    public void Add(Action listener) => _listeners.Add(listener);
    public void Remove(Action listener) => _listeners.Remove(listener);
    public void Clear() => _listeners.Clear();

    /// <summary>
    /// Calls each listener that is there at the start, unless it is removed before its turn. Listeners may be added and removed meanwhile.
    /// </summary>
    public void Raise()
    {
        for (int i = 0; i < _fixed.Count; i++) _fixed[i]();
        Listeners.Call(_listeners, static (listener, _) => listener(), 0);
    }

    internal override Type[] ParameterTypes => [];
    internal override void AddFixed(object target, MethodInfo method) => _fixed.Add(method.CreateDelegate<Action>(target));

    internal override void CopyFixed(SignalBase from, Func<object, object> aim)
    {
        _fixed.Clear();
        foreach (var listener in ((Signal)from)._fixed) AddFixed(aim(listener.Target!), listener.Method);
    }
}

/// <summary>A signal that gives its listeners a value.</summary>
public sealed class Signal<T> : SignalBase
{
    readonly List<Action<T>> _listeners = [];
    readonly List<(object Target, MethodInfo Method, Action<T> Call)> _fixed = [];

    public void Add(Action<T> listener) => _listeners.Add(listener);
    public void Remove(Action<T> listener) => _listeners.Remove(listener);
    public void Clear() => _listeners.Clear();

    public void Raise(T value)
    {
        for (int i = 0; i < _fixed.Count; i++) _fixed[i].Call(value);
        Listeners.Call(_listeners, static (listener, value) => listener(value), value);
    }

    internal override Type[] ParameterTypes => [typeof(T)];

    internal override void AddFixed(object target, MethodInfo method)
    {
        if (method.GetParameters().Length > 0)
        {
            _fixed.Add((target, method, method.CreateDelegate<Action<T>>(target)));
            return;
        }
        var plain = method.CreateDelegate<Action>(target);
        _fixed.Add((target, method, _ => plain()));
    }

    internal override void CopyFixed(SignalBase from, Func<object, object> aim)
    {
        _fixed.Clear();
        foreach (var (target, method, _) in ((Signal<T>)from)._fixed) AddFixed(aim(target), method);
    }
}

/// <summary>Calls the listeners of a list that may change during the calls, without copying the list.</summary>
static class Listeners
{
    public static void Call<TListener, TValue>(List<TListener> listeners, Action<TListener, TValue> call, TValue value)
        where TListener : Delegate
    {
        int left = listeners.Count;
        for (int i = 0; i < listeners.Count && left > 0; left--)
        {
            var listener = listeners[i];
            call(listener, value);
            // A listener that has removed itself has left its index to the next one.
            if (i < listeners.Count && listeners[i] == listener) i++;
        }
    }
}
