namespace Corvane.Common.Utils;

public static class ArrayExtensions
{
    public static T[] EmptyIfNull<T>(this T[]? array) => array ?? [];

    public static T GetRandom<T>(this T[] array) => array[Rng.Range(0, array.Length)];

    public static bool IsWithinBounds<T>(this T[] array, int index) => (uint)index < (uint)array.Length;

    public static bool TryGet<T>(this T[] array, int index, [MaybeNullWhen(false)] out T item)
    {
        bool found = array.IsWithinBounds(index);
        item = found ? array[index] : default;
        return found;
    }
}
