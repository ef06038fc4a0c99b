namespace Hollowmere.Models.Milestones;

public static class MilestoneEvents
{
    /// <summary>Raised at once, while most events wait for the next tick.</summary>
    public readonly record struct OnMilestoneCollected(MilestoneData MilestoneData, MilestoneRewardDefinition RewardDef, bool DoubleReward)
        : IEvent;

    public readonly record struct OnMilestoneProgressChanged(MilestoneData MilestoneData) : IEvent;
    public readonly record struct OnEndlessChestClaimed(int MilestoneId) : IEvent;
}

public static class MilestoneErrors
{
    public const int MissingPass = 100;
    public const int NoChestsToClaim = 101;
}
