namespace Hollowmere.Services;

/// <summary>A notification that could be shown. Times are those of this machine.</summary>
/// <param name="Id">The id of the notification's definition.</param>
/// <param name="ScheduledTime">When it is shown first.</param>
/// <param name="RepeatTime">When its repetitions begin, if it has any; null for the scheduled time.</param>
public readonly record struct NotificationEntry(int Id, DateTime ScheduledTime, DateTime? RepeatTime = null);

/// <summary>
/// Chooses the notifications with the highest priority, and those that are always scheduled. Each waits until the player has been away for
/// a while, and until the night is over unless its definition allows it at night.
/// </summary>
public sealed class NotificationPlan(GameDefinitions definitions, int category, DateTime now)
{
    const string NotificationPrefix = "notified_at_";
    const int Repeats = 3;

    readonly int _nightTimeFromHour = definitions.GetSetting("notification", GameSettingKey.NightTimeFrom).Get(23);
    readonly int _nightTimeToHour = definitions.GetSetting("notification", GameSettingKey.NightTimeTo).Get(8);

    public List<NotificationBuilder> Choose(IEnumerable<NotificationEntry> candidates)
    {
        var wanted = candidates.Select(entry => (Entry: entry, Row: definitions.Get<NotificationDefinition>(entry.Id)))
            .Where(one => one.Row.Category <= category && !WasShown(one.Row)).ToList();
        Log.Debug($"Possible notification count={wanted.Count}", NotificationsService.LogTag);
        foreach (var (entry, row) in wanted)
            Log.Debug($"notification={row.Id} priority={row.Priority} time={entry.ScheduledTime:g}", NotificationsService.LogTag);
        int? top = wanted.Where(static one => !one.Row.AlwaysScheduled).Max(static one => (int?)one.Row.Priority);
        return [.. wanted.Where(one => one.Row.Enabled && (one.Row.AlwaysScheduled || one.Row.Priority == top))
            .SelectMany(one => Write(one.Row, one.Entry))];
    }

    bool WasShown(NotificationDefinition row) =>
        row.ShowOnce && PlayerPrefsExt.GetDateTime(NotificationPrefix + row.Id, DateTime.MaxValue) < now;

    IEnumerable<NotificationBuilder> Write(NotificationDefinition row, NotificationEntry entry)
    {
        var times = TimesOf(row, entry).Select(time => Considerate(row, time)).Distinct().ToList();
        if (row.ShowOnce) PlayerPrefsExt.SetDateTime(NotificationPrefix + row.Id, times[0]);
        var (title, text) = (AnyOf(row.TitleLocaKeys), AnyOf(row.TextLocaKeys));
        Log.Debug($"Scheduling notification={row.Id} priority={row.Priority} for {times[0]:g}", NotificationsService.LogTag);
        return times.Select(time => new NotificationBuilder(title, text, time).WithCustomData(row.Data));
    }

    static IEnumerable<DateTime> TimesOf(NotificationDefinition row, NotificationEntry entry) =>
        Enumerable.Range(0, row.RepeatInterval == 0 ? 0 : Repeats)
            .Select(i => (entry.RepeatTime ?? entry.ScheduledTime).AddMinutes(i * row.RepeatInterval)).Prepend(entry.ScheduledTime);

    DateTime Considerate(NotificationDefinition row, DateTime time)
    {
        var earliest = now.AddMinutes(row.TimeFromPlayerLastAction);
        if (time < earliest) time = earliest;
        return row.ShowAtNight ? time : time.AddHours(HoursUntilDay(time));
    }

    int HoursUntilDay(DateTime time) =>
        time.Hour >= _nightTimeFromHour ? _nightTimeToHour - time.Hour + 24 : Math.Max(0, _nightTimeToHour - time.Hour);

    static string AnyOf(IReadOnlyList<string> keys) => keys[Rng.Range(0, keys.Count)].Translate();
}
