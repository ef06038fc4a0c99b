namespace Corvane.Common.Utils;

/// <summary>
/// Maps each key to a collection of values. <see cref="Get"/> creates a missing collection. Keys are only removed explicitly.
/// </summary>
public class CollectionDictionary<TKey, TCollection, TValue> : IEnumerable<KeyValuePair<TKey, TCollection>>
    where TKey : notnull
    where TCollection : ICollection<TValue>, new()
{
    readonly Dictionary<TKey, TCollection> _data;

    public CollectionDictionary(int capacity = 0, IEqualityComparer<TKey>? comparer = null) => _data = new(capacity, comparer);

    public CollectionDictionary(IEqualityComparer<TKey>? comparer) : this(0, comparer) { }

    /// <summary>Copies the dictionary, but shares the collections with the source.</summary>
    public CollectionDictionary(CollectionDictionary<TKey, TCollection, TValue> source, IEqualityComparer<TKey>? comparer = null) =>
        _data = new(source._data, comparer);

    public Dictionary<TKey, TCollection>.KeyCollection Keys => _data.Keys;
    public Dictionary<TKey, TCollection>.ValueCollection Values => _data.Values;

    /// <summary>The number of keys.</summary>
    public int Count => _data.Count;

    public TCollection this[TKey key]
    {
        get => _data[key];
        set => _data[key] = value;
    }

    public void Add(TKey key, TValue value) => Get(key).Add(value);

    public void Add(TKey key, TCollection collection) => _data[key] = collection;

    public TCollection Get(TKey key) => _data.TryGetValue(key, out var collection) ? collection : _data[key] = CreateCollection();

    public bool Remove(TKey key) => _data.Remove(key);

    public bool Remove(TKey key, TValue value) => Get(key).Remove(value);

    public void Clear() => _data.Clear();

    public bool ContainsKey(TKey key) => _data.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TCollection value) => _data.TryGetValue(key, out value);

    public virtual IEnumerator<KeyValuePair<TKey, TCollection>> GetEnumerator() => _data.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected virtual TCollection CreateCollection() => new();
}

public class ListDictionary<TKey, TValue> : CollectionDictionary<TKey, List<TValue>, TValue> where TKey : notnull;

public class HashSetDictionary<TKey, TValue> : CollectionDictionary<TKey, HashSet<TValue>, TValue> where TKey : notnull
{
    readonly IEqualityComparer<TValue>? _comparer;

    public HashSetDictionary(int capacity = 0, IEqualityComparer<TKey>? keyComparer = null, IEqualityComparer<TValue>? valueComparer = null)
        : base(capacity, keyComparer) => _comparer = valueComparer;

    public HashSetDictionary(HashSetDictionary<TKey, TValue> source, IEqualityComparer<TKey>? keyComparer = null,
        IEqualityComparer<TValue>? valueComparer = null) : base(source, keyComparer) => _comparer = valueComparer;

    protected override HashSet<TValue> CreateCollection() => new(_comparer);
}
