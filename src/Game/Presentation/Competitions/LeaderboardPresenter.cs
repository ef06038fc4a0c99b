namespace Hollowmere.Presentation;

/// <summary>Knows which row of a leaderboard is the player's, what a rank wins, and which profile belongs to a row.</summary>
public sealed class LeaderboardPresenter : ManagerBase
{
    /// <summary>Whether a row is the player's own, that of their guild or team, or the best tier that they have reached.</summary>
    public bool IsRankLocal(ProgressData data, BoardId boardId)
    {
        if (LeaderboardCategory.IsGuild(boardId.Category))
            return data.GuildId is { } guild && guild == Context.GetModel<IGuildModel>().GuildId;
        if (boardId.Category == LeaderboardCategory.CommunityContribution) return GetReachedTier(boardId)?.Position == data.Position;
        if (!LeaderboardCategory.IsTeam(boardId.Category)) return Text(data.PlayerId) == Context.GetModel<IPlayerModel>().Id;
        return Context.GetModel<ICommunityModel>().FindCommunity(boardId.CommunityId) is { } team
            && Text(team.TeamId) == data.LeaderboardGroupId;
    }

    /// <summary>Returns the player's row. It is null until the leaderboard has arrived, and if the player is not on it.</summary>
    public ProgressData? GetLocalRank(BoardId boardId) =>
        Context.GetModel<ILeaderboardModel>().Get(boardId, allowCached: true)?.Progresses.Find(row => IsRankLocal(row, boardId));

    /// <summary>Returns the reward of a rank, from the table of the competition or else from the leaderboard.</summary>
    public Reward GetReward(BoardId boardId, int position)
    {
        var listed = Context.Definitions.GetCompetitionReward(Context.GetModel<ICompetitionModel>().Find(boardId.LeaderboardId)?.RewardType,
            position);
        return listed.IsEmpty()
            ? Context.GetModel<ILeaderboardModel>().Get(boardId, allowCached: true)?.GetRewardForRank(position) ?? default
            : listed;
    }

    public void ShowPlayerProfile(ProgressData data, BoardId boardId)
    {
        if (data.FirebaseUid is { } player
            && Context.GetModel<ICompetitionModel>().Find(boardId.LeaderboardId) is { Scope: not CompetitionScope.Player })
            Context.Player.ShowProfile(player);
    }

    static string Text(int id) => id.ToString(CultureInfo.InvariantCulture);

    ProgressData? GetReachedTier(BoardId boardId) =>
        Context.GetModel<ILeaderboardModel>().Get(boardId) is { Content: CommunityContributionLeaderboardContent own } board
            ? board.GetSortedProgress().FirstOrDefault(tier => tier.Progress <= own.PlayerProgress)
            : null;
}

public sealed partial class PresentationContext
{
    public LeaderboardPresenter Leaderboards => GetManager<LeaderboardPresenter>()!;
}
