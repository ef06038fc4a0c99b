namespace Hollowmere.Models;

public static class TimeExtensions
{
    static readonly TimeSpan WirePrecision = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Whether this is DateTime.MaxValue, which stands for "never". Times lose their fractions of a second when they are sent, so a test
    /// for equality would miss it.
    /// </summary>
    public static bool IsNever(this DateTime time) => DateTime.MaxValue - time < WirePrecision;

    /// <summary>Rounds to milliseconds, halves away from zero, so that times which are calculated in different places agree.</summary>
    public static TimeSpan FromSeconds(double seconds) =>
        TimeSpan.FromMilliseconds((long)Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));
}
