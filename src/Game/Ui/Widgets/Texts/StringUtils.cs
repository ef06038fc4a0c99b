using System.Text.RegularExpressions;

namespace Hollowmere.Ui;

/// <summary>Checks what players type.</summary>
public static partial class StringUtils
{
    public const string AlphanumericWithSpaces = "AlphanumericWithSpaces", RichTextCharacters = "RichTextCharacters";

    /// <summary>Returns the text without the characters that a filter doesn't allow.</summary>
    public static string? Strip(string? text, string filterType)
    {
        if (string.IsNullOrEmpty(text)) return text;
        if (CreateFilter(filterType) is { } filter) return filter.Replace(text, "");
        Log.Error($"Unknown filter type of '{filterType}'.", nameof(StringUtils));
        return text;
    }

    public static bool ContainsProfanity(IGameModelContext context, string text) => Profanity.IsIn(context, text);

    static Regex? CreateFilter(string filterType) => filterType switch
    {
        AlphanumericWithSpaces => NotAlphanumeric(),
        RichTextCharacters => Markup(),
        _ => null,
    };

    [GeneratedRegex(@"[^a-zA-Z0-9\s]")]
    private static partial Regex NotAlphanumeric();

    [GeneratedRegex("[<>=/]")]
    private static partial Regex Markup();
}
