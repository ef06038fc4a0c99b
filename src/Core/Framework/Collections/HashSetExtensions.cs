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
        hashSet.AddRange(items);
        return hashSet;
    }

    /// <summary>Whether every element was new.</summary>
    public static bool AddRange<T>(this HashSet<T> hashSet, IEnumerable<T>? source)
    {
        bool all = source is not null;
        foreach (var item in source ?? []) all &= hashSet.Add(item);
        return all;
    }

    /// <summary>Whether every element was there.</summary>
    public static bool RemoveRange<T>(this HashSet<T> hashSet, IEnumerable<T>? source)
    {
        bool all = source is not null;
        foreach (var item in source ?? []) all &= hashSet.Remove(item);
        return all;
    }
}
