namespace Hollowmere.Models.Regions;

public readonly record struct CollectRegionQuestInput(int JobLocationId) : ICommandInputData;

/// <summary>Claims the next milestone of a quest. The model issues it by itself.</summary>
[Command("Region:Quest:Collect")]
public sealed class CollectRegionQuest : CommandBase<GameModelContext, CollectRegionQuestInput>
{
    protected override ICommandOutputData? Execute(CollectRegionQuestInput input)
    {
        var regions = Context.Get<RegionModel>();
        var quest = regions.GetQuest(input.JobLocationId);
        var milestone = quest?.NextMilestone;
        if (!regions.TryCollectMilestone(input.JobLocationId)) return null;

        Context.AddReward(milestone!.Reward, RewardOptions.None);
        Context.EventAggregator.TriggerAsync(new RegionEvents.OnRegionQuestClaimed(quest!.QuestId, quest.Milestone, quest.CurrentProgress));
        return CommandOutput.Server;
    }
}
