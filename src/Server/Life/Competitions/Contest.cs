namespace Hollowmere.Server;

/// <summary>One run of a community contest for one player. The simulated players are distributed over its teams anew each time.</summary>
/// <param name="run">The player's event.</param>
/// <param name="definition">The event's community.</param>
/// <param name="team">The team that the player has joined; 0 for none.</param>
sealed class Contest(Player player, EventSessionData run, CommunityDefinition definition, int team)
{
    /// <summary>
    /// The simulated members of a team score together as much as this many ordinary players: so few that the player's own points matter.
    /// </summary>
    const int ScoringMembers = 10;

    readonly int _pace = player.Server.Content.Get<CommunityRow>().First(row => row.Id == definition.Id).Pace;

    public string Id => run.UniqueId;
    public IReadOnlyList<RoundSessionData> Rounds => run.CommunityRounds ?? [];
    public int OwnPoints => Rounds.Sum(OwnPointsIn);

    /// <summary>Returns the rounds, which share the event's time evenly.</summary>
    public static List<RoundSessionData>? RoundsOf(CommunityDefinition? definition, Run run)
    {
        var (start, length) = (run.Activity.StartsAt, (run.Activity.EndsAt - run.Activity.StartsAt) / (definition?.Rounds.Count ?? 1));
        return definition?.Rounds.Select((row, i) =>
            new RoundSessionData { Round = row.Round, StartDate = start + length * i, EndDate = start + length * (i + 1) }).ToList();
    }

    public int OwnPointsIn(RoundSessionData round) => (int)player.Notes[Points(round)];

    public void Add(int points)
    {
        if (Rounds.LastOrDefault(round => round.StartDate <= player.Time) is { } running) player.Notes[Points(running)] += points;
    }

    public List<ProgressData> Teams(RoundSessionData round, DateTime now) => Rank(id => TeamPoints(id, round, now));

    /// <summary>Ranks the teams by their share of all points, in percent.</summary>
    public List<ProgressData> Shares(DateTime now)
    {
        var rows = Rank(id => Rounds.Sum(round => TeamPoints(id, round, now)));
        float all = Math.Max(1, rows.Sum(row => row.Progress));
        foreach (var row in rows) row.Progress = MathF.Round(100 * row.Progress / all);
        return rows;
    }

    /// <summary>Ranks the teams by the rounds that they have won, and equal ones by all their points.</summary>
    public List<ProgressData> Winners(DateTime now)
    {
        var won = Rounds.Where(round => round.EndDate <= now).Select(round => Teams(round, now)[0].LeaderboardGroupId).ToList();
        var rows = Shares(now);
        foreach (var row in rows) row.Progress = won.Count(winner => winner == row.LeaderboardGroupId);
        return Standings.Rank(rows);
    }

    /// <summary>Returns the points that a player needs for each tier.</summary>
    public List<ProgressData> Tiers(DateTime now)
    {
        var all = player.Server.Company.Players.Select(one => _pace * one.Work(Id, run.StartsAt, Earlier(now, run.EndsAt)))
            .OrderDescending().ToList();
        return [.. definition.Tiers.Select((tier, i) => new ProgressData
        {
            Position = tier.Position,
            Progress = (int)all[(int)((all.Count - 1) * tier.TopNumber / 100)] + definition.Tiers.Count - i,
        })];
    }

    public int PlaceOf(List<ProgressData> teams) => teams.FindIndex(row => row.LeaderboardGroupId == Owner(team)) + 1;

    static string Owner(int id) => id.ToString(CultureInfo.InvariantCulture);
    static DateTime Earlier(DateTime one, DateTime other) => one < other ? one : other;

    string Points(RoundSessionData round) => $"points in {Id} round {round.Round}";

    List<ProgressData> Rank(Func<int, int> points) =>
        Standings.Rank(definition.Teams.Select(row => new ProgressData { LeaderboardGroupId = Owner(row.Id), Progress = points(row.Id) }));

    int TeamPoints(int id, RoundSessionData round, DateTime now)
    {
        var members =
            player.Server.Company.Players.Where(one => definition.Teams[Dice.Of(Id).With(one.Id).Below(definition.Teams.Count)].Id == id);
        double work =
            members.Average(one => one.Work($"{Id} {round.Round}", round.StartDate, Earlier(now, round.EndDate)) * 100 / one.Zeal);
        return (int)(ScoringMembers * _pace * work) + (id == team ? OwnPointsIn(round) : 0);
    }

    [Table("server_community")]
    sealed class CommunityRow
    {
        [Column("id")] public int Id { get; set; }

        /// <summary>The points that an ordinary player brings in a day.</summary>
        [Column("pace")] public int Pace { get; set; }
    }
}
