/*
 * Checks the whole text against one pattern, then adds up its parts, so that 1d12h gives 36 hours.
 */
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Reads spans of time as people write them: <c>+2h</c>, <c>1d12h</c>, <c>30m</c>, <c>90s</c>.</summary>
static partial class Duration
{
    public static TimeSpan Parse(string text)
    {
        // This check has to come first, because Part only picks out what it knows and would
        // silently skip the rest.
        if (!Form().IsMatch(text)) throw new FormatException($"'{text}' is no time: write it like +2h, 1d12h, 30m or 90s");
        var sum = TimeSpan.Zero;
        foreach (Match part in Part().Matches(text)) sum += Values.Number(part.Groups[1].Value) * Unit(part.Groups[2].Value);
        return sum;
    }

    /// <summary>
    /// Form lets only d, h, m and s through, so the last case means seconds.
    /// </summary>
    static TimeSpan Unit(string letter) => letter switch
    {
        "d" => TimeSpan.FromDays(1),
        "h" => TimeSpan.FromHours(1),
        "m" => TimeSpan.FromMinutes(1),
        _ => TimeSpan.FromSeconds(1),
    };

    [GeneratedRegex(@"^\+?(\d+(\.\d+)?[dhms])+$")]
    private static partial Regex Form();

    [GeneratedRegex(@"(\d+(?:\.\d+)?)([dhms])")]
    private static partial Regex Part();
}
