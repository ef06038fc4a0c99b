namespace Hollowmere.Server;

/// <summary>
/// Calculates which events, seasons or other activities of one kind run at a time. Each row of the schedule is repeated for ever, and no
/// run is stored.
/// </summary>
sealed class LiveCalendar(GameServer server, string kind)
{
    public const string Event = "event", Season = "season", Competition = "competition", Prestige = "prestige", Destination = "destination";

    /// <summary>The date from which the schedule counts.</summary>
    public static readonly DateTime FirstDay = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public IReadOnlyList<ScheduleRow> Rows { get; } = [.. server.Content.Get<ScheduleRow>().Where(row => row.Kind == kind)];

    /// <summary>Returns the runs that are announced, open or paying out, the earliest first.</summary>
    /// <param name="delay">How much later than in the schedule everything happens.</param>
    public IEnumerable<Run> At(DateTime time, TimeSpan delay = default) => Rows.Select(row => row.Latest(time, delay)).OfType<Run>()
        .Where(run => run.Activity.IsVisible(time)).OrderBy(run => run.Activity.StartsAt);
}

/// <summary>One run of something on the calendar.</summary>
/// <param name="DefinitionId">The definition of what runs.</param>
/// <param name="Number">How many runs came before.</param>
/// <param name="Activity">The times of the run. It is valid as soon as it is announced.</param>
sealed record Run(int DefinitionId, int Number, TimedActivity Activity)
{
    public string Id => $"{DefinitionId}-{Number}";
}

[Table("server_schedule")]
sealed class ScheduleRow
{
    [Column("kind")] public string Kind { get; set; } = "";
    [Column("definition")] public string Definition { get; set; } = "";

    /// <summary>When the first run opens.</summary>
    [Column("first_start")] public string FirstStart { get; set; } = "";

    /// <summary>Seconds from one start to the next.</summary>
    [Column("period")] public int Period { get; set; }

    [Column("lengths")] public string LengthsRaw { get; set; } = "";

    /// <summary>How long each run is announced, open and paying out, in seconds.</summary>
    int[] Lengths => field ??= DefinitionUtils.ParseInts(LengthsRaw, ';');

    long First => DateTimeOffset.Parse(FirstStart, CultureInfo.InvariantCulture).ToUnixTimeSeconds();

    public Run Round(int number, TimeSpan delay = default)
    {
        var start = (First + (long)number * Period).FromUnix() + delay;
        var (announced, end) = (start.AddSeconds(-Lengths[0]), start.AddSeconds(Lengths[1]));
        return new(
            DefinitionUtils.ParseInts(Definition, ';')[0], number, new(announced, announced, start, end, end.AddSeconds(Lengths[2])));
    }

    /// <summary>Returns the first run that has not expired, however far off it is.</summary>
    public Run Upcoming(DateTime time, TimeSpan delay) =>
        Latest(time, delay) is { } last ? last.Activity.HasExpired(time) ? Round(last.Number + 1, delay) : last : Round(0, delay);

    /// <summary>Returns the last run that was announced, which may be over; null before the first.</summary>
    public Run? Latest(DateTime time, TimeSpan delay = default) =>
        (time - delay).ToUnix() - First + Lengths[0] is >= 0 and var since ? Round((int)(since / Period), delay) : null;
}
