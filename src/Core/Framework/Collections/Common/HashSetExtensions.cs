namespace Corvane.Common.Utils;

public static class HashSetExtensions
{
    /// <summary>Returns whether all elements were new.</summary>
    public static bool AddRange<T>(this HashSet<T> hashSet, IEnumerable<T>? collection)
    {
        bool all = collection is not null;
        foreach (var item in collection ?? []) all &= hashSet.Add(item);
        return all;
    }

    /// <summary>Returns whether the set contained all elements.</summary>
    public static bool RemoveRange<T>(this HashSet<T> hashSet, IEnumerable<T>? collection)
    {
        bool all = collection is not null;
        foreach (var item in collection ?? []) all &= hashSet.Remove(item);
        return all;
    }
}
