namespace Hollowmere.Server;

/// <summary>
/// The competitions of a season. A guild has the points that its members have earned for it; at the end its place pays each of them, and
/// moves it and its rivals up or down the leagues.
/// </summary>
sealed class GuildBoards(GameServer server) : Life
{
    readonly Standings _standings = new(server);

    public override LeaderboardSessionData? Rank(Player player, BoardId board, DateTime now)
    {
        if (player.Model.Get<CompetitionModel>().Find(board.LeaderboardId) is not { ContentCategory: ContentCategory.Guild } competition)
            return null;
        return board.Category switch
        {
            LeaderboardCategory.LeagueGuild =>
                new() { Progresses = Guilds(player, competition, now), Content = Envelopes.Of(new LeagueLeaderboardContent()) },
            LeaderboardCategory.GlobalGuild =>
                new() { Progresses = Guilds(player, competition, now), Content = Envelopes.Of(new GlobalGuildLeaderboardContent()) },
            LeaderboardCategory.LeagueGuildContribution or LeaderboardCategory.GlobalGuildContribution
                when server.Guilds.Find(board.Bracket) is { } guild =>
                new() { Progresses = Contributions(player, competition, guild, now) },
            _ => null,
        };
    }

    /// <summary>The points stay with the guild for which they were earned, also when the player does not.</summary>
    public static string PointsFor(string guildId, CompetitionData competition) => $"{competition.Id} for {guildId}";

    /// <summary>What he has earned for the guild that he has now.</summary>
    public static long PointsOf(Player player, CompetitionData competition) =>
        player.Server.Guilds.Of(player.StorageId) is { } guild ? player.Notes[PointsFor(guild.Id, competition)] : 0;

    /// <summary>Who has no guild at the end, too small a one, or has done nothing for it, gets what the last place does.</summary>
    public override void Tend(Player player)
    {
        foreach (var competition in Payouts.Due(player).Where(competition => competition.ContentCategory == ContentCategory.Guild))
        {
            var (guild, rows) = (server.Guilds.Of(player.StorageId), Guilds(player, competition, player.Time));
            int least = server.Definitions.GetSetting("competition", GameSettingKey.MinGuildCompetitionMembers);
            int place = rows.Find(row => row.GuildId == guild?.Id)?.Position ?? rows.Count;
            bool isQualified = guild?.Document.MemberCount >= least;
            Payouts.Pay(player, competition, place, isEarned: isQualified && PointsOf(player, competition) > 0);
            if (guild is null || competition.Scope != CompetitionScope.Group) continue;
            foreach (var row in rows.Where(row => isQualified || row.GuildId != guild.Id)) Move(competition, row, rows.Count);
        }
    }

    /// <summary>Once for the same days, however many of its members and rivals are paid for them.</summary>
    void Move(CompetitionData competition, ProgressData row, int guilds)
    {
        var guild = server.Guilds.Find(row.GuildId)!;
        if (competition.Activity.StartsAt < guild.Document.MovedAt) return;
        var league = server.Definitions.Get<LeagueDefinition>(guild.Document.LeagueId);
        int next = row.Position <= league.PromoteCount ? league.NextId
            : row.Position > guilds - league.DemoteCount ? league.PreviousId
            : 0;
        if (next != 0 && guilds >= league.MinCountForLeagueChange)
            guild.Change(document => document.MoveTo(next, competition.Activity.EndsAt));
    }

    List<ProgressData> Guilds(Player player, CompetitionData competition, DateTime now)
    {
        var own = server.Guilds.Of(player.StorageId);
        var others = server.Company.Guilds.Where(guild => guild.Id != own?.Id).Select(guild => server.Guilds.Find(guild.Id))
            .OfType<Guild>();
        if (competition.Scope == CompetitionScope.Group)
        {
            int LeagueOf(Guild? guild) => guild?.Document.LeagueBefore(competition.Activity.EndsAt) ?? 0;
            others = others.OrderBy(guild => (Math.Abs(LeagueOf(guild) - LeagueOf(own)), Dice.Of(competition.Id).With(guild.Id).Seed))
                .Take(competition.Definition.MaxGuilds - 1);
        }
        return Standings.Rank(others.Append(own).OfType<Guild>().Select(guild => new ProgressData
        {
            GuildId = guild.Id,
            Progress = Members(player, competition, guild, now).Sum(member => member.Progress),
        }));
    }

    /// <summary>Members without points have no rank.</summary>
    List<ProgressData> Contributions(Player player, CompetitionData competition, Guild guild, DateTime now)
    {
        var rows = Standings.Rank(Members(player, competition, guild, now));
        foreach (var row in rows.Where(row => row.Progress == 0)) row.Position = -1;
        return rows;
    }

    IEnumerable<ProgressData> Members(Player player, CompetitionData competition, Guild guild, DateTime now)
    {
        var start = competition.Activity.StartsAt;
        foreach (string member in guild.MemberIds)
            if (member == player.StorageId)
                yield return Standings.RowOf(player, player.Notes[PointsFor(guild.Id, competition)], competition.Progress?.LastUpdate ?? now);
            else if (server.Company.FindPlayer(member) is { } mate && guild.Member(member)!.JoinedAt is var joined)
                yield return _standings.RowOf(mate, competition, joined > start ? joined : start, now);
    }
}
