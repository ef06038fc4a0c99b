namespace Hollowmere.Models.DailyRewards;

/// <param name="SeenAt">
/// When the reward was last on the screen; null for now. The machine may have been suspended until after the reward's end.
/// </param>
public readonly record struct ClaimDailyRewardInput(DateTime? SeenAt = null) : ICommandInputData;

[Command(CommandName)]
public sealed class ClaimDailyReward : CommandBase<GameModelContext, ClaimDailyRewardInput>
{
    const string CommandName = "DailyReward:Claim";

    protected override ICommandOutputData? Execute(ClaimDailyRewardInput input) =>
        Claim(Context, input.SeenAt ?? Context.ServerTime, RewardOptions.None, CommandName);

    internal static CommandOutput? Claim(GameModelContext context, DateTime time, RewardOptions options, string commandName)
    {
        var daily = context.Get<DailyRewardModel>();
        if (daily.GetData() is not { } data || data.IsExpired(time) || data.WasClaimedInThisSession())
            return CommandOutput.Refused("Trying to claim Daily reward, however it's already expired.", commandName);
        if (data.Today is not { } reward) return null;
        context.AddReward(reward, options);
        daily.Claim();
        return CommandOutput.Server;
    }
}

/// <param name="VideoStartedAt">Counts instead of the current time, because the reward may expire during the video.</param>
/// <param name="VideoReference">A placeholder, because there is no proof of a video yet.</param>
public readonly record struct ClaimDailyRewardWithVideoInput(DateTime VideoStartedAt, string VideoReference = "TBA") : ICommandInputData;

/// <summary>Pays the double reward.</summary>
[Command(CommandName)]
public sealed class ClaimDailyRewardWithVideo : CommandBase<GameModelContext, ClaimDailyRewardWithVideoInput>
{
    const string CommandName = "DailyReward:ClaimWithVideoReward";

    protected override ICommandOutputData? Execute(ClaimDailyRewardWithVideoInput input) =>
        ClaimDailyReward.Claim(Context, input.VideoStartedAt, RewardOptions.DoubleReward, CommandName);
}
