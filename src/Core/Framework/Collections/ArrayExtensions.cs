namespace Utils.Extensions.Collections;

public static class ArrayExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this T[]? array) => array is null || array.Length == 0;

    public static bool NotNullOrEmpty<T>([NotNullWhen(true)] this T[]? array) => !array.IsNullOrEmpty();

    /// <summary>Not an extension method, because calls would be ambiguous with the one in <see cref="Corvane.Common.Utils"/>.</summary>
    public static T[] EmptyIfNull<T>(T[]? array) => array ?? [];

    public static T[]? NullIfEmpty<T>(this T[]? array) => array.IsNullOrEmpty() ? null : array;

    public static int IndexOf<T>(this T[] array, T value) => Array.IndexOf(array, value);

    public static int IndexOf<T>(this T[] array, T value, int startIndex) => Array.IndexOf(array, value, startIndex);

    public static int IndexOf<T>(this T[] array, T value, int startIndex, int count) => Array.IndexOf(array, value, startIndex, count);

    public static bool IsOutOfBounds<T>(this T[] array, int index) => !array.IsIndexInRange(index);

    public static bool IsIndexInRange<T>(this T[] array, int index) => (uint)index < (uint)array.Length;

    public static bool TryGetValue<T>(this T[] array, int index, [MaybeNullWhen(false)] out T value)
    {
        bool found = array.IsIndexInRange(index);
        value = found ? array[index] : default;
        return found;
    }

    public static T[] FillBy<T>(this T[] array, Func<int, T> valueFactory)
    {
        for (int i = 0; i < array.Length; i++) array[i] = valueFactory(i);
        return array;
    }

    public static T[] Swap<T>(this T[] array, int index1, int index2)
    {
        (array[index1], array[index2]) = (array[index2], array[index1]);
        return array;
    }

    /// <summary>Changes nothing when an index is out of bounds.</summary>
    public static T[] SafeSwap<T>(this T[] array, int index1, int index2) =>
        array.IsIndexInRange(index1) && array.IsIndexInRange(index2) ? array.Swap(index1, index2) : array;
}
