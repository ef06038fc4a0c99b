namespace Corvane.Common.Utils;

public static class HashSetExtensions
{
    /// <summary>Whether every element was new.</summary>
    public static bool AddRange<T>(this HashSet<T> hashSet, IEnumerable<T>? collection)
    {
        bool all = collection is not null;
        foreach (var item in collection ?? []) all &= hashSet.Add(item);
        return all;
    }

    /// <summary>Whether every element was there.</summary>
    public static bool RemoveRange<T>(this HashSet<T> hashSet, IEnumerable<T>? collection)
    {
        bool all = collection is not null;
        foreach (var item in collection ?? []) all &= hashSet.Remove(item);
        return all;
    }
}
