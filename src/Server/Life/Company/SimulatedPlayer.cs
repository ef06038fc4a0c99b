namespace Hollowmere.Server;

/// <summary>A simulated player, who visits the game a few times a day and gets something done each time.</summary>
[Table("server_player")]
sealed class SimulatedPlayer
{
    const double WakingHours = 16;

    [Column("id")] public int Id { get; set; }
    [Column("name")] public string Name { get; set; } = "";
    [Column("level")] public int Level { get; set; }
    [Column("guild_id")] public int GuildNumber { get; set; }

    /// <summary>How active the player is, in percent of an ordinary player.</summary>
    [Column("zeal")] public int Zeal { get; set; }

    /// <summary>When the day begins, in UTC.</summary>
    [Column("hour")] public int Hour { get; set; }

    [Ignore] public int AvatarId { get; set; }
    [Ignore] public int CompanyRank { get; set; }

    public string StorageId => $"player-{Id}";
    public string? GuildId => GuildNumber == 0 ? null : SimulatedGuild.IdOf(GuildNumber);
    public int CompanyValue => Level * Level * Level * (100 + Zeal) / 300;

    /// <summary>
    /// Returns the work done between two moments, in days of an ordinary player. It never falls as <paramref name="to"/> moves on.
    /// </summary>
    /// <param name="purpose">The leaderboard or the job: each player does better at some than at others.</param>
    public double Work(string purpose, DateTime from, DateTime to) =>
        Dice.Of(purpose).With(Id).Between(0.7, 1.3) * Visits(from, to).Sum(visit => visit.Work * visit.ShareWithin(from, to));

    public DateTime LastActiveAt(DateTime now) => Visits(now.AddDays(-2), now).Max(visit => visit.End < now ? visit.End : now);

    /// <summary>Returns the visits that overlap with the time between two moments, in order.</summary>
    public IEnumerable<Visit> Visits(DateTime from, DateTime to)
    {
        int count = 3 + Zeal / 40;
        for (var day = from.Date.AddDays(-1); day < to; day = day.AddDays(1))
            for (int i = 0; i < count; i++)
            {
                var dice = Dice.Of("visit").With(Id).With(day.Ticks).With(i);
                var start = day.AddSeconds(Math.Round(3600 * (Hour + WakingHours * (i + dice.Between(0, 0.6)) / count)));
                var end = start.AddMinutes(15 + dice.With(1).Below(30));
                if (start < to && end > from) yield return new(start, end, dice.With(2).Between(0.4, 1.6) * Zeal / 100 / count);
            }
    }
}

/// <param name="Start">When the player came.</param>
/// <param name="End">When the player left.</param>
/// <param name="Work">The work done, in days of an ordinary player.</param>
readonly record struct Visit(DateTime Start, DateTime End, double Work)
{
    public double ShareWithin(DateTime from, DateTime to) =>
        Math.Max(0, ((End < to ? End : to) - (Start > from ? Start : from)) / (End - Start));
}
