namespace Utils.Collections;

/// <summary>Implements the dictionary from keys to collections.</summary>
public abstract partial class CollectionDictionary<TKey, TCollection, TValue> : IDictionary<TKey, TCollection>
{
    ICollection<TKey> IDictionary<TKey, TCollection>.Keys => _data.Keys;
    ICollection<TCollection> IDictionary<TKey, TCollection>.Values => _data.Values;

    /// <summary>Adds the values to those of an existing key instead of throwing.</summary>
    void IDictionary<TKey, TCollection>.Add(TKey key, TCollection value) => Add(key, (IEnumerable<TValue>)value);

    bool IDictionary<TKey, TCollection>.TryGetValue(TKey key, [MaybeNullWhen(false)] out TCollection value) => TryGet(key, out value);

    void ICollection<KeyValuePair<TKey, TCollection>>.Add(KeyValuePair<TKey, TCollection> item) => GetOrAdd(item.Key, item.Value);

    public void CopyTo(KeyValuePair<TKey, TCollection>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<TKey, TCollection>>)_data).CopyTo(array, arrayIndex);

    IEnumerator<KeyValuePair<TKey, TCollection>> IEnumerable<KeyValuePair<TKey, TCollection>>.GetEnumerator() => _data.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => _data.GetEnumerator();
}
