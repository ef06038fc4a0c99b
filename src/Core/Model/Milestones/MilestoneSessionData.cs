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

    /// <summary>What each claim has paid, by the reward's level: that depends on the player's region and passes at the time.</summary>
    public Dictionary<int, Reward>? Paid { get; set; }
}
