namespace Hollowmere.Models.Milestones;

public record CollectMilestoneCommandInput(int MilestoneId) : ICommandInputData;

public sealed record CollectMilestoneDoubleCommandInput(int MilestoneId) : CollectMilestoneCommandInput(MilestoneId);

public sealed record CollectMilestoneViaVideoCommandInput(int MilestoneId) : CollectMilestoneCommandInput(MilestoneId);

/// <summary>Claims the next reward of a track. The caller has to check that the track is unlocked.</summary>
[Command("Milestone:Collect")]
public sealed class CollectMilestoneCommand : CommandBase<GameModelContext, CollectMilestoneCommandInput>
{
    protected override ICommandOutputData? Execute(CollectMilestoneCommandInput input) => ExecuteCommonCollect(Context, input, isDoubled: false);

    internal static CommandOutput? ExecuteCommonCollect(GameModelContext context, CollectMilestoneCommandInput input, bool isDoubled)
    {
        if (context.Get<MilestoneModel>().GetOrCreateMilestone(input.MilestoneId) is not { } milestone) return null;
        if (milestone.NextToClaim is not { } reward || milestone.Progress < reward.MarkAmount) return null;

        var paid = context.ScaleRewardByPlayerRegion(reward.Reward);
        milestone.IncrementMilestone(isDoubled ? paid.MultiplyArticles(2) : paid);
        context.AddReward(paid, isDoubled ? RewardOptions.DoubleReward : RewardOptions.None);
        context.EventAggregator.Trigger(new MilestoneEvents.OnMilestoneCollected(milestone, reward, isDoubled));
        return CommandOutput.Server;
    }
}

/// <summary>Claims the next reward of a track with double the articles, for players with the premium pass.</summary>
[Command("Milestone:CollectDouble")]
public sealed class CollectMilestoneDoubleCommand : CommandBase<GameModelContext, CollectMilestoneDoubleCommandInput>
{
    protected override ICommandOutputData? Execute(CollectMilestoneDoubleCommandInput input) =>
        CollectMilestoneCommand.ExecuteCommonCollect(Context, input, isDoubled: true);
}

[Command("Milestone:CollectWithVideoReward")]
public sealed class CollectMilestoneViaVideoCommand : CommandBase<GameModelContext, CollectMilestoneViaVideoCommandInput>
{
    protected override ICommandOutputData? Execute(CollectMilestoneViaVideoCommandInput input) =>
        CollectMilestoneCommand.ExecuteCommonCollect(Context, input, isDoubled: true);
}
