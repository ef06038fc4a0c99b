namespace Hollowmere.Presentation;

/// <summary>Updates the badge of each event's calendar, which shows whether a day can be claimed.</summary>
public sealed class CalendarPresenter : ManagerBase
{
    /// <summary>Seconds between two checks, which are needed because days open by the clock.</summary>
    const double Period = 5;

    readonly List<EventData> _events = [];

    public static string EncodeNotification(int calendarId) => $"claimable_calendar_{calendarId}";

    public override void Init()
    {
        Schedule(EvaluateCalendarNotifications, 0, Period);
        RegisterEvent<CalendarEvents.OnEventCalendarDayCollected>(_ => EvaluateCalendarNotifications());
    }

    void EvaluateCalendarNotifications()
    {
        _events.Clear();
        Context.GetModel<IEventModel>().GetEvents(_events, static data => data.Definition.CalendarId != 0);
        foreach (var data in _events)
        {
            int id = data.Definition.CalendarId;
            bool waits = data.Activity.IsValid(Context.ServerTime) && Context.GetModel<ICalendarModel>().HasUnclaimedDay(id);
            Context.GameNotifications[EncodeNotification(id)] = waits ? 1 : 0;
        }
    }
}
