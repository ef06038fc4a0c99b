namespace Hollowmere.Server;

/// <summary>
/// Prestiges are tracks for players of high levels. The next run of one begins when the game next starts, since its track can only be reset
/// then.
/// </summary>
sealed class Prestiges(GameServer server) : Life
{
    const string List = "prestige";

    readonly LiveCalendar _calendar = new(server, LiveCalendar.Prestige);
    readonly Scoring _scoring = new(server);

    public override void Begin(Player player, InitialData records)
    {
        int level = records.Of<PlayerSessionData>()?.PlayerLevel ?? 1;
        var before = records.Of<PrestigesSessionData>();
        PrestigesSessionData now = new();
        foreach (var definition in Reached(level))
        {
            var kept = Running(player, before, definition);
            if (kept is null)
                UnclaimedRewards.Keep(player, records, Tracks.Close(player, records, definition.MilestoneIds), definition.PresentationData);
            if ((kept ?? Make(player, definition)) is { } run) now.Prestiges.Add(run);
        }
        records["prestige"] = now;
    }

    public override bool AwaitsStart(Player player)
    {
        var held = player.Model.Get<PrestigeModel>().Export();
        return Reached(player.Model.Get<PlayerModel>().Level)
            .Any(definition => Running(player, held, definition) is null && Make(player, definition) is not null);
    }

    /// <summary>Adds a prestige as soon as the player reaches its level, so that none of their work for it is lost.</summary>
    public override void Replenish(Player player)
    {
        var held = player.Model.Get<PrestigeModel>().Export().Prestiges;
        foreach (var definition in Reached(player.Model.Get<PlayerModel>().Level))
            if (!held.Exists(run => run.DefinitionId == definition.Id) && Make(player, definition) is { } run)
                player.Send(new PrestigeAddedData { Prestige = run });
    }

    public override void Count(Player player, IReadOnlyDictionary<string, int> done)
    {
        foreach (string category in (string[])[PrestigeCategory.LAST_LEVEL, PrestigeCategory.AD_HOC])
            if (player.Model.Get<PrestigeModel>().Find(category) is { } prestige && prestige.Activity.IsPlayable(player.Time))
                Tracks.Add(player, prestige.RewardPasses.FreeId, _scoring.Points(List, done));
    }

    IEnumerable<PrestigeDefinition> Reached(int level) =>
        server.Definitions.Get<PrestigeDefinition>()!.Where(row => row.LevelFrom <= level);

    static PrestigeSessionData? Running(Player player, PrestigesSessionData? held, PrestigeDefinition definition) =>
        held?.Prestiges.Find(run => run.DefinitionId == definition.Id && run.ExpirationDate > player.Time);

    PrestigeSessionData? Make(Player player, PrestigeDefinition definition) =>
        _calendar.At(player.Time, player.CalendarDelay($"prestige {definition.Id} began"))
            .FirstOrDefault(run => run.DefinitionId == definition.Id && !run.Activity.HasEnded(player.Time))?.Activity is { } times
            ? new()
            {
                DefinitionId = definition.Id,
                ActivationDate = times.ActivatesAt,
                StartsAt = times.StartsAt,
                EndsAt = times.EndsAt,
                ExpirationDate = times.ExpiresAt,
            }
            : null;
}
