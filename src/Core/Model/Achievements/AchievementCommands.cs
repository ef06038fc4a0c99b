namespace Hollowmere.Models.Achievements;

public readonly record struct CollectAchievementRewardInput(string AchievementId) : ICommandInputData;

[Command(CommandName)]
public sealed class CollectAchievementRewardCommand : CommandBase<GameModelContext, CollectAchievementRewardInput>
{
    const string CommandName = "Achievement:Collect";

    protected override ICommandOutputData? Execute(CollectAchievementRewardInput input) =>
        Collect(Context, input.AchievementId, RewardOptions.None, CommandName);

    /// <summary>Pays the reward of the level that was reached, and starts the next level.</summary>
    internal static CommandOutput? Collect(GameModelContext context, string achievementId, RewardOptions options, string commandName)
    {
        var achievements = context.Get<AchievementModel>();
        if (achievements.GetAchievementById(achievementId) is not { } achievement) return null;
        if (!achievement.IsCollectable())
            return CommandOutput.Refused(
                $"Trying to collect achievement which cannot be collected! achievementId={achievementId}", commandName);

        var reward = achievement.Reward;
        context.AddReward(reward, options);
        achievements.CollectReward(achievement, options == RewardOptions.DoubleReward ? reward.Multiply(2) : reward);
        return CommandOutput.Server;
    }
}

public readonly record struct CollectAchievementRewardWithVideoInput(string AchievementId) : ICommandInputData;

/// <summary>Pays the double reward.</summary>
[Command(CommandName)]
public sealed class CollectAchievementRewardWithVideoCommand : CommandBase<GameModelContext, CollectAchievementRewardWithVideoInput>
{
    const string CommandName = "Achievement:CollectWithVideoReward";

    protected override ICommandOutputData? Execute(CollectAchievementRewardWithVideoInput input) =>
        CollectAchievementRewardCommand.Collect(Context, input.AchievementId, RewardOptions.DoubleReward, CommandName);
}

public sealed class ChangeAchievementReceivedData : ICommandData
{
    public AchievementSessionData Achievement { get; set; } = new();
}

[BackendCommand("Achievement:Change")]
public sealed class ChangeAchievementReceivedCommand : BackendCommandBase<GameModelContext, ChangeAchievementReceivedData>
{
    protected override void Execute(ChangeAchievementReceivedData data) =>
        Context.Get<AchievementModel>().UpdateAchievement(data.Achievement);
}
