namespace Corvane.Common.Utils;

public static class EnumerableExtensions
{
    /// <summary>Enumerates at most one element, and none if the source knows its count.</summary>
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IEnumerable<T>? source) => source switch
    {
        null => true,
        string text => text.Length == 0,
        ICollection<T> collection => collection.Count == 0,
        ICollection collection => collection.Count == 0,
        _ => !source.Any(),
    };

    public static bool NotNullOrEmpty<T>([NotNullWhen(true)] this IEnumerable<T>? source) => !source.IsNullOrEmpty();

    public static IEnumerable<T> EmptyIfNull<T>(this IEnumerable<T>? source) => source ?? [];
}
