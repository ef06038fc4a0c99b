namespace Corvane.Common.Utils;

public static class HashSetExtensions
{
    public static void AddRange<T>(this HashSet<T> hashSet, IEnumerable<T>? collection)
    {
        foreach (var item in collection ?? []) hashSet.Add(item);
    }

    public static void RemoveRange<T>(this HashSet<T> hashSet, IEnumerable<T>? collection)
    {
        foreach (var item in collection ?? []) hashSet.Remove(item);
    }
}
