namespace Hollowmere.Server;

/// <summary>What the other sides of life ask about a player's events.</summary>
static class EventsOfPlayer
{
    /// <summary>All that he has, also those that are over.</summary>
    public static List<EventData> Events(this Player player)
    {
        List<EventData> events = [];
        player.Model.Get<EventModel>().GetEvents(events);
        return events;
    }

    /// <summary>Those that the game has initialised and that have not expired: they need their markets and minigames.</summary>
    public static List<EventData> OpenEvents(this Player player) =>
        player.Events().FindAll(data => data.IsInitialized && !data.Activity.HasExpired(player.Time));

    /// <summary>A calendar of his begins when it is first asked for, so that he never meets its first thing in the last hour.</summary>
    public static TimeSpan CalendarDelay(this Player player, string began)
    {
        if (player.Notes[began] == 0) player.Notes[began] = player.Time.ToUnix();
        return player.Notes[began].FromUnix() - LiveCalendar.FirstDay;
    }

    /// <summary>He takes part, and it has not ended: it needs jobs and contracts.</summary>
    public static bool Plays(this Player player, int eventId) =>
        player.Model.Get<EventModel>().Get(eventId) is { IsActivated: true } data && data.Activity.IsPlayable(player.Time);
}
