namespace Corvane.Common.Utils;

public static class StringExtensions
{
    [return: NotNullIfNotNull(nameof(input))]
    public static string? RemoveWhitespace(this string? input) =>
        input is null ? null : string.Concat(input.Where(character => !char.IsWhiteSpace(character)));

    public static string? NullIfEmpty(this string? str) => string.IsNullOrEmpty(str) ? null : str;

    public static string ValueOrDefault(this string? str, string defaultValue) => string.IsNullOrEmpty(str) ? defaultValue : str;

    public static string EmptyIfNull(this string? str) => str ?? "";
}
