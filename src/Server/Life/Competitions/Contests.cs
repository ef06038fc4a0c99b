/*
 * Connects the player's event and team choice with Contest, which calculates points and places.
 * Count adds the points of finished work to the running round, and Rank shows the boards. Due
 * decides which prizes are owed; Begin puts them into the records for expired runs, while
 * Replenish sends them during play. Contest objects are created when needed, because the player's
 * points are kept in the player's notes and the claims in the team's data.
 */
namespace Hollowmere.Server;

/// <summary>
/// Runs the community contests. The player's work earns the contest's article for their team; each round, the end and the player's own
/// share are rewarded.
/// </summary>
sealed class Contests(GameServer server) : Life
{
    const string List = "community", RoundPrizes = "community_round", FinalPrizes = "community_winner", TierPrizes = "community_tier";
    const int Prize = 8;

    readonly Scoring _scoring = new(server);

    /// <summary>Pays for contests that have expired while the player was away. Must run before the events are cleared away.</summary>
    public override void Begin(Player player, InitialData records)
    {
        var teams = records.Of<CommunitiesSessionData>()?.SelectedCommunityTeams ?? [];
        // A choice whose community has left the definitions can't be paid, and the strict lookup
        // below relies on its definition being there.
        teams.RemoveAll(team => server.Definitions.Find<CommunityDefinition>(team.CommunityId) is null);
        foreach (var run in records.Of<EventsSessionData>()?.Events.Where(run => run.ExpiresAt <= player.Time)
            ?? [])
            if (teams.Find(team => team.CommunityId == server.Definitions.Find<EventDefinition>(run.EventId)?.CommunityId) is { } team)
                foreach (var prize in Due(player, run, new(team, server.Definitions.Get<CommunityDefinition>(team.CommunityId))))
                    UnclaimedRewards.Give(records, prize);
    }

    /// <summary>
    /// Forgets the team choice along with the event. Due needs that choice, so prizes must have
    /// been worked out before. The empty result means that no items are given in return.
    /// </summary>
    public override IEnumerable<Item> RemoveEvent(Player player, InitialData records, EventDefinition gone)
    {
        records.Of<CommunitiesSessionData>()?.SelectedCommunityTeams.RemoveAll(team =>
            team.CommunityId == gone.CommunityId);
        return [];
    }

    public override void Count(Player player, IReadOnlyDictionary<string, int> done)
    {
        // Null, zero and negative points all end here.
        if (_scoring.Points(List, done) is not (> 0 and var points)) return;
        foreach (var (data, team) in Joined(player).Where(joined => player.Plays(joined.Event.Id)))
        {
            // The points are kept in three places: the notes decide prizes and places, the article
            // is the player's goods, and the team progress is sent as a new total. With 40 so far
            // and 5 earned, the article message says 5 and the progress message 45.
            new Contest(player, data.Export(), team.Definition, team.TeamId).Add(points);
            player.Send(new ArticleReturnedData { Id = team.Definition.ArticleIdToCollect, Amount = points });
            player.Send(new UpdateTeamProgressData { Team = new() { CommunityId = team.CommunityId, Progress = team.Progress + points } });
        }
    }

    public override void Replenish(Player player)
    {
        // May run again and again: Due leaves out what the team's data marks as claimed.
        foreach (var (data, team) in Joined(player))
            foreach (var prize in Due(player, data.Export(), team)) player.Send(prize);
    }

