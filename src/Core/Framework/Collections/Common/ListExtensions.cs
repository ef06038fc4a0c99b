using Utils.Extensions.Collections;

namespace Corvane.Common.Utils;

public static class ListExtensions
{
    public static List<T> EmptyIfNull<T>(this List<T>? list) => list ?? [];

    public static bool IsWithinBounds<T>(this List<T> list, int index) => list.IsIndexInRange(index);

    public static void Shuffle<T>(this IList<T> list)
    {
        for (int last = list.Count - 1; last > 0; last--)
        {
            int other = Rng.Range(0, last + 1);
            (list[last], list[other]) = (list[other], list[last]);
        }
    }

    /// <summary>Returns a random element, or the default value if the list is empty.</summary>
    public static T? Random<T>(this IList<T> list) => list.Count == 0 ? default : list[Rng.Range(0, list.Count)];
}
