using Utils.Extensions.Collections;

namespace Utils.Collections;

public class HashSetDictionary<TKey, TValue>(
    int capacity = 0, IEqualityComparer<TKey>? keyComparer = null, IEqualityComparer<TValue>? valueComparer = null)
    : CollectionDictionary<TKey, HashSet<TValue>, TValue>(capacity, keyComparer) where TKey : notnull
{
    readonly Stack<HashSet<TValue>> _pool = new();

    protected override HashSet<TValue> CreateCollection() => _pool.TryPop(out var idle) ? idle : new(valueComparer);

    protected override HashSet<TValue> CreateCollection(HashSet<TValue> source) =>
        CreateCollection().WithItems((IEnumerable<TValue>)source);

    protected override void DestroyCollection(HashSet<TValue> collection)
    {
        collection.Clear();
        _pool.Push(collection);
    }
}
