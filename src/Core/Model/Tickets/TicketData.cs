namespace Hollowmere.Models.Tickets;

/// <summary>The player's tickets of one kind.</summary>
public sealed class TicketData(TicketDefinition definition, int count, DateTime nextFreeAt)
{
    public string Category => Definition.Category;
    public TicketDefinition Definition { get; } = definition;
    public int Count { get; internal set; } = count;

    /// <summary>When the next free ticket comes; DateTime.MaxValue if none is coming.</summary>
    public DateTime NextFreeAt { get; internal set; } = nextFreeAt;

    internal bool IsGenerating => !NextFreeAt.IsNever();
}
