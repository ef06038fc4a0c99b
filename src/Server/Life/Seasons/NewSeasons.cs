namespace Hollowmere.Server;

/// <summary>
/// Tells the game, when it starts, the season that is on and the next one; counts the player's points on the tracks of a phase;
/// and clears away what a season has left.
/// </summary>
sealed class NewSeasons : Life
{
    /// <summary>
    /// The note with the beginning of the player's calendar. It is set when they first take part; until then the first season begins with
    /// each start of the game.
    /// </summary>
    const string CalendarBegan = "seasons began";
    const string CalendarBegins = "seasons begin";
    const string List = "season";
    const int KnownSeasons = 2;

    readonly GameServer _server;
    readonly LiveCalendar _calendar;
    readonly Scoring _scoring;

    /// <summary>The offer of each premium track.</summary>
    readonly Dictionary<int, int> _passes;

    public NewSeasons(GameServer server)
    {
        (_server, _calendar, _scoring) = (server, new(server, LiveCalendar.Season), new(server));
        _passes = server.Definitions.Get<OfferSpecialDefinition>()!.Where(offer => offer.Metadata.IsRewardPass)
            .DistinctBy(offer => offer.Metadata.UnlockedMilestoneId)
            .ToDictionary(offer => offer.Metadata.UnlockedMilestoneId, offer => offer.Id);
        After<ActivateSeasonInput>((player, _) =>
        {
            player.Notes[CalendarBegan] = player.Notes[CalendarBegins];
            server.Guilds.CreateDocuments();                             // creates the other guilds, if nobody has looked for them yet
        });
    }

    public override void Begin(Player player, InitialData records)
    {
        if (player.Notes[CalendarBegan] == 0) player.Notes[CalendarBegins] = player.Time.ToUnix();
        var delay = player.Notes[CalendarBegins].FromUnix() - LiveCalendar.FirstDay;
        var before = records.Of<SeasonsSessionData>()?.Seasons ?? [];
        var phases = records.Of<SeasonsSessionData>()?.Phases ?? [];
        foreach (var phase in phases.Where(phase => IsOver(player, phase))) Close(player, records, phase.DefinitionId);
        foreach (var over in before.Where(season => season.ExpiresAt <= player.Time)) Close(player, records, over);
        var runs = _calendar.Rows.Select(row => row.Upcoming(player.Time, delay)).OrderBy(run => run.Activity.StartsAt)
            .Take(KnownSeasons).ToList();
        records["seasons"] = new SeasonsSessionData
        {
            Seasons = runs.ConvertAll(run => Make(run, before.Find(season => season.UniqueId == run.Id)?.ActivatedAt)),
            Phases = [.. runs.SelectMany(Phases)],
        };
    }

    public override bool AwaitsStart(Player player)
    {
        var (known, tracks) = (player.Model.Get<SeasonModel>().Export(), player.Model.Get<MilestoneModel>());
        return known.Seasons.Exists(season => season.ExpiresAt <= player.Time) || known.Phases.Exists(phase => IsOver(player, phase)
            && _server.Definitions.Get<SeasonPhaseDefinition>(phase.DefinitionId).MilestoneIds.Any(id => tracks.ById(id)!.Progress > 0));
    }

    /// <summary>Sells the pass of each phase.</summary>
    public override void Replenish(Player player)
    {
        if (Played(player) is { } phase && _passes.GetValueOrDefault(phase.RewardPasses.PremiumId) is > 0 and var pass
            && player.Model.Get<ShopModel>().GetSpecialOfferById(pass) is null)
            player.Send(SpecialOffers.Make(player, pass, phase.Activity.EndsAt));
    }

    public override void Expire(Player player)
    {
        var seasons = player.Model.Get<SeasonModel>();
        foreach (var season in (SeasonData?[])[seasons.GetSeason(seasons.Current?.Definition.PreviousId ?? 0), seasons.Current])
        {
            if (season?.ActivatedAt is null || !season.Activity.HasExpired(player.Time) || player.Notes[$"cleared {season.UniqueId}"] != 0)
                continue;
            player.Notes[$"cleared {season.UniqueId}"] = 1;
            player.Model.CommandProcessor.Process(new DeactivateSeasonInput(season.Id));
        }
    }

    /// <summary>
    /// Adds points to the tracks of the present phase. Actions count while a phase runs. Contracts of the trade centre stay until the
    /// season expires, and the points that they pay count until then.
    /// </summary>
    public override void Count(Player player, IReadOnlyDictionary<string, int> done)
    {
        if (player.Model.Get<SeasonModel>() is not { Current: { ActivatedAt: not null } season, CurrentPhase: { } phase }
            || !season.Activity.IsRunning(player.Time)) return;
        if (!phase.Activity.HasStarted(player.Time) && phase.Previous is { } before) phase = before;
        int points = done.GetValueOrDefault(Scoring.Earning(Articles.SeasonPoints));
        if (phase.Activity.IsPlayable(player.Time)) points += _scoring.Points(List, done);
        foreach (int track in phase.Definition.MilestoneIds) Tracks.Add(player, track, points);
    }

    /// <summary>Returns the running phase, if the player takes part.</summary>
    static PhaseData? Played(Player player) =>
        player.Model.Get<SeasonModel>() is { Current.ActivatedAt: not null, CurrentPhase: { } phase }
            && phase.Activity.IsPlayable(player.Time)
            ? phase
            : null;

    /// <summary>Whether another phase has taken its place. The rewards of the last phase can be claimed until the season expires.</summary>
    bool IsOver(Player player, PhaseSessionData phase) =>
        phase.EndsAt <= player.Time && _server.Definitions.Find<SeasonPhaseDefinition>(phase.DefinitionId) is { NextId: not 0 };

    void Close(Player player, InitialData records, int id)
    {
        var phase = _server.Definitions.Get<SeasonPhaseDefinition>(id);
        UnclaimedRewards.Keep(player, records, Tracks.Close(player, records, phase.MilestoneIds), phase.Season?.Presentation);
    }

    void Close(Player player, InitialData records, SeasonSessionData over)
    {
        if (_server.Definitions.Find<SeasonDefinition>(over.DefinitionId) is not { } season) return;
        foreach (var phase in season.Phases) Close(player, records, phase.Phase);
        records.Of<WarehouseSessionData>()?.Articles.RemoveAll(article =>
            season.OwnArticles.Contains(article.Id));
        records.Of<ContractsSessionData>()?.Contracts.RemoveAll(one =>
            one.ContractListId == season.ContractListId);
    }

    static SeasonSessionData Make(Run run, DateTime? activatedAt) =>
        new(run.Id, run.DefinitionId, run.Activity.ActivatesAt, run.Activity.StartsAt, run.Activity.EndsAt, run.Activity.ExpiresAt,
            activatedAt);

    /// <summary>Returns the season's phases, which are equally long.</summary>
    IEnumerable<PhaseSessionData> Phases(Run run)
    {
        var phases = _server.Definitions.Get<SeasonDefinition>(run.DefinitionId).Phases;
        var (start, length) = (run.Activity.StartsAt, (run.Activity.EndsAt - run.Activity.StartsAt) / phases.Count);
        return phases.Select((phase, i) =>
            new PhaseSessionData(run.DefinitionId, phase.Phase, start + length * i, start + length * (i + 1)));
    }
}
