namespace Hollowmere.Models.Milestones;

/// <summary>The player's progress on a track. A mark is the progress that a reward requires; 0 means that there is no such mark.</summary>
public sealed class MilestoneData(MilestoneSessionData data, MilestoneDefinition definition)
{
    Dictionary<int, Reward>? _paid = data.Paid;

    public int Id { get; } = definition.Id;
    public MilestoneDefinition Definition { get; } = definition;

    /// <summary>The pass to which the track belongs; null if there is none.</summary>
    public RewardPassDefinition? PassDefinition { get; } = definition.FindPass();

    public IReadOnlyList<MilestoneRewardDefinition> RewardDefinitions => Definition.Rewards;
    public int ClaimedMilestoneLevel { get; private set; } = data.LastClaimedMilestone;
    public int Progress { get; private set; } = data.MilestoneProgress;

    /// <summary>The progress before its last change since the game was started.</summary>
    public int PreviousProgress { get; private set; }

    public int EndlessChestCollectedCount { get; set; } = data.EndlessChestCollectedCount;

    public IEnumerable<int> Marks => RewardDefinitions.Select(reward => reward.MarkAmount);
    public int RemainingProgress => Definition.MaxProgress - Progress;
    public bool IsFinished => Progress >= Definition.MaxProgress;
    public bool IsCollected => AreAllRewardsClaimed();
    public int PreviousMilestoneClaimIndex => ClaimedMilestoneLevel - 1;

    /// <summary>The reward to claim next; null when all are claimed.</summary>
    public MilestoneRewardDefinition? NextToClaim => RewardDefinitions.FirstOrDefault(reward => reward.Level == ClaimedMilestoneLevel + 1);

    public bool AreAllRewardsClaimed() => ClaimedMilestoneLevel >= RewardDefinitions.Count;
    public Article GetMilestoneArticle() => new(Definition.ArticleIdToCollect, Progress);

    public int GetPreviousRewardMark() => Marks.TakeWhile(mark => mark < Progress).LastOrDefault();
    public int GetCurrentRewardMark() => Marks.FirstOrDefault(mark => mark >= Progress);
    public int GetNextRewardMark() => Marks.FirstOrDefault(mark => mark > Progress);
    public MilestoneRewardDefinition? GetReward(int mark) => RewardDefinitions.LastOrDefault(reward => reward.MarkAmount == mark);

    /// <summary>Returns the reward of the current mark; beyond the last mark, that of the last one.</summary>
    public MilestoneRewardDefinition? GetCurrentReward(out bool isLastMark)
    {
        var current = GetReward(GetCurrentRewardMark());
        isLastMark = current is null;
        return current ?? GetReward(Marks.LastOrDefault());
    }

    public MilestoneRewardDefinition? GetNextReward() => GetReward(GetNextRewardMark());
    public bool HasMilestone(int mark) => Marks.Contains(mark);

    /// <summary>The progress that earns the next endless chest; -1 without a pass.</summary>
    public int NextChestAt() => PassDefinition is { } pass
        ? Definition.MaxProgress + pass.EndlessChestProgress * (EndlessChestCollectedCount + 1)
        : -1;

    public int GetUnclaimedChestCount()
    {
        if (PassDefinition is not { EndlessChestProgress: > 0 and var step } || !IsFinished) return 0;
        return Math.Max(0, (Progress - Definition.MaxProgress) / step - EndlessChestCollectedCount);
    }

    /// <summary>Returns what the player got for a reward; null if they haven't claimed it, or if that is not known.</summary>
    public Reward? FindPaid(MilestoneRewardDefinition reward) => _paid?.TryGetValue(reward.Level, out var paid) == true ? paid : null;

    public void IncrementMilestone(Reward paid) => (_paid ??= [])[++ClaimedMilestoneLevel] = paid;
    public void SetMilestoneProgress(int progress) => (PreviousProgress, Progress) = (Progress, progress);

    public MilestoneSessionData Export() => new()
    {
        MilestoneId = Id,
        MilestoneProgress = Progress,
        LastClaimedMilestone = ClaimedMilestoneLevel,
        EndlessChestCollectedCount = EndlessChestCollectedCount,
        Paid = _paid,
    };
}
