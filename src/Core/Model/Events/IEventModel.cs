namespace Hollowmere.Models.Events;

public partial interface IEventModel : IReadOnlyModel
{
    /// <summary>The event, or null when there is none or the player's level is too low for it.</summary>
    EventData? Get(int id);

    /// <summary>Appends the events that the player's level reaches.</summary>
    void GetEvents(List<EventData> result, Predicate<EventData>? predicate);

    /// <summary>Whether the event is a contest between teams of which the player has joined none.</summary>
    bool JoinRequired(int eventId);
}
