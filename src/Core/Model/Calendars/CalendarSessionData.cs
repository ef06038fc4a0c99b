namespace Hollowmere.Models.Calendars;

public sealed class CalendarsSessionData
{
    public List<CalendarSessionData> Calendars { get; set; } = [];
}

public sealed class CalendarSessionData
{
    public int CalendarId { get; set; }

    /// <summary>The claimed days.</summary>
    public List<CalendarDaySessionData> Days { get; set; } = [];
}

public sealed class CalendarDaySessionData
{
    public int Day { get; set; }
}
