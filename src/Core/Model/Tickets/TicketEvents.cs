namespace Hollowmere.Models.Tickets;

public static class TicketEvents
{
    public readonly record struct OnTicketAdded(int ArticleId, int Amount) : IEvent;
    public readonly record struct OnTicketRemoved(int ArticleId, int Amount) : IEvent;
}

public static class TicketErrors
{
    public const int DoesNotExist = 301;
    public const int NotUsable = 302;
}
