namespace Hollowmere.Models.Calendars;

public interface ICalendarModel : IReadOnlyModel
{
    CalendarDayState GetDayState(int calendarId, int day, DateTime serverTime);

    CalendarData? GetCalendar(int calendarId);

    bool HasUnclaimedDay(int calendarId);
}

public static class CalendarEvents
{
    public readonly record struct OnEventCalendarDayCollected(int CalendarId, int Day, bool IsDoubled) : IEvent;
}
