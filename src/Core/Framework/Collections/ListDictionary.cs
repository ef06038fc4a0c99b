namespace Utils.Collections;

/// <summary>Takes its lists from the shared <see cref="ListPool{T}"/>.</summary>
public class ListDictionary<TKey, TValue> : CollectionDictionary<TKey, List<TValue>, TValue> where TKey : notnull
{
    protected override List<TValue> CreateCollection() => ListPool<TValue>.Get();

    protected override List<TValue> CreateCollection(List<TValue> source)
    {
        var list = CreateCollection();
        list.AddRange(source);
        return list;
    }

    protected override void DestroyCollection(List<TValue> collection) => ListPool<TValue>.Release(collection);
}
