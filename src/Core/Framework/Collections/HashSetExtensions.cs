using Common = Corvane.Common.Utils.HashSetExtensions;

namespace Utils.Extensions.Collections;

public static class HashSetExtensions
{
    public static HashSet<T> WithItem<T>(this HashSet<T> hashSet, T item)
    {
        hashSet.Add(item);
        return hashSet;
    }

    public static HashSet<T> WithItems<T>(this HashSet<T> hashSet, params T[]? items) => hashSet.WithItems((IEnumerable<T>?)items);

    public static HashSet<T> WithItems<T>(this HashSet<T> hashSet, IEnumerable<T>? items)
    {
        AddRange(hashSet, items);
        return hashSet;
    }

    // Not extension methods, because calls would be ambiguous with those in Corvane.Common.Utils, which do the same.
    public static bool AddRange<T>(HashSet<T> hashSet, IEnumerable<T>? source) => Common.AddRange(hashSet, source);

    public static bool RemoveRange<T>(HashSet<T> hashSet, IEnumerable<T>? source) => Common.RemoveRange(hashSet, source);
}
