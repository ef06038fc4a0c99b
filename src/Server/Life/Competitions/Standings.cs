namespace Hollowmere.Server;

/// <summary>Ranks the player among the simulated players. Only the player's points are stored; the others follow from the time.</summary>
sealed class Standings(GameServer server)
{
    /// <summary>How long before the player the others of their group have begun.</summary>
    static readonly TimeSpan HeadStart = TimeSpan.FromHours(5);

    /// <summary>
    /// Replaces the competition's id when the work of a guild's members is calculated: all competitions between guilds count the same work,
    /// each for a time of its own.
    /// </summary>
    const string ForTheGuild = "guild";

    readonly Dictionary<string, CompetitionRow> _rows = server.Content.Get<CompetitionRow>().ToDictionary(row => row.Name);

    /// <summary>Returns all rows with their positions, best first.</summary>
    /// <param name="competition">A competition between players.</param>
    /// <param name="own">The player's row; null if they do not take part.</param>
    /// <param name="now">After the competition's end, the points no longer change.</param>
    public List<ProgressData> OfPlayers(Player player, CompetitionData competition, ProgressData? own, DateTime now)
    {
        var from = competition.Activity.StartsAt;
        if (competition.WaitsToBeJoined && (competition.EnrolledAt ?? now) - HeadStart is var formed && formed > from)
            from = formed;
        return Rank(Rivals(player, competition).Select(rival => RowOf(rival, competition, from, now)).Append(own).OfType<ProgressData>());
    }

    public ProgressData RowOf(SimulatedPlayer rival, CompetitionData competition, DateTime from, DateTime now)
    {
        var to = competition.Activity.HasEnded(now) ? competition.Activity.EndsAt : now;
        string purpose = competition.ContentCategory == ContentCategory.Guild ? ForTheGuild : competition.Id;
        return new()
        {
            PlayerId = rival.Id,
            FirebaseUid = rival.StorageId,
            AvatarId = rival.AvatarId,
            PlayerName = rival.Name,
            Progress = (int)(_rows[competition.Name].Pace * rival.Work(purpose, from, to)),
            LastUpdate = from,                                           // of two with equal points, the earlier one is ahead
        };
    }

    public static ProgressData RowOf(Player player, float points, DateTime reachedAt)
    {
        var model = player.Model.Get<PlayerModel>();
        return new()
        {
            PlayerId = player.Id,
            FirebaseUid = player.StorageId,
            AvatarId = model.Avatar,
            PlayerName = model.PlayerName,
            Progress = points,
            LastUpdate = reachedAt,
        };
    }

    /// <summary>Returns the player's row with their present name and avatar; null until they take part.</summary>
    public static ProgressData? OwnRow(Player player, CompetitionData competition)
    {
        if (competition.Progress is not { } kept) return null;
        var row = RowOf(player, kept.Progress, kept.LastUpdate);
        row.LeaderboardGroupId = kept.LeaderboardGroupId;
        return row;
    }

    public static List<ProgressData> Rank(IEnumerable<ProgressData> rows)
    {
        List<ProgressData> ranked = [.. rows.OrderByDescending(row => row.Progress).ThenBy(row => row.LastUpdate)];
        for (int i = 0; i < ranked.Count; i++) ranked[i].Position = i + 1;
        return ranked;
    }

    IEnumerable<SimulatedPlayer> Rivals(Player player, CompetitionData competition)
    {
        if (competition.Scope == CompetitionScope.Global)
            return server.Company.Players.Where(rival => rival.Level >= competition.LevelFrom);
        var dice = Dice.Of(competition.Id).With(player.Id);
        return server.Company.Players
            .OrderBy(rival => Math.Abs(rival.Level - Math.Clamp(rival.Level, competition.LevelFrom, competition.LevelTo)))
            .ThenBy(rival => dice.With(rival.Id).Seed)
            .Take(competition.Scope == CompetitionScope.Group ? competition.MaxAttendees - 1 : 0);
    }
}
