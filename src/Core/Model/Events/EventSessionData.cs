namespace Hollowmere.Models.Events;

public sealed class EventsSessionData
{
    public List<EventSessionData> Events { get; set; } = [];
}

public sealed class EventSessionData
{
    public int EventId { get; set; }

    /// <summary>Identifies this run of the event. When an event is repeated, it is new to the player.</summary>
    public string UniqueId { get; set; } = "";

    public string? MarketId { get; set; }
    public DateTime PreactivatesAt { get; set; }
    public DateTime ActivatesAt { get; set; }
    public DateTime StartsAt { get; set; }
    public DateTime EndsAt { get; set; }
    public DateTime ExpiresAt { get; set; }
    public List<RoundSessionData>? CommunityRounds { get; set; }
    public DateTime? InitializedAt { get; set; }
    public DateTime? ActivatedAt { get; set; }
}

/// <summary>One round of a contest between teams.</summary>
public sealed class RoundSessionData
{
    public int Round { get; set; }
    public DateTime StartDate { get; set; }
    public DateTime EndDate { get; set; }
}
