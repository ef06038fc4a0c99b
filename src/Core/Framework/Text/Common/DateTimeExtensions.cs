namespace Corvane.Common.Utils;

public static class DateTimeExtensions
{
    /// <param name="date">Keeps its kind.</param>
    /// <param name="resolution">In ticks.</param>
    public static DateTime Truncate(this DateTime date, long resolution) => new(date.Ticks - date.Ticks % resolution, date.Kind);

    /// <summary>As times travel to the server.</summary>
    public static DateTime TruncateToSeconds(this DateTime date) => date.Truncate(TimeSpan.TicksPerSecond);

    /// <summary>A time that names no zone, as those of the definitions, is in UTC already and not in the machine's.</summary>
    public static DateTime AsUtc(this DateTime date) =>
        date.Kind == DateTimeKind.Local ? date.ToUniversalTime() : DateTime.SpecifyKind(date, DateTimeKind.Utc);
}

public static class TimeUtils
{
    public static DateTime UnixTimeStampToDateTime(double unixTimeStamp, DateTimeKind dateTimeKind) =>
        Epoch(dateTimeKind).AddSeconds(unixTimeStamp);

    /// <summary>Takes the time as it stands: nothing is converted between time zones.</summary>
    public static double DateTimeToUnixTimeStamp(DateTime time, DateTimeKind dateTimeKind) => (time - Epoch(dateTimeKind)).TotalSeconds;

    static DateTime Epoch(DateTimeKind kind) => new(1970, 1, 1, 0, 0, 0, kind);
}
