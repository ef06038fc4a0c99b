using Common = Corvane.Common.Utils.EnumerableExtensions;

namespace Utils.Extensions.Collections;

/// <summary>Sequence operators that the base library lacks. Those that return a sequence are lazy.</summary>
public static partial class EnumerableExtensions
{
    // The first three are not extension methods, because calls would be ambiguous with those in Corvane.Common.Utils, which do the same.
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] IEnumerable<T>? source) => Common.IsNullOrEmpty(source);

    public static bool NotNullOrEmpty<T>([NotNullWhen(true)] IEnumerable<T>? source) => Common.NotNullOrEmpty(source);

    public static IEnumerable<T> EmptyIfNull<T>(IEnumerable<T>? source) => source ?? [];

    public static IEnumerable<T>? ValueOrDefault<T>(this IEnumerable<T>? source, IEnumerable<T>? @default) =>
        IsNullOrEmpty(source) ? @default : source;

    /// <summary>How often each element occurs.</summary>
    public static Dictionary<TKey, int> ToCountDictionary<TKey>(this IEnumerable<TKey> source) where TKey : notnull
    {
        var counts = new Dictionary<TKey, int>();
        foreach (var element in source) counts[element] = counts.GetValueOrDefault(element) + 1;
        return counts;
    }

    public static Dictionary<TKey, List<TValue>> ToDictionary<TKey, TValue>(this IEnumerable<IGrouping<TKey, TValue>> source)
        where TKey : notnull =>
        source.ToDictionary(group => group.Key, group => group.ToList());

    public static bool None<T>(this IEnumerable<T> source, Func<T, bool> predicate) => !source.Any(predicate);

    public static IOrderedEnumerable<T> OrderBy<T, TKey>(this IEnumerable<T> source, Func<T, TKey> selector, bool ascending) =>
        ascending ? source.OrderBy(selector) : source.OrderByDescending(selector);

    public static IOrderedEnumerable<T> ThenBy<T, TKey>(this IOrderedEnumerable<T> source, Func<T, TKey> selector, bool ascending) =>
        ascending ? source.ThenBy(selector) : source.ThenByDescending(selector);

    /// <summary>The first of the elements with the smallest key.</summary>
    public static TValue MinObject<TValue, TKey>(this IEnumerable<TValue> source, Func<TValue, TKey> selector)
        where TKey : IComparable<TKey> =>
        source.Best(selector, -1);

    /// <summary>The first of the elements with the largest key.</summary>
    public static TValue MaxObject<TValue, TKey>(this IEnumerable<TValue> source, Func<TValue, TKey> selector)
        where TKey : IComparable<TKey> =>
        source.Best(selector, 1);

    public static IEnumerable<T> Except<T>(this IEnumerable<T> source, T valueToExclude) =>
        source.Where(element => !element!.Equals(valueToExclude));

    public static IEnumerable<T> SelectNotNull<T>(this IEnumerable<T?> source) => source.Where(element => element is not null)!;

    static TValue Best<TValue, TKey>(this IEnumerable<TValue> source, Func<TValue, TKey> selector, int wanted)
        where TKey : IComparable<TKey>
    {
        using var cursor = source.GetEnumerator();
        if (!cursor.MoveNext()) throw new InvalidOperationException("Sequence is empty.");
        var best = cursor.Current;
        var bestKey = selector(best);
        while (cursor.MoveNext())
        {
            var key = selector(cursor.Current);
            if (System.Math.Sign(key.CompareTo(bestKey)) != wanted) continue;
            (best, bestKey) = (cursor.Current, key);
        }
        return best;
    }
}
