namespace Hollowmere.Models.Regions;

public sealed partial class RegionModel
{
    /// <summary>Applies the progress that the server sent, and claims a milestone that it reaches.</summary>
    public void Update(RegionQuestSessionData data)
    {
        if (GetQuest(data.JobLocationId) is not { } quest)
        {
            LogUnknown(data.JobLocationId);
            return;
        }

        (quest.Progress, quest.Milestone) = (data.Progress, data.Milestone);
        TriggerEventAsync(new RegionEvents.OnRegionQuestUpdated(quest.QuestId, quest.Milestone, quest.Progress));
        TriggerEventAsync(new RegionEvents.OnRegionProgressionUpdated(quest.Definition.RegionId));
        ClaimMilestone(quest);
    }

    /// <summary>Moves a quest to its next milestone if that is reached.</summary>
    public bool TryCollectMilestone(int questId)
    {
        if (GetQuest(questId) is not { NextMilestone: not null } quest || quest.GetClaimableMilestoneCount() == 0) return false;

        quest.Milestone++;
        TriggerEventAsync(new RegionEvents.OnRegionQuestUpdated(questId, quest.Milestone, quest.Progress));
        return true;
    }

    /// <summary>A spot can be resolved, which grants its reward, once all its quests are finished.</summary>
    public ValidationResult ValidateMapSpot(SpotData spot) =>
        spot.Content is QuestSpotContent content
            && content.JobLocationIds.Any(id => GetQuest(id) is { IsFinished: false, IsClaimed: false })
            ? new ValidationResult(MapErrors.SpotIsNotResolved)
            : ValidationResult.Pass;

    public void ResolveMapSpot(SpotData spot)
    {
        if (spot.Content is QuestSpotContent content) Context.AddReward(content.Reward, RewardOptions.None);
    }

    void OnInitialized(GameModelContext.OnInitialized data)
    {
        foreach (var quest in _questsById.Values.ToList()) ClaimMilestone(quest);
    }

    /// <summary>
    /// Claims the quest's next milestone if it is reached. Only one is claimed at a time; the next follows with the next change, or when
    /// the game is started again.
    /// </summary>
    void ClaimMilestone(RegionQuestData quest)
    {
        if (quest.GetClaimableMilestoneCount() > 0) Context.Environment.IssueCommand(new CollectRegionQuestInput(quest.QuestId));
    }

    static void LogUnknown(int questId) => Log.Error($"The is no quest definition for questId={questId}", LogTag);
}
