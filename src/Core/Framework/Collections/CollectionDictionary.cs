namespace Utils.Collections;

/// <summary>
/// Maps each key to a collection of values. A collection that becomes empty is removed together with its key and reused for another one, so
/// do not use a collection after its key is gone.
/// </summary>
public abstract partial class CollectionDictionary<TKey, TCollection, TValue>
    where TKey : notnull
    where TCollection : class, ICollection<TValue>, new()
{
    readonly Dictionary<TKey, TCollection> _data;

    protected CollectionDictionary(int capacity = 0, IEqualityComparer<TKey>? comparer = null) => _data = new(capacity, comparer);

    /// <summary>The number of keys.</summary>
    public int Count => _data.Count;
    public bool IsReadOnly => false;
    public Dictionary<TKey, TCollection>.KeyCollection Keys => _data.Keys;
    public Dictionary<TKey, TCollection>.ValueCollection Values => _data.Values;

    /// <summary>Setting a new key stores a copy of the collection. Setting an existing key changes nothing.</summary>
    public TCollection this[TKey key]
    {
        get => _data[key];
        set => GetOrAdd(key, value);
    }

    public void Add(TKey key, TValue value) => GetOrAdd(key).Add(value);

    public void Add(TKey key, params TValue[] values) => Add(key, (IEnumerable<TValue>)values);

    public void Add(TKey key, IEnumerable<TValue> values)
    {
        var collection = GetOrAdd(key);
        foreach (var value in values) collection.Add(value);
    }

    public bool Remove(TKey key)
    {
        if (!_data.Remove(key, out var collection)) return false;
        DestroyCollection(collection);
        return true;
    }

    public bool Remove(TKey key, TValue value)
    {
        if (!_data.TryGetValue(key, out var collection) || !collection.Remove(value)) return false;
        if (collection.Count == 0) Remove(key);
        return true;
    }

    /// <summary>Removes the key only if it has this very collection, which then belongs to the caller.</summary>
    public bool Remove(KeyValuePair<TKey, TCollection> item) => Contains(item) && _data.Remove(item.Key);

    public void Clear()
    {
        foreach (var collection in _data.Values) DestroyCollection(collection);
        _data.Clear();
    }

    public TCollection GetOrAdd(TKey key) => _data.TryGetValue(key, out var collection) ? collection : _data[key] = CreateCollection();

    protected TCollection GetOrAdd(TKey key, TCollection values) =>
        _data.TryGetValue(key, out var collection) ? collection : _data[key] = CreateCollection(values);

    public bool ContainsKey(TKey key) => _data.ContainsKey(key);

    public bool Contains(KeyValuePair<TKey, TCollection> item) =>
        _data.TryGetValue(item.Key, out var collection) && EqualityComparer<TCollection>.Default.Equals(collection, item.Value);

    public bool TryGet(TKey key, [MaybeNullWhen(false)] out TCollection collection) => _data.TryGetValue(key, out collection);

    public Dictionary<TKey, TCollection>.Enumerator GetEnumerator() => _data.GetEnumerator();

    protected abstract TCollection CreateCollection();
    protected abstract TCollection CreateCollection(TCollection source);
    protected abstract void DestroyCollection(TCollection collection);
}
