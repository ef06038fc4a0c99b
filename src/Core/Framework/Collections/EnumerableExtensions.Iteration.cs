namespace Utils.Extensions.Collections;

public static partial class EnumerableExtensions
{
    /// <summary>Runs the action on each element when that element is enumerated, not before.</summary>
    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> source, Action<T> action)
    {
        foreach (var element in source)
        {
            action(element);
            yield return element;
        }
    }

    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> source, Action<T, int> action)
    {
        int index = 0;
        foreach (var element in source)
        {
            action(element, index++);
            yield return element;
        }
    }

    public static IEnumerable<TResult> ForEach<TValue, TResult>(this IEnumerable<TValue> source, Func<TValue, TResult> function)
    {
        foreach (var element in source) yield return function(element);
    }

    public static IEnumerable<TResult> ForEach<TValue, TResult>(this IEnumerable<TValue> source, Func<TValue, int, TResult> function)
    {
        int index = 0;
        foreach (var element in source) yield return function(element, index++);
    }

    /// <summary>The elements at positions 0, 2, 4 …</summary>
    public static IEnumerable<T> Even<T>(this IEnumerable<T> source) => source.EveryFrom(start: 1, count: 2);

    /// <summary>The elements at positions 1, 3, 5 …</summary>
    public static IEnumerable<T> Odd<T>(this IEnumerable<T> source) => source.Every(2);

    /// <summary>Each count-th element; none for a count of 0 or less.</summary>
    public static IEnumerable<T> Every<T>(this IEnumerable<T> source, int count) => source.EveryFrom(start: 0, count);

    /// <summary>Returns all elements in random order, in a new order for each enumeration.</summary>
    public static IEnumerable<T> Shuffle<T>(this IEnumerable<T> source)
    {
        using var loan = ListPool<T>.Get(out var rest);
        rest.AddRange(source);
        while (rest.Count > 0)
        {
            int at = Rng.Range(0, rest.Count);
            var element = rest[at];
            rest.RemoveAt(at);
            yield return element;
        }
    }

    static IEnumerable<T> EveryFrom<T>(this IEnumerable<T> source, int start, int count)
    {
        int counter = start;
        foreach (var element in source)
        {
            if (++counter != count) continue;
            counter = 0;
            yield return element;
        }
    }
}
