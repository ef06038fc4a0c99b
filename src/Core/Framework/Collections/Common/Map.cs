namespace Corvane.Common.Utils;

public interface IReadOnlyMap<T1, T2>
{
    T2 this[T1 t1] { get; }
    T1 this[T2 t2] { get; }
    IEnumerable<T1> Keys { get; }
    IEnumerable<T2> Values { get; }
    bool ContainsKey(T1 t1);
    bool ContainsKey(T2 t2);
}

/// <summary>A dictionary that finds each of two things by the other.</summary>
public class Map<T1, T2> : IReadOnlyMap<T1, T2>, IEnumerable<(T1, T2)> where T1 : notnull where T2 : notnull
{
    readonly Dictionary<T1, T2> _forward = [];
    readonly Dictionary<T2, T1> _reverse = [];

    public T2 this[T1 t1] => _forward[t1];
    public T1 this[T2 t2] => _reverse[t2];
    public Dictionary<T1, T2>.KeyCollection Keys => _forward.Keys;       // the concrete type: enumerating an interface would allocate
    public Dictionary<T2, T1>.KeyCollection Values => _reverse.Keys;
    IEnumerable<T1> IReadOnlyMap<T1, T2>.Keys => Keys;
    IEnumerable<T2> IReadOnlyMap<T1, T2>.Values => Values;

    public bool ContainsKey(T1 t1) => _forward.ContainsKey(t1);
    public bool ContainsKey(T2 t2) => _reverse.ContainsKey(t2);

    public void Add(T1 t1, T2 t2)
    {
        if (_reverse.ContainsKey(t2)) throw new ArgumentException($"An item with the same key has already been added. Key: {t2}", nameof(t2));
        _forward.Add(t1, t2);
        _reverse.Add(t2, t1);
    }

    public void Remove(T1 t1)
    {
        _reverse.Remove(_forward[t1]);
        _forward.Remove(t1);
    }

    public void Remove(T2 t2) => Remove(_reverse[t2]);

    public void Clear()
    {
        _forward.Clear();
        _reverse.Clear();
    }

    public IEnumerator<(T1, T2)> GetEnumerator()
    {
        foreach (var (t1, t2) in _forward) yield return (t1, t2);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
