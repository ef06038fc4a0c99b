namespace Hollowmere.Ui;

/// <summary>"7 days", "2 min 30 sec": for sentences. Clocks and labels have the short form.</summary>
public static class TimeInWords
{
    static readonly TimeSpan Shortest = TimeSpan.FromSeconds(1);

    public static string InWords(this TimeSpan time) => Join(time, "time.days", 2);

    /// <summary>For texts with "in" or "ago", where some languages need another ending.</summary>
    public static string FromNow(this TimeSpan time, int units = 2) => Join(time, "time.days.from_now", units);

    static string Join(TimeSpan time, string days, int units)
    {
        if (time < Shortest) time = Shortest;
        return string.Join(' ', new (int Count, string Key)[]
        {
            (time.Days, days), (time.Hours, "time.hours"), (time.Minutes, "time.minutes"), (time.Seconds, "time.seconds"),
        }.Where(static part => part.Count > 0).Take(units).Select(static part => part.Key.Translate(part.Count)));
    }
}
