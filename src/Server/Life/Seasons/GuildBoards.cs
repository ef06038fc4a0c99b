using Definitions;
using Hollowmere.Backend;
using Hollowmere.Models;
using Hollowmere.Models.Competitions;
using Hollowmere.Models.Leaderboards;
using Hollowmere.Models.Seasons;

namespace Hollowmere.Server;

/// <summary>
/// The competitions of a season. A guild has the points of those who are its members; at the end its place pays each of them, and
/// moves it up or down the leagues.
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

    /// <summary>Who has no guild at the end, too small a one, or has done nothing for it, gets what the last place does.</summary>
    public override void Tend(Player player)
    {
        foreach (var competition in Payouts.Due(player).Where(competition => competition.ContentCategory == ContentCategory.Guild))
        {
            var (guild, rows) = (server.Guilds.Of(player.StorageId), Guilds(player, competition, player.Time));
            int least = server.Definitions.GetSetting("competition", GameSettingKey.MinGuildCompetitionMembers);
            int place = rows.Find(row => row.GuildId == guild?.Id)?.Position ?? rows.Count;
            bool isQualified = guild?.Document.MemberCount >= least;
            Payouts.Pay(player, competition, place, isEarned: isQualified && competition.Progress!.Progress > 0);
            if (isQualified && competition.Scope == CompetitionScope.Group) Move(player, competition, guild!, place, rows.Count);
        }
    }

    static string PlayedIn(CompetitionData competition) => $"league of {competition.Id}";

    void Move(Player player, CompetitionData competition, Guild guild, int place, int guilds)
    {
        var league = server.Definitions.Get<LeagueDefinition>(guild.Document.LeagueId);
        player.Notes[PlayedIn(competition)] = league.Id;
        int next = place <= league.PromoteCount ? league.NextId : place > guilds - league.DemoteCount ? league.PreviousId : 0;
        if (next != 0 && guilds >= league.MinCountForLeagueChange) guild.Change(document => document.LeagueId = next);
    }

    List<ProgressData> Guilds(Player player, CompetitionData competition, DateTime now)
    {
        var own = server.Guilds.Of(player.StorageId);
        var others = server.Company.Guilds.Where(guild => guild.Id != own?.Id).Select(guild => server.Guilds.Find(guild.Id))
            .OfType<Guild>();
        if (competition.Scope == CompetitionScope.Group)
        {
            long league = player.Notes[PlayedIn(competition)] is > 0 and var then ? then : own?.Document.LeagueId ?? 0;
            others = others.OrderBy(guild => (Math.Abs(guild.Document.LeagueId - league), Dice.Of(competition.Id).With(guild.Id).Seed))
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
            if (member == player.StorageId) yield return Standings.OwnRow(player, competition) ?? Standings.RowOf(player, 0, now);
            else if (server.Company.FindPlayer(member) is { } mate && guild.Member(member)!.JoinedAt is var joined)
                yield return _standings.RowOf(mate, competition, joined > start ? joined : start, now);
    }
}
