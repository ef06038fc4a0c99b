namespace Hollowmere.Ui;

/// <summary>Writes times for use in sentences, such as "7 days" or "2 min 30 sec". Clocks and labels have a shorter form.</summary>
public static class TimeInWords
{
    public static string InWords(this TimeSpan time) => Join(time, "time.days", 2);

    /// <summary>
    /// Writes a time for texts with "in" or "ago", for which some languages need another ending. Seconds are rounded down, as on the clocks
    /// beside these texts.
    /// </summary>
    public static string FromNow(this TimeSpan time, int units = 2) =>
        Join(TimeSpan.FromSeconds(Math.Floor(time.TotalSeconds)), "time.days.from_now", units);

    /// <summary>
    /// Joins the largest units of a time. A single unit is rounded, since "2 min" would be wrong for almost three minutes.
    /// </summary>
    static string Join(TimeSpan time, string days, int units)
    {
        time = TimeSpan.FromSeconds(Math.Max(1, Math.Ceiling(time.TotalSeconds)));
        if (units == 1)
            time = time.TotalDays >= 1 ? TimeSpan.FromDays(Math.Round(time.TotalDays))
                : time.TotalHours >= 1 ? TimeSpan.FromHours(Math.Round(time.TotalHours))
                : time.TotalMinutes >= 1 ? TimeSpan.FromMinutes(Math.Round(time.TotalMinutes))
                : time;
        return string.Join(' ', new (int Count, string Key)[]
        {
            (time.Days, days), (time.Hours, "time.hours"), (time.Minutes, "time.minutes"), (time.Seconds, "time.seconds"),
        }.Where(static part => part.Count > 0).Take(units).Select(static part => part.Key.Translate(part.Count)));
    }
}