    public override LeaderboardSessionData? Rank(Player player, BoardId board, DateTime now)
    {
        // Null lets the caller ask the next part of the server for this board.
        if (!LeaderboardCategory.IsTeam(board.Category)
            || player.Model.Get<EventModel>().GetByCommunityId(board.CommunityId) is not { } data) return null;
        // Team 0 stands for a player who has not joined. The boards can still be shown, but the
        // player's points count for no team.
        var contest = new Contest(player, data.Export(), server.Definitions.Get<CommunityDefinition>(board.CommunityId),
            player.Model.Get<CommunityModel>().FindCommunity(board.CommunityId)?.TeamId ?? 0);
        return board.Category switch
        {
            LeaderboardCategory.Community => new() { Progresses = contest.Shares(now) },
            LeaderboardCategory.ContestWinner =>
                Board(contest.Winners(now), FinalPrizes, new CommunityWinnersLeaderboardContent { PlayerProgress = contest.OwnPoints }),
            LeaderboardCategory.CommunityContribution =>
                Board(contest.Tiers(now), TierPrizes, new CommunityContributionLeaderboardContent { PlayerProgress = contest.OwnPoints }),
            _ => contest.Rounds.FirstOrDefault(round => round.Round == board.Round) is { } round
                ? Board(contest.Teams(round, now), RoundPrizes,
                    new CommunityRoundsLeaderboardContent { PlayerProgress = contest.OwnPointsIn(round) })
                : null,
        };
    }

    /// <summary>
    /// Pairs each event with the team that the player chose for its community; events without a
    /// choice drop out.
    /// </summary>
    static IEnumerable<(EventData Event, CommunityData Team)> Joined(Player player) =>
        from data in player.Events()
        let team = player.Model.Get<CommunityModel>().FindCommunity(data.Definition.CommunityId)
        where team is not null
        select (data, team);

    /// <summary>
    /// Expects rows that are already ranked, since each row's position selects its reward.
    /// </summary>
    LeaderboardSessionData Board<T>(List<ProgressData> rows, string prizes, T content) where T : LeaderboardContent => new()
    {
        Progresses = rows,
        Rewards = rows.ConvertAll(row => server.Definitions.GetCompetitionReward(prizes, row.Position)),
        Content = Envelopes.Of(content),
    };

    /// <summary>
    /// Yields the prizes that are owed and unclaimed at the player's time: one for each finished
    /// round, then the final ones once the run has ended.
    /// </summary>
    IEnumerable<GiftAddedData> Due(Player player, EventSessionData run, CommunityData team)
    {
        var (contest, id, now) = (new Contest(player, run, team.Definition, team.TeamId), team.CommunityId, player.Time);
        // The game finds the prizes of a run by the beginning of their ids
        GiftAddedData Wrap(string prizes, int place, string name, GiftMetadata reason) =>
            Envelopes.Prize(player, server.Definitions.GetCompetitionReward(prizes, place), $"{contest.Id} {name}", Prize, reason);

        // Rounds and rules are paired by order, not by number, so both lists must keep the
        // definition's order. The place is calculated last because it goes through the simulated
        // players; its pattern always matches and only names the value.
        foreach (var (round, rule) in contest.Rounds.Zip(team.Definition.Rounds))
            if (round.EndDate <= now && !team.IsRoundClaimed(round.Round)
                && contest.OwnPointsIn(round) >= rule.MinRequiredProgressForClaimReward
                && contest.PlaceOf(contest.Teams(round, now)) is var place)
                yield return Wrap(RoundPrizes, place, $"round {round.Round}",
                    new CommunityRoundsGiftMetadata { CommunityId = id, Round = round.Round, Position = place });
        // Without any points of their own the player gets no final prize, whatever place the team
        // has.
        if (now < run.EndsAt || contest.OwnPoints == 0) yield break;
        if (!team.AreWinnersClaimed && contest.OwnPoints >= team.Definition.MinRequiredProgressForReward
            && contest.PlaceOf(contest.Winners(now)) is var final)
            yield return Wrap(FinalPrizes, final, "winners",
                new CommunityWinnersGiftMetadata { CommunityId = id, TeamId = team.TeamId, Position = final });
        // Takes the first tier whose requirement is met, so the tiers must be listed from the
        // hardest down. With requirements of 503, 202 and 51, a player with 210 points gets the
        // second.
        if (!team.IsContributionClaimed && contest.Tiers(now).Find(row => row.Progress <= contest.OwnPoints) is { } tier)
            yield return Wrap(TierPrizes, tier.Position, "share", new CommunityContributionGiftMetadata { CommunityId = id });
    }
}
