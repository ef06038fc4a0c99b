namespace Hollowmere.Server;

/// <summary>
/// The guilds' competitions in a season. A guild has the points that its members have earned for it. At the end its place decides what each
/// of them is paid, and whether the guild and its rivals move up or down the leagues.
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

    /// <summary>Returns the note with the player's points for a guild. They stay with that guild even if the player leaves it.</summary>
    public static string PointsFor(string guildId, CompetitionData competition) => $"{competition.Id} for {guildId}";

    /// <summary>Returns the points that the player has earned for their present guild.</summary>
    public static long PointsOf(Player player, CompetitionData competition) =>
        player.Server.Guilds.Of(player.StorageId) is { } guild ? player.Notes[PointsFor(guild.Id, competition)] : 0;

    /// <summary>
    /// Pays for competitions that have ended. A player without a guild, with one that is too small, or without points for it gets the
    /// reward for the last place.
    /// </summary>
    public override void Replenish(Player player)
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

    /// <summary>Moves a guild up or down by its place, once for each period, however many of its members and rivals are paid.</summary>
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

    /// <summary>Ranks the members of a guild by their points. Those without points have no rank.</summary>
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
                yield return Standings.RowOf(
                    player, player.Notes[PointsFor(guild.Id, competition)], competition.Progress?.LastUpdate ?? now);
            else if (server.Company.FindPlayer(member) is { } mate && guild.Member(member)!.JoinedAt is var joined)
                yield return _standings.RowOf(mate, competition, joined > start ? joined : start, now);
    }
}
