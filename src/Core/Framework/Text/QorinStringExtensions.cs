using System.Text.RegularExpressions;

namespace Corvane.Qorin.Utils;

public static partial class StringExtensions
{
    /// <summary>"maxSpeed" becomes "max_speed".</summary>
    public static string ToUnderscoreCase(this string s) =>
        string.Join('_', Word().Matches(s).Select(match => match.Value)).ToLower(CultureInfo.CurrentCulture);

    /// <summary>The first whole number in the text.</summary>
    public static int ExtractInteger(this string input, int defaultValue) =>
        int.TryParse(IntegerPattern().Match(input).Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)
            ? number
            : defaultValue;

    public static int ValueOrDefault(this string? str, int defaultValue) =>
        string.IsNullOrEmpty(str) ? defaultValue : str.ExtractInteger(defaultValue);

    /// <summary>Trims the text and replaces other whitespace by single spaces.</summary>
    public static string RemoveExtraWhitespace(this string str) => Whitespace().Replace(str.Trim(), " ");

    public static string ToSpriteTag(this string spriteName) => $"<sprite name=\"{spriteName}\">";
    public static string Lowercase(this string text) => $"<lowercase>{text}</lowercase>";
    public static string NoBreak(this string text) => $"<nobr>{text}</nobr>";

    /// <summary>The same on every run and device, unlike the base library's.</summary>
    public static int GetDeterministicHashCode(this string str)
    {
        const int start = 5381 * 65537, factor = 1566083941;
        unchecked
        {
            int even = start, odd = start;
            for (int i = 0; i < str.Length; i += 2)
            {
                even = (even * 33) ^ str[i];
                if (i + 1 < str.Length) odd = (odd * 33) ^ str[i + 1];
            }
            return even + odd * factor;
        }
    }

    [GeneratedRegex(@"([A-Z][a-z]+)|(\d*[a-z]+)|(\d+[A-Z]?(?=[A-Z][a-z]+|$))|(\d+)|([A-Z]+(?=[A-Z][a-z]+))|([A-Z]+)")]
    private static partial Regex Word();

    [GeneratedRegex(@"([+-]?\d+)")]
    private static partial Regex IntegerPattern();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Whitespace();
}
