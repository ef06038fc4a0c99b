namespace Hollowmere.Models.Milestones;

public sealed class MilestonesSessionData
{
    public List<MilestoneSessionData> Milestones { get; set; } = [];
}

public sealed class MilestoneSessionData
{
    public int MilestoneId { get; set; }
    public int MilestoneProgress { get; set; }

    /// <summary>How many rewards have been claimed.</summary>
    public int LastClaimedMilestone { get; set; }

    public int EndlessChestCollectedCount { get; set; }
}
