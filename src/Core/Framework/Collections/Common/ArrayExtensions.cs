using Utils.Extensions.Collections;

namespace Corvane.Common.Utils;

public static class ArrayExtensions
{
    public static T[] EmptyIfNull<T>(this T[]? array) => array ?? [];

    public static T GetRandom<T>(this T[] array) => array[Rng.Range(0, array.Length)];

    public static bool IsWithinBounds<T>(this T[] array, int index) => array.IsIndexInRange(index);

    public static bool TryGet<T>(this T[] array, int index, [MaybeNullWhen(false)] out T item) => array.TryGetValue(index, out item);
}
