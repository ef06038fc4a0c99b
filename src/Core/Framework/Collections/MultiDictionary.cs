namespace Utils.Collections;

/// <summary>Finds a value by a pair of keys.</summary>
public class MultiDictionary<TOuterKey, TInnerKey, TValue>(
    int capacity = 0, IEqualityComparer<TOuterKey>? outerKeyComparer = null, IEqualityComparer<TInnerKey>? innerKeyComparer = null)
    : CollectionDictionary<TOuterKey, Dictionary<TInnerKey, TValue>, KeyValuePair<TInnerKey, TValue>>(capacity, outerKeyComparer)
    where TOuterKey : notnull
    where TInnerKey : notnull
{
    readonly Stack<Dictionary<TInnerKey, TValue>> _pool = new();

    /// <summary>Returns the default value for an unknown outer key, but throws for an unknown inner key.</summary>
    public TValue? this[TOuterKey outerKey, TInnerKey innerKey]
    {
        get => TryGet(outerKey, out var inner) ? inner[innerKey] : default;
        set => GetOrAdd(outerKey)[innerKey] = value!;
    }

    public void Add(TOuterKey outerKey, TInnerKey innerKey, TValue value) => GetOrAdd(outerKey).Add(innerKey, value);

    public void Add(TOuterKey outerKey, (TInnerKey innerKey, TValue value) tuple) => Add(outerKey, tuple.innerKey, tuple.value);

    public void Add(TOuterKey outerKey, params (TInnerKey innerKey, TValue value)[] tuples) =>
        Add(outerKey, (IEnumerable<(TInnerKey innerKey, TValue value)>)tuples);

    public void Add(TOuterKey outerKey, IEnumerable<(TInnerKey innerKey, TValue value)> tuples)
    {
        var inner = GetOrAdd(outerKey);
        foreach (var (innerKey, value) in tuples) inner.Add(innerKey, value);
    }

    /// <summary>Keeps the outer key, even if it has no inner keys left.</summary>
    public bool Remove(TOuterKey outerKey, TInnerKey innerKey) => TryGet(outerKey, out var inner) && inner.Remove(innerKey);

    protected override Dictionary<TInnerKey, TValue> CreateCollection() => _pool.TryPop(out var idle) ? idle : new(innerKeyComparer);

    protected override Dictionary<TInnerKey, TValue> CreateCollection(Dictionary<TInnerKey, TValue> source)
    {
        var inner = CreateCollection();
        foreach (var (key, value) in source) inner.Add(key, value);
        return inner;
    }

    protected override void DestroyCollection(Dictionary<TInnerKey, TValue> collection)
    {
        collection.Clear();
        _pool.Push(collection);
    }
}
