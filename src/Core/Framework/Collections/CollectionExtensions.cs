namespace Utils.Extensions.Collections;

public static class CollectionExtensions
{
    public static ICollection<T>? NullIfEmpty<T>(this ICollection<T>? collection) => collection is { Count: > 0 } ? collection : null;
}
