/*
 * Turns possible notifications into finished ones with their texts and times. Choose drops those
 * of too high a category or already shown, finds the top priority among the rest, and passes the
 * chosen ones to Write. Write lists the times, moves each with Considerate, and stores the first
 * for a notification that is shown once. A later plan reads that stored time in WasShown.
 */
using static Hollowmere.Services.NotificationsService;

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
        Tell($"Night time from={_nightTimeFromHour} to={_nightTimeToHour}");
        Tell($"Possible notification count={wanted.Count}");
        foreach (var (i, (_, row)) in wanted.Index()) Tell($"idx={i} notification={row.Id} priority={row.Priority}");
        // Rows that are always scheduled take no part in the contest. Priorities 5, 5 and 3 keep
        // both fives and drop the three, while a row that is always scheduled stays whatever its
        // priority.
        int[] priorities =
            [.. wanted.Where(static one => !one.Row.AlwaysScheduled).Select(static one => one.Row.Priority).Distinct().OrderDescending()];
        int? top = priorities.Length > 0 ? priorities[0] : null;
        if (priorities.Length > 1) Tell($"Priority mismatch last={top} next={priorities[1]}");
        return [.. wanted.Where(one => one.Row.Enabled && (one.Row.AlwaysScheduled || one.Row.Priority == top))
            .SelectMany(one => Write(one.Row, one.Entry))];
    }

    bool WasShown(NotificationDefinition row)
    {
        // The stored time is the planned one, so a notification counts as shown only when that
        // time has passed. Planned for 18:00, it can be planned again at 17:00 but is dropped at
        // 19:00. MaxValue stands for no limit or nothing stored.
        var last = row.ShowOnce ? PlayerPrefsExt.GetDateTime(NotificationPrefix + row.Id, DateTime.MaxValue) : DateTime.MaxValue;
        if (last >= now) return false;
        Tell($"Last scheduled time for {row.Id} of {last:g} is sooner than {now:g}");
        return true;
    }

    IEnumerable<NotificationBuilder> Write(NotificationDefinition row, NotificationEntry entry)
    {
        // Different times can become equal, because the first repetition may be the scheduled time
        // itself and Considerate may move several to the same moment. Distinct keeps one of them.
        // The list is never empty, as TimesOf always puts the scheduled time first.
        var times = TimesOf(row, entry).Select(time => Considerate(row, time)).Distinct().ToList();
        if (row.ShowOnce)
        {
            PlayerPrefsExt.SetDateTime(NotificationPrefix + row.Id, times[0]);
            Tell($"Setting last scheduled time for {row.Id} to {times[0]:g}");
        }
        // The words are picked once, so all repetitions carry the same title and text.
        var (title, text) = (AnyOf(row.TitleLocaKeys), AnyOf(row.TextLocaKeys));
        Tell($"Scheduling notification={row.Id} priority={row.Priority} category={row.Category}");
        return times.Select(time => new NotificationBuilder(title, text, time).WithCustomData(row.Data));
    }

    static IEnumerable<DateTime> TimesOf(NotificationDefinition row, NotificationEntry entry) =>
        Enumerable.Range(0, row.RepeatInterval == 0 ? 0 : Repeats)
            .Select(i => (entry.RepeatTime ?? entry.ScheduledTime).AddMinutes(i * row.RepeatInterval)).Prepend(entry.ScheduledTime);

    DateTime Considerate(NotificationDefinition row, DateTime time)
    {
        // The delay is applied before the night, since it can push a time into the night. At 22:50
        // with a delay of 30 minutes, 22:55 becomes 23:20 and then, with the default hours, 08:20.
        var earliest = now.AddMinutes(row.TimeFromPlayerLastAction);
        if (time < earliest)
        {
            time = earliest;
            Tell($"Notification {row.Id} schedule time modified - PLA! scheduleTime={time:g}");
        }
        int hours = HoursUntilDay(time);
        if (row.ShowAtNight || hours == 0) return time;
        time = time.AddHours(hours);
        Tell($"Notification {row.Id} schedule time modified - Night time! scheduleTime={time:g}");
        return time;
    }

    /// <summary>
    /// Whole hours are added, so the minutes stay. With a night from 23 to 8, 23:40 gives 9 hours,
    /// 03:15 gives 5 and 14:00 gives 0. The first case counts across midnight, and so expects a
    /// night that begins before it.
    /// </summary>
    int HoursUntilDay(DateTime time) =>
        time.Hour >= _nightTimeFromHour ? _nightTimeToHour - time.Hour + 24 : Math.Max(0, _nightTimeToHour - time.Hour);

    static string AnyOf(IReadOnlyList<string> keys) => keys[Rng.Range(0, keys.Count)].Translate();
}
