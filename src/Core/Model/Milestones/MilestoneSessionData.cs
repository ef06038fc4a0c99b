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

    /// <summary>The player's region when they claimed each reward, by the reward's level: it decided how large the reward was.</summary>
    public Dictionary<int, int>? RegionsOfClaims { get; set; }
}
