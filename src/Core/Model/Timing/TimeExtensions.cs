namespace Hollowmere.Models;

public static class TimeExtensions
{
    static readonly TimeSpan WirePrecision = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Whether this is the greatest time, which stands for "never". On the wire times lose their fractions of a second, so equality would miss it.
    /// </summary>
    public static bool IsNever(this DateTime time) => DateTime.MaxValue - time < WirePrecision;

    /// <summary>To the millisecond, halves away from zero: times that are reckoned apart must agree.</summary>
    public static TimeSpan FromSeconds(double seconds) =>
        TimeSpan.FromMilliseconds((long)Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));
}
