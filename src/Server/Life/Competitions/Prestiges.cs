namespace Hollowmere.Server;

/// <summary>Tracks for those who have come far. No command brings one: the game learns of them when it starts.</summary>
sealed class Prestiges(GameServer server) : Life
{
    const string List = "prestige";

    readonly LiveCalendar _calendar = new(server, LiveCalendar.Prestige);
    readonly Scoring _scoring = new(server);

    public override void Begin(Player player, InitialData records)
    {
        int level = (records.GetValueOrDefault("player") as PlayerSessionData)?.PlayerLevel ?? 1;
        var before = (records.GetValueOrDefault("prestige") as PrestigesSessionData)?.Prestiges ?? [];
        PrestigesSessionData now = new();
        foreach (var definition in server.Definitions.Get<PrestigeDefinition>()!.Where(row => row.LevelFrom <= level))
        {
            var kept = before.Find(run => run.DefinitionId == definition.Id && run.ExpirationDate > player.Time);
            if (kept is null) Tracks.Close(player, records, definition.MilestoneIds);
            if ((kept ?? Make(player, definition)) is { } run) now.Prestiges.Add(run);
        }
        records["prestige"] = now;
    }

    public override void Count(Player player, IReadOnlyDictionary<string, int> done)
    {
        foreach (string category in (string[])[PrestigeCategory.LastLevel, PrestigeCategory.AdHoc])
            if (player.Model.Get<PrestigeModel>().Find(category) is { } prestige && prestige.Activity.IsPlayable(player.Time))
                Tracks.Add(player, prestige.RewardPasses.FreeId, _scoring.Points(List, done));
    }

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
