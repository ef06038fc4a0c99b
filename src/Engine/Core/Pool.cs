namespace Engine;

/// <summary>Keeps objects for their next use. Callable from every thread.</summary>
/// <param name="create">Creates an object when the pool has none left.</param>
/// <param name="onRelease">Prepares a returned object for its next use.</param>
/// <param name="maxIdle">How many unused objects are kept. Any more are left to the garbage collector.</param>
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

    /// <summary>Takes an object for a scope. Disposing the result gives the object back to the pool.</summary>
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

/// <summary>Lends lists to methods, which then needn't allocate them.</summary>
public static class ListPool<T>
{
    static readonly Pool<List<T>> Lists = new(static () => [], static list => list.Clear());

    public static List<T> Get() => Lists.Get();

    public static Pool<List<T>>.Loan Get(out List<T> list) => Lists.Get(out list);

    public static void Release(List<T> list) => Lists.Release(list);
}
