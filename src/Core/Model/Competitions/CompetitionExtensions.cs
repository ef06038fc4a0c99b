namespace Hollowmere.Models.Competitions;

public enum GuildLeaderboardError { None, NoGuild, JoinedGuildLate, DifferentGuild, NotEnoughMembers }

[Flags]
public enum CompetitionGuildCheckOptions { None = 0, LateJoin = 1, MembersCount = 2, All = LateJoin | MembersCount }

public static class CompetitionExtensions
{
    /// <summary>Checks whether the player may take part with their guild.</summary>
    public static GuildLeaderboardError CheckGuildRequirements(
        this CompetitionData competition, IGameModelContext context, CompetitionGuildCheckOptions options)
    {
        if (context.GetReadOnly<IGuildModel>().Current is not { } guild) return GuildLeaderboardError.NoGuild;
        string? me = context.GetReadOnly<IPlayerModel>().StorageId;
        if (options.HasFlag(CompetitionGuildCheckOptions.LateJoin)
            && guild.Members.Any(member => member.StorageId == me && competition.Activity.HasStarted(member.JoinedAt)))
            return GuildLeaderboardError.JoinedGuildLate;
        int least = context.Definitions.GetSetting("competition", GameSettingKey.MinGuildCompetitionMembers).Get(0);
        return options.HasFlag(CompetitionGuildCheckOptions.MembersCount) && guild.Members.Count < least
            ? GuildLeaderboardError.NotEnoughMembers
            : GuildLeaderboardError.None;
    }

    /// <summary>
    /// Whether the leaderboard of guilds may be shown. Members of a guild that is too small may see it unless it is pending.
    /// </summary>
    public static bool CheckGuildEnrollment(this CompetitionData competition, BoardId boardId, IGameModelContext context,
        out string? errorLoca, out bool isPending, CompetitionGuildCheckOptions options)
    {
        var error = competition.CheckGuildRequirements(context, options);
        var board = context.GetReadOnly<ILeaderboardModel>().Get(boardId);
        isPending = board?.Content is SeasonLeaderboardContent { IsPending: true } && error != GuildLeaderboardError.NoGuild;
        errorLoca = error.GetErrorLoca() ?? (isPending ? "GUI369" : null);
        return error == GuildLeaderboardError.None || (error == GuildLeaderboardError.NotEnoughMembers && !isPending);
    }

    public static string? GetErrorLoca(this GuildLeaderboardError error) => error switch
    {
        GuildLeaderboardError.NoGuild => "GLD081",
        GuildLeaderboardError.JoinedGuildLate or GuildLeaderboardError.DifferentGuild => "GLD079",
        GuildLeaderboardError.NotEnoughMembers => "GLD082",
        _ => null,
    };

    /// <summary>Returns the reward for a final position, or an empty reward if the reward type has none for it.</summary>
    public static Reward GetCompetitionReward(this IDefinitions definitions, string? rewardType, int position) =>
        definitions.Get<CompetitionRewardDefinition>(row => row.RewardType == rewardType)?
            .FindLast(row => row.PositionFrom <= position)?.Reward ?? default;
}
