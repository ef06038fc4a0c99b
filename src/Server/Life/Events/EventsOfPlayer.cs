namespace Hollowmere.Server;

/// <summary>What other parts of the server ask about a player's events.</summary>
static class EventsOfPlayer
{
    /// <summary>Returns all events that the player has, including those that are over.</summary>
    public static List<EventData> Events(this Player player)
    {
        List<EventData> events = [];
        player.Model.Get<EventModel>().GetEvents(events);
        return events;
    }

    /// <summary>Returns the events that the game has initialised and that have not expired. They need markets and minigames.</summary>
    public static List<EventData> OpenEvents(this Player player) =>
        player.Events().FindAll(data => data.IsInitialized && !data.Activity.HasExpired(player.Time));

    /// <summary>
    /// Returns how much later than the schedule a calendar of this player runs. The player's calendar begins when this is first called, so
    /// that they never meet its first entry shortly before the end.
    /// </summary>
    public static TimeSpan CalendarDelay(this Player player, string began)
    {
        if (player.Notes[began] == 0) player.Notes[began] = player.Time.ToUnix();
        return player.Notes[began].FromUnix() - LiveCalendar.FirstDay;
    }

    /// <summary>Whether the player takes part in the event and it has not ended: it needs jobs and contracts then.</summary>
    public static bool Plays(this Player player, int eventId) =>
        player.Model.Get<EventModel>().Get(eventId) is { IsActivated: true } data && data.Activity.IsPlayable(player.Time);
}
