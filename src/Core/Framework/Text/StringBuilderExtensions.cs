using System.Text;

namespace Utils.Extensions.Text;

public static class StringBuilderExtensions
{
    public static StringBuilder Prepend<T>(this StringBuilder builder, T value) => builder.Insert(0, value?.ToString());

    public static StringBuilder AppendIf<T>(this StringBuilder builder, Predicate<T> predicate, T value) =>
        predicate(value) ? builder.Append(value) : builder;

    public static StringBuilder AppendIf<T>(this StringBuilder builder, Predicate<T> predicate, params IEnumerable<T> values)
    {
        foreach (var value in values) builder.AppendIf(predicate, value);
        return builder;
    }
}
