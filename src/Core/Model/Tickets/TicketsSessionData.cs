namespace Hollowmere.Models.Tickets;

public sealed class TicketsSessionData
{
    public List<TicketSessionData> Tickets { get; set; } = [];
}

public sealed class TicketSessionData
{
    public string Category { get; set; } = "";
    public int CurrentCount { get; set; }
    public DateTime NextAvailableAt { get; set; }
}
