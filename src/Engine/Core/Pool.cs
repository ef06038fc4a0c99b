namespace Engine;

/// <summary>Keeps objects for their next use. Callable from every thread.</summary>
/// <param name="create">Makes one when none is idle.</param>
/// <param name="onRelease">Makes it ready for its next user.</param>
/// <param name="maxIdle">More than these are left to the garbage collector.</param>
public sealed class Pool<T>(Func<T> create, Action<T>? onRelease = null, int maxIdle = 10_000) where T : class
{
    readonly Lock _gate = new();
    readonly Stack<T> _idle = new();

    public T Get()
    {
        lock (_gate)
            if (_idle.TryPop(out var item)) return item;
        return create();
    }

    /// <summary>Takes one for a scope: disposing the result gives it back.</summary>
    public Loan Get(out T item) => new(this, item = Get());

    public void Release(T item)
    {
        onRelease?.Invoke(item);
        lock (_gate)
        {
            if (_idle.Contains(item)) throw new InvalidOperationException("This object was given back to its pool already.");
            if (_idle.Count < maxIdle) _idle.Push(item);
        }
    }

    public readonly struct Loan(Pool<T> pool, T item) : IDisposable
    {
        public void Dispose() => pool.Release(item);
    }
}

/// <summary>Lists for the length of a method, without garbage.</summary>
public static class ListPool<T>
{
    static readonly Pool<List<T>> Lists = new(static () => [], static list => list.Clear());

    public static List<T> Get() => Lists.Get();

    public static Pool<List<T>>.Loan Get(out List<T> list) => Lists.Get(out list);

    public static void Release(List<T> list) => Lists.Release(list);
}
