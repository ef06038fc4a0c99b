namespace Corvane.Common.Utils;

/// <summary>Formats and parses values. Numbers and dates in settings do not depend on the player's language.</summary>
public static class FormatExtensions
{
    public static string FormatTime(this TimeSpan timeSpan) => timeSpan.Format(TimeSpanFormat.HighestTwo);

    public static bool TryParseFloat(this string? value, out float result) =>
        float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out result);

    public static bool TryParseInt(this string? value, out int result) =>
        int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out result);

    public static bool TryParseDateTime(this string? value, out DateTime result) =>
        DateTime.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.None, out result);
}
