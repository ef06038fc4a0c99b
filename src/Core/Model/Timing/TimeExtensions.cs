namespace Hollowmere.Models;

public static class TimeExtensions
{
    static readonly TimeSpan WirePrecision = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Whether this is the greatest time, which stands for "never". On the wire times lose their fractions of a second, so equality would miss it.
    /// </summary>
    public static bool IsNever(this DateTime time) => DateTime.MaxValue - time < WirePrecision;
}
