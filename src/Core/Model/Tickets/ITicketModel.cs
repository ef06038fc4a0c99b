namespace Hollowmere.Models.Tickets;

/// <summary>Tickets are identified by their article.</summary>
public interface ITicketModel : IReadOnlyModel
{
    int GetCount(int articleId, DateTime time);

    /// <summary>Returns the time until the next free ticket; null if none is coming.</summary>
    TimeSpan? NextIn(int articleId, DateTime time);

    /// <summary>Whether the player has ever had such a ticket.</summary>
    bool Exists(int articleId);

    bool CanUse(int articleId, DateTime time);
    bool IsTicket(int articleId);
    int GetMaxCount(int articleId, DateTime time);
}
