namespace Utils.Extensions.Collections;

public static class ListExtensions
{
    public static bool IsOutOfBounds<T>(this IList<T> list, int index) => !list.IsIndexInRange(index);

    public static bool IsIndexInRange<T>(this IList<T> list, int index) => (uint)index < (uint)list.Count;

    public static bool TryGetValue<T>(this IList<T> list, int index, [MaybeNullWhen(false)] out T value)
    {
        bool found = list.IsIndexInRange(index);
        value = found ? list[index] : default;
        return found;
    }

    public static T? GetOrDefault<T>(this IList<T> list, int index, T? @default = default) =>
        list.IsIndexInRange(index) ? list[index] : @default;

    public static IList<T> WithItem<T>(this IList<T> list, T item)
    {
        list.Add(item);
        return list;
    }

    public static List<T> WithItems<T>(this List<T> list, params T[] items) => list.WithItems((IEnumerable<T>)items);

    public static List<T> WithItems<T>(this List<T> list, IEnumerable<T> items)
    {
        list.AddRange(items);
        return list;
    }

    /// <summary>Removes an item without moving those behind it: the last one fills the gap.</summary>
    public static bool FastRemove<T>(this IList<T> list, T item)
    {
        int index = list.IndexOf(item);
        if (index < 0) return false;
        list.FastRemoveAt(index);
        return true;
    }

    /// <summary>Not an overload of <c>FastRemove</c>, which would be ambiguous for a list of integers.</summary>
    public static void FastRemoveAt<T>(this IList<T> list, int index)
    {
        int last = list.Count - 1;
        if (index != last) list[index] = list[last];
        list.RemoveAt(last);
    }

    public static IList<T> FillBy<T>(this IList<T> list, Func<int, T> valueFactory)
    {
        for (int i = 0; i < list.Count; i++) list[i] = valueFactory(i);
        return list;
    }

    public static IList<T> Swap<T>(this IList<T> list, int index1, int index2)
    {
        (list[index1], list[index2]) = (list[index2], list[index1]);
        return list;
    }

    /// <summary>Changes nothing when an index is out of bounds.</summary>
    public static IList<T> SafeSwap<T>(this IList<T> list, int index1, int index2) =>
        list.IsIndexInRange(index1) && list.IsIndexInRange(index2) ? list.Swap(index1, index2) : list;

    /// <summary>Swaps the first occurrences of two items. Changes nothing if one is missing.</summary>
    public static IList<T> Swap<T>(this IList<T> list, T item1, T item2) => list.SafeSwap(list.IndexOf(item1), list.IndexOf(item2));
}
