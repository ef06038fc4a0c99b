namespace Hollowmere.Server;

/// <summary>
/// Gives the player the competitions of the calendar, and those of their events, season and prestige. An expired one is removed when the
/// game next starts, but not before it has paid and the player has taken the prize, which is shown with its name. What is left on its track
/// comes as a gift with the first start after its end, since nothing can be claimed there any more.
/// </summary>
sealed class NewCompetitions(GameServer server) : Life
{
    const string CalendarBegan = "competitions began";

    readonly LiveCalendar _calendar = new(server, LiveCalendar.Competition);
    readonly IReadOnlyList<CompetitionRow> _rows = server.Content.Get<CompetitionRow>();

    public override void Begin(Player player, InitialData records)
    {
        var held = records.Of<CompetitionsSessionData>()?.Competitions ?? [];
        held.RemoveAll(run => !_rows.Any(row => row.Name == run.Name));
        var gifts = records.Of<GiftsSessionData>()?.Gifts ?? [];
        foreach (var run in held.Where(run => run.FinishesAt <= player.Time))
        {
            var definition = server.Definitions.Get<CompetitionDefinition>(run.Name);
            if (definition.MilestoneId != 0)
                UnclaimedRewards.Keep(player, records, Tracks.Empty(player, records, definition.MilestoneId), definition.Presentation);
        }
        foreach (var run in held.FindAll(run => IsOver(player, run)))
        {
            if (gifts.Exists(gift => gift.Id == run.CompetitionId && gift.ClaimedAt is null)) continue;
            var definition = server.Definitions.Get<CompetitionDefinition>(run.Name);
            var tasks = records.Of<TaskListsSessionData>()?.TaskLists.Find(list => list.TaskListId == run.CompetitionId);
            if (CompetitionTasks.IsUnpaid(run) && CompetitionTasks.CountLeft(definition, tasks) > 0) continue;
            held.Remove(run);
            if (definition.MilestoneId != 0) Tracks.Close(player, records, [definition.MilestoneId]);
        }
    }

    /// <summary>The track of a competition can only be emptied, and the competition replaced, when the game starts.</summary>
    public override bool AwaitsStart(Player player) => player.Model.Get<CompetitionModel>().All.Any(competition =>
        competition.Definition.MilestoneId is > 0 and var track && competition.Activity.HasEnded(player.Time)
            && (player.Model.Get<MilestoneModel>().CountUnclaimed(track) > 0 || IsOver(player, competition.Export())));

    public override void Replenish(Player player)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        foreach (var row in _rows)
        {
            var definition = server.Definitions.Get<CompetitionDefinition>(row.Name);
            if (level < definition.LevelFrom || level > definition.LevelTo || Find(player, row, definition) is not { } times) continue;
            if (!times.HasEnded(player.Time) && IsNew(player, definition, times))
                player.Send(new CompetitionUpdatedData { Competition = Make(row, definition, times) });
        }
    }

    /// <summary>Whether the competition has expired, and has paid if it had to.</summary>
    bool IsOver(Player player, CompetitionSessionData run) =>
        run.ExpiresAt <= player.Time && !Payouts.IsPayoutDue(run, server.Definitions.Get<CompetitionDefinition>(run.Name));

    /// <summary>Returns the times of the run that is on or announced; null if there is none.</summary>
    TimedActivity? Find(Player player, CompetitionRow row, CompetitionDefinition definition) => definition switch
    {
        { EventId: > 0 } =>
            player.Model.Get<EventModel>().Get(definition.EventId) is { IsActivated: true } data ? Within(data.Activity, row) : null,
        { ContentCategory: ContentCategory.Guild } => OfSeason(player.Model.Get<SeasonModel>(), definition.Scope),
        { ContentCategory: ContentCategory.Prestige } => player.Model.Get<PrestigeModel>().Find(PrestigeCategory.LAST_LEVEL)?.Activity,
        _ => _calendar.At(player.Time, player.CalendarDelay(CalendarBegan)).FirstOrDefault(run => run.DefinitionId == row.Id)?.Activity,
    };

    static TimedActivity Within(TimedActivity times, CompetitionRow row)
    {
        var start = times.StartsAt.AddSeconds(row.Delay);
        return times with { StartsAt = start, EndsAt = row.Length == 0 ? times.EndsAt : start.AddSeconds(row.Length) };
    }

    /// <summary>
    /// Returns the times of a competition between guilds: one between all guilds lasts a season, one within a league lasts a phase of it.
    /// </summary>
    static TimedActivity? OfSeason(SeasonModel seasons, string scope)
    {
        if (seasons.Current?.IsActivated() != true) return null;
        if (scope == CompetitionScope.Global) return seasons.Current.Activity;
        if (seasons.CurrentPhase is not { } phase) return null;
        return phase.Definition.NextId == 0 ? phase.Activity with { ExpiresAt = seasons.Current.Activity.ExpiresAt } : phase.Activity;
    }

    /// <summary>
    /// Whether the player gets this run. They don't if they have it already, if they still have an earlier run and the competition has a
    /// track, which can only be reset when the game starts, or if they take part in the same competition for another range of levels.
    /// </summary>
    static bool IsNew(Player player, CompetitionDefinition definition, TimedActivity times) =>
        !player.Model.Get<CompetitionModel>().All.Any(held => held.Name == definition.Name
            ? held.Activity.StartsAt == times.StartsAt || definition.MilestoneId != 0
            : held.Activity.StartsAt == times.StartsAt && held.EnrolledAt is not null
                && !string.IsNullOrEmpty(held.GroupName) && held.GroupName == definition.GroupName);

    static CompetitionSessionData Make(CompetitionRow row, CompetitionDefinition definition, TimedActivity times) => new()
    {
        CompetitionId = $"{row.Name}-{times.StartsAt.ToUnix()}",
        Name = row.Name,
        PresentationDataId = definition.PresentationDataId,
        RewardType = row.RewardType,
        StartsAt = times.StartsAt,
        EnrolmentAvailableTo = times.EndsAt,
        FinishesAt = times.EndsAt,
        ExpiresAt = times.ExpiresAt,
    };
}
