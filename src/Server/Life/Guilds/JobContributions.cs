namespace Hollowmere.Server;

/// <summary>The leaderboard of a guild's job: what each member has delivered. Only members see it.</summary>
sealed class JobContributions(GameServer server) : Life
{
    public override LeaderboardSessionData? Rank(Player player, BoardId board, DateTime now)
    {
        if (board.Category != LeaderboardCategory.GuildJobContribution) return null;
        if (server.Guilds.Of(player.StorageId) is not { } guild || guild.Jobs[board.LeaderboardId] is not { } job)
            return new() { Progresses = [] };
        var rows = Standings.Rank(guild.MemberIds.Select(member => RowOf(guild, member, job.Shares.GetValueOrDefault(member))));
        foreach (var row in rows.Where(row => row.Progress == 0)) row.Position = -1;    // members without a delivery get no medal
        return new() { Progresses = rows };
    }

    ProgressData RowOf(Guild guild, string member, int delivered)
    {
        var profile = server.Profiles[member]!;
        return new()
        {
            PlayerId = profile.PlayerId,
            FirebaseUid = member,
            AvatarId = profile.AvatarId,
            PlayerName = profile.Name,
            GuildId = guild.Id,
            Progress = delivered,
        };
    }
}
