namespace Hollowmere.Models.Destinations;

public sealed class DestinationsSessionData
{
    public List<DestinationSessionData> Destinations { get; set; } = [];
}

public sealed class DestinationSessionData
{
    public int DefinitionId { get; set; }
    public int LocationId { get; set; }
    public int Level { get; set; }
    public DateTime UnlocksAt { get; set; }
    public DateTime ExpiresAt { get; set; }

    /// <summary>Trains still allowed in the current window.</summary>
    public int TrainLimitCount { get; set; }

    public DateTime TrainLimitRefreshesAt { get; set; }
    public int Multiplier { get; set; }
    public int[]? PreferredTrains { get; set; }
}
