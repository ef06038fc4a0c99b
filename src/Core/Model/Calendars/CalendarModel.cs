namespace Hollowmere.Models.Calendars;

/// <summary>The login calendars that run, and the days that were claimed in them.</summary>
[Model("calendars")]
public sealed class CalendarModel : ModelBase<CalendarsSessionData>, ICalendarModel
{
    readonly Dictionary<int, CalendarData> _calendarById = [];
    readonly Dictionary<int, CalendarSessionData> _stored = [];

    /// <summary>When this run of the game began.</summary>
    DateTime _begin;

    protected override void Init(CalendarsSessionData? initialData)
    {
        _begin = Context.ServerTime;
        foreach (var calendar in initialData?.Calendars ?? []) _stored[calendar.CalendarId] = calendar;
    }

    /// <summary>Omits calendars without claimed days, because merely reading a calendar creates it.</summary>
    public override CalendarsSessionData Export() => new()
    {
        Calendars =
        [
            .. _calendarById.Values.Select(calendar => calendar.Export()).UnionBy(_stored.Values, calendar => calendar.CalendarId)
                .Where(calendar => calendar.Days.Count > 0).OrderBy(calendar => calendar.CalendarId),
        ],
    };

    public CalendarDayState GetDayState(int calendarId, int day, DateTime serverTime) =>
        GetCalendar(calendarId)?.GetCalendarDayState(day, serverTime) ?? CalendarDayState.None;

    public CalendarData? GetCalendar(int calendarId)
    {
        if (_calendarById.TryGetValue(calendarId, out var known)) return known;
        if (Context.Definitions.Find<CalendarDefinition>(calendarId) is not { } definition || StartOf(definition) is not { } start)
            return null;
        return _calendarById[calendarId] =
            new(definition, start, _stored.GetValueOrDefault(calendarId)?.Days.Select(day => day.Day) ?? []);
    }

    public bool HasUnclaimedDay(int calendarId) => GetCalendar(calendarId) is { } calendar
        && calendar.Definition.Days.Any(row => calendar.GetCalendarDayState(row.Day, Context.ServerTime) == CalendarDayState.Unclaimed);

    /// <summary>
    /// Includes days that have ended since the game was started: the machine may have been suspended while their reward was on the screen.
    /// </summary>
    public bool IsCollectable(int calendarId, int day) => GetDayState(calendarId, day, Context.ServerTime) switch
    {
        CalendarDayState.Unclaimed => true,
        CalendarDayState.Missed => GetCalendar(calendarId)!.GetUnlockTime(day + 1) > _begin,
        _ => false,
    };

    public void CollectCalendarDay(int calendarId, int day) => GetCalendar(calendarId)?.ClaimDay(day);

    DateTime? StartOf(CalendarDefinition calendar)
    {
        if (calendar.FollowsEvent) return Context.GetReadOnly<IEventModel>().GetByCalendarId(calendar.Id)?.Activity.StartsAt;
        bool isOpen = calendar.StartsAt <= Context.ServerTime && Context.ServerTime <= calendar.EndsAt;
        return isOpen || _stored.ContainsKey(calendar.Id) ? calendar.StartsAt : null;
    }
}
