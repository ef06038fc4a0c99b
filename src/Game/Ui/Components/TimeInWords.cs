namespace Hollowmere.Ui;

public static class TimeInWords
{
    /// <summary>"7 days", "2 min 30 sec": for sentences. Clocks and labels have the short form.</summary>
    public static string InWords(this TimeSpan time) => string.Join(' ', new (int Count, string Key)[]
    {
        (time.Days, "time.days"), (time.Hours, "time.hours"), (time.Minutes, "time.minutes"), (time.Seconds, "time.seconds"),
    }.Where(static part => part.Count > 0).Take(2).Select(static part => part.Key.Translate(part.Count)));
}
