namespace Corvane.Common.Utils;

public static class DateTimeExtensions
{
    /// <summary>Truncates to a multiple of the resolution, which is in ticks. The kind of the date stays.</summary>
    public static DateTime Truncate(this DateTime date, long resolution) => new(date.Ticks - date.Ticks % resolution, date.Kind);

    /// <summary>Times are sent to the server with this precision.</summary>
    public static DateTime TruncateToSeconds(this DateTime date) => date.Truncate(TimeSpan.TicksPerSecond);

    /// <summary>Converts a local time to UTC. A time of unspecified kind, such as those of the definitions, already is in UTC.</summary>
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
