namespace Corvane.Common.Utils;

/// <summary>A pool of plain objects.</summary>
public sealed class GenericPool<T>(Action<T>? actionOnGet = null, Action<T>? actionOnRelease = null) where T : new()
{
    readonly Stack<T> _stack = new();

    /// <summary>The number of objects that the pool has created.</summary>
    public int CountAll { get; private set; }
    public int CountInactive => _stack.Count;
    public int CountActive => CountAll - CountInactive;

    public T Get()
    {
        if (!_stack.TryPop(out var element))
        {
            element = new T();
            CountAll++;
        }
        actionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        actionOnRelease?.Invoke(element);
        _stack.Push(element);
    }
}
