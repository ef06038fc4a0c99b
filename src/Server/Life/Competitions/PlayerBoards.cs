namespace Hollowmere.Server;

/// <summary>
/// The leaderboards of competitions between players. If one is long, the game only gets its top and the rows around the player.
/// </summary>
sealed class PlayerBoards(GameServer server) : Life
{
    const int Top = 30, Neighbours = 3;

    readonly Standings _standings = new(server);

    public override LeaderboardSessionData? Rank(Player player, BoardId board, DateTime now)
    {
        if (board.Category is not (LeaderboardCategory.Competition or LeaderboardCategory.Global)
            || player.Model.Get<CompetitionModel>().Find(board.LeaderboardId) is not { } competition) return null;
        var own = Standings.OwnRow(player, competition);
        own?.Claimable = player.Model.Get<GiftModel>().Get(competition.Id, includeUnavailable: false) is not null;
        own?.RewardClaimed = competition.HasReceivedReward && own.Claimable == false;
        if (competition.ContentCategory == ContentCategory.Guild) return new() { Progresses = own is null ? [] : [own] };
        return new()
        {
            Progresses = _standings.OfPlayers(player, competition, own, now)
                .FindAll(row => row.Position <= Top || Math.Abs(row.Position - (own?.Position ?? 0)) <= Neighbours),
            Content = board.Category == LeaderboardCategory.Global
                ? Envelopes.Of(new GlobalCompetitionContent { HasStartedPlaying = own is not null, RewardType = competition.RewardType })
                : null,
        };
    }
}
