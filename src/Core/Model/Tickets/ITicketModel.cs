namespace Hollowmere.Models.Tickets;

/// <summary>Tickets are named by their article.</summary>
public interface ITicketModel : IReadOnlyModel
{
    int GetCount(int articleId, DateTime time);

    /// <summary>How long until the next ticket comes by itself; null when none does.</summary>
    TimeSpan? NextIn(int articleId, DateTime time);

    /// <summary>Whether the player has ever had such a ticket.</summary>
    bool Exists(int articleId);

    bool CanUse(int articleId, DateTime time);
    bool IsTicket(int articleId);
    int GetMaxCount(int articleId, DateTime time);
}
