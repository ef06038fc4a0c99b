namespace Hollowmere.Models.UnlockedContents;

public sealed class UnlockedContentsSessionData
{
    public List<UnlockedContentSessionData> UnlockedContents { get; set; } = [];
}

public sealed class UnlockedContentSessionData
{
    public int DefinitionId { get; set; }
    public DateTime UnlockedAt { get; set; }

    /// <summary>Null while it is unclaimed.</summary>
    public DateTime? ClaimedAt { get; set; }
}
