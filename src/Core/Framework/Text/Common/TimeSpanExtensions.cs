namespace Corvane.Common.Utils;

public enum TimeSpanFormat { HighestTwo, HighestNonZero, HighestOnly, Full }

/// <summary>The countdown texts of all timers.</summary>
public static class TimeSpanExtensions
{
    public const string DaysFormatLiteral = "d", HoursFormatLiteral = "h", MinutesFormatLiteral = "m", SecondsFormatLiteral = "s";

    const string FullSeconds = $"s'{SecondsFormatLiteral}'";
    const string FullMinutes = $"m'{MinutesFormatLiteral} 's{FullSeconds}";
    const string FullHours = $"h'{HoursFormatLiteral} 'm{FullMinutes}";
    const string FullDays = $"d'{DaysFormatLiteral} 'h{FullHours}";

    public static string Format(this TimeSpan timeSpan, TimeSpanFormat format) => format switch
    {
        TimeSpanFormat.HighestNonZero => timeSpan.FormatHighestNonZero(),
        TimeSpanFormat.HighestOnly => timeSpan.FormatHighestOnly(),
        TimeSpanFormat.Full => timeSpan.FormatFull(),
        _ => timeSpan.FormatHighestTwo(),
    };

    /// <summary>Returns the highest unit and the one below it, such as "2h 0m".</summary>
    public static string FormatHighestTwo(this TimeSpan timeSpan)
    {
        var (high, low) = timeSpan.Highest();
        return low.Unit is null ? $"{high}" : $"{high} {low}";
    }

    /// <summary>Returns the highest unit, and the one below it unless that is 0: "2h 5m", but "2h".</summary>
    public static string FormatHighestNonZero(this TimeSpan timeSpan)
    {
        var (high, low) = timeSpan.Highest();
        return low.Value == 0 ? $"{high}" : $"{high} {low}";
    }

    /// <summary>Returns only the highest unit, such as "2h".</summary>
    public static string FormatHighestOnly(this TimeSpan timeSpan) => $"{timeSpan.Highest().High}";

    /// <summary>Returns all units from the highest one down to the seconds, such as "2h 00m 30s".</summary>
    public static string FormatFull(this TimeSpan timeSpan) => timeSpan.ToString(timeSpan switch
    {
        { Days: not 0 } => FullDays,
        { Hours: not 0 } => FullHours,
        { Minutes: not 0 } => FullMinutes,
        _ => FullSeconds,
    });

    static (Component High, Component Low) Highest(this TimeSpan time) => time switch
    {
        { Days: not 0 } => (new(time.Days, DaysFormatLiteral), new(time.Hours, HoursFormatLiteral)),
        { Hours: not 0 } => (new(time.Hours, HoursFormatLiteral), new(time.Minutes, MinutesFormatLiteral)),
        { Minutes: not 0 } => (new(time.Minutes, MinutesFormatLiteral), new(time.Seconds, SecondsFormatLiteral)),
        _ => (new(time.Seconds, SecondsFormatLiteral), default),
    };

    readonly record struct Component(int Value, string? Unit)
    {
        public override string ToString() => $"{Value}{Unit}";
    }
}
