namespace Hollowmere.Models.Regions;

public sealed class RegionQuestData
{
    public RegionQuestData(RegionQuestSessionData data, RegionQuestDefinition definition)
    {
        Definition = definition;
        Progress = data.Progress;
        Milestone = data.Milestone;
        if (LastMilestone is null) Log.Error($"Quest={QuestId} has no milestones defined!");
    }

    public RegionQuestDefinition Definition { get; }

    /// <summary>The progress as the server counts it, even beyond the last milestone.</summary>
    public int Progress { get; set; }

    /// <summary>How many milestones are claimed.</summary>
    public int Milestone { get; set; }

    public int QuestId => Definition.JobLocationId;
    public RegionQuestMilestoneDefinition? LastMilestone => Definition.Milestones.LastOrDefault();
    public int MaxProgress => Math.Max(1, LastMilestone?.GetProgress() ?? 0);
    public int MilestoneCount => LastMilestone?.Milestone ?? 0;

    /// <summary>Null once all are claimed.</summary>
    public RegionQuestMilestoneDefinition? NextMilestone => Definition.Milestones.FirstOrDefault(row => row.Milestone == Milestone + 1);

    public int CurrentProgress => Math.Min(MaxProgress, Progress);
    public int CurrentMilestone => Milestone;
    public bool IsFinished => CurrentProgress >= MaxProgress;
    public bool IsClaimed => Milestone >= MilestoneCount;

    public int GetClaimableMilestoneCount() =>
        Definition.Milestones.Count(row => row.Milestone > Milestone && row.GetProgress() <= CurrentProgress);

    /// <summary>Returns how much of the quest is done, from 0 to 1.</summary>
    internal float GetShare(bool byMilestones) =>
        byMilestones ? (float)Milestone / Math.Max(1, MilestoneCount) : (float)CurrentProgress / MaxProgress;
}
