namespace Hollowmere.Server;

/// <summary>Where the player stands among the company. Only his own points are kept: theirs follow from the time.</summary>
sealed class Standings(GameServer server)
{
    /// <summary>The others of his group did not wait for him, but they have not been there for long.</summary>
    static readonly TimeSpan HeadStart = TimeSpan.FromHours(5);

    /// <summary>The boards of guilds count the same points, each for a time of its own.</summary>
    const string ForTheGuild = "guild";

    readonly Dictionary<string, CompetitionRow> _rows = server.Content.Get<CompetitionRow>().ToDictionary(row => row.Name);

    /// <summary>All rows with their positions, best first.</summary>
    /// <param name="player">The player.</param>
    /// <param name="competition">One of players.</param>
    /// <param name="own">His row, if he takes part.</param>
    /// <param name="now">Points stand still from the end on.</param>
    public List<ProgressData> OfPlayers(Player player, CompetitionData competition, ProgressData? own, DateTime now)
    {
        var from = competition.Activity.StartsAt;
        if (Scores.WaitsToBeJoined(competition) && (competition.EnrolledAt ?? now) - HeadStart is var formed && formed > from)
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
            LastUpdate = from,                                           // a draw goes to who was there first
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

    /// <summary>With the name and the face of today; null until he takes part.</summary>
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
