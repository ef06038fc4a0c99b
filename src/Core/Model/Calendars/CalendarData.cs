namespace Hollowmere.Models.Calendars;

public enum CalendarDayState { None, Locked, Unclaimed, Claimed, Missed }

/// <summary>One run of a calendar. Its days begin at the time of day at which it started, not at midnight.</summary>
public sealed class CalendarData(CalendarDefinition definition, DateTime startDate, IEnumerable<int> claimedDays)
{
    readonly SortedSet<int> _days = [.. claimedDays];

    public CalendarDefinition Definition { get; } = definition;
    public DateTime StartDate { get; } = startDate;
    public int Id => Definition.Id;

    /// <summary>The claimed days.</summary>
    public IReadOnlySet<int> Days => _days;

    public DateTime GetUnlockTime(int day) => day < 1 ? DateTime.MinValue : StartDate.AddDays(day - 1);

    public CalendarDayState GetCalendarDayState(int day, DateTime time)
    {
        if (day < 1) return CalendarDayState.None;
        if (_days.Contains(day)) return CalendarDayState.Claimed;
        if (GetUnlockTime(day) > time) return CalendarDayState.Locked;
        return GetUnlockTime(day + 1) < time ? CalendarDayState.Missed : CalendarDayState.Unclaimed;
    }

    internal void ClaimDay(int day) => _days.Add(day);

    internal CalendarSessionData Export() =>
        new() { CalendarId = Id, Days = [.. _days.Select(day => new CalendarDaySessionData { Day = day })] };
}
