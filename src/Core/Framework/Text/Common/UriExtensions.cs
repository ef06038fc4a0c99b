using System.Text.RegularExpressions;

namespace Corvane.Common.Utils;

public static partial class UriExtensions
{
    /// <summary>Names and values as they stand, without decoding; a parameter without a value is skipped.</summary>
    public static IReadOnlyDictionary<string, string> ParseQueryString(this Uri uri) =>
        Parameter().Matches(uri.Query).ToDictionary(match => match.Groups[1].Value, match => match.Groups[2].Value);

    /// <summary>Escapes nothing.</summary>
    public static string AppendQueryParam(this string url, string name, string value) =>
        $"{url}{(url.Contains('?') ? '&' : '?')}{name}={value}";

    [GeneratedRegex(@"[?&](\w[\w.]*)=([^?&]+)")]
    private static partial Regex Parameter();
}

public static class HttpExtensions
{
    public static bool IsSuccessStatusCode(long statusCode) => statusCode is >= 200 and < 300;
}
