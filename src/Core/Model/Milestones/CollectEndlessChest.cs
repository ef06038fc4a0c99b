namespace Hollowmere.Models.Milestones;

public readonly record struct CollectEndlessChestParameters(int MilestoneId) : ICommandInputData;

[Command("Milestone:CollectEndlessChest")]
public sealed class CollectEndlessChest : CommandBase<GameModelContext, CollectEndlessChestParameters>
{
    protected override ValidationResult Validate(CollectEndlessChestParameters input)
    {
        if (Context.Get<MilestoneModel>().ById(input.MilestoneId) is not { } milestone) return Fail(MilestoneErrors.MissingPass);
        return milestone.GetUnclaimedChestCount() < 1 ? Fail(MilestoneErrors.NoChestsToClaim) : Pass();
    }

    protected override ICommandOutputData Execute(CollectEndlessChestParameters input)
    {
        var milestone = Context.Get<MilestoneModel>().ById(input.MilestoneId)!;
        milestone.EndlessChestCollectedCount++;
        Context.AddReward(milestone.PassDefinition!.EndlessChestReward, RewardOptions.None);
        Context.EventAggregator.TriggerAsync(new MilestoneEvents.OnEndlessChestClaimed(input.MilestoneId));
        return CommandOutput.Server;
    }
}
