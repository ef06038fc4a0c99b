namespace Corvane.Common.Utils;

public static class CollectionExtensions
{
    /// <summary>Returns the index of the first element that matches, or -1.</summary>
    public static int IndexOf<T>(this IEnumerable<T> collection, Func<T, bool> predicate)
    {
        int index = 0;
        foreach (var element in collection)
        {
            if (predicate(element)) return index;
            index++;
        }
        return -1;
    }
}
