namespace Hollowmere.Models.Seasons;

/// <summary>The current season and those that follow. All of them are known from the start; only which one is current changes.</summary>
[Model("seasons")]
public sealed class SeasonModel : ModelBase<SeasonsSessionData>, ISeasonModel
{
    const string LogTag = "Season::Model";

    readonly OrderedDictionary<int, SeasonData> _seasons = [];
    readonly OrderedDictionary<PhaseId, PhaseData> _phases = [];

    public SeasonData? Current { get; private set; }
    public SeasonData? Next { get; private set; }
    public PhaseData? CurrentPhase { get; private set; }

    public PhaseData? DuePhase
    {
        get
        {
            PhaseData? due = null;
            foreach (var (id, phase) in _phases)
                if (id.SeasonId == Current?.Id && phase.Activity.HasStarted(Now)) due = phase;
            return due;
        }
    }

    public bool IsActive { get; private set; }

    DateTime Now => Context.ServerTime;

    protected override void Init(SeasonsSessionData? initialData) { }

    protected override void PostInit(SeasonsSessionData? initialData)
    {
        IsActive = Context.Get<GameFeatureModel>().HasFeature(Feature.Seasons, out _, out _);
        if (!IsActive || initialData is null) return;
        AddSeasons(initialData.Seasons);
        AddPhases(initialData.Phases);
        if (Current?.Definition.Previous is { } previous) Context.Get<WarehouseModel>().Remove(previous.OwnArticles);
    }

    public override SeasonsSessionData Export() => new()
    {
        Seasons = [.. _seasons.Values.Select(season => season.Export())],
        Phases = [.. _phases.Values.Select(phase => phase.Export())],
    };

    public SeasonData? GetSeason(int id) => _seasons.GetValueOrDefault(id);
    public PhaseData? GetPhase(int seasonId, int phase) => _phases.GetValueOrDefault(new(seasonId, phase));
    public SeasonData? GetByContractListId(int contractListId) => Owner(contractListId, static season => season.ContractListId);
    public SeasonData? GetByRegionId(int regionId) => Owner(regionId, static season => season.RegionId);

    public void Activate(int id, DateTime activateAt)
    {
        if (Current is null) return;
        Current.Activate(activateAt);
        if (CurrentPhase?.Activity.IsPlayable(Now) != true)
        {
            if (DuePhase is { } phase) SetPhase(phase);
            else Log.Error("No playable phase found when activating season.", $"[{nameof(SeasonModel)} - Activate]");
        }
        TriggerEventAsync(new SeasonEvents.OnSeasonActivated(id));
    }

    public void SetSeason(SeasonData? season)
    {
        if (season?.Activity.IsValid(Now) != true) return;
        ChangeTo(season);
        CurrentPhase = null;
        if (DuePhase is { } phase) SetPhase(phase);
    }

    /// <summary>Switches to the season and phase of the current time, however many have been skipped.</summary>
    public void CatchUp()
    {
        if (_seasons.Values.LastOrDefault(season => season.Activity.IsValid(Now)) is not { } season) return;
        if (season != Current) SetSeason(season);
        else if (DuePhase is { } phase && phase != CurrentPhase) SetPhase(phase);
    }

    void SetPhase(PhaseData phase)
    {
        CurrentPhase = phase;
        TriggerEventAsync(new SeasonEvents.OnPhaseChanged(phase.Id));
    }

    void ChangeTo(SeasonData season)
    {
        (Current, Next) = (season, GetSeason(season.Definition.NextId));
        TriggerEventAsync(new SeasonEvents.OnSeasonChanged(season.Id));
    }

    /// <summary>Returns the season with this contract list or region. If several seasons share it, the current one has priority.</summary>
    SeasonData? Owner(int id, Func<SeasonDefinition, int> idOf)
    {
        if (id == 0) return null;
        if (Current is not null && idOf(Current.Definition) == id) return Current;
        for (int i = _seasons.Count - 1; i >= 0; i--)
            if (_seasons.GetAt(i).Value is var season && idOf(season.Definition) == id) return season;
        return null;
    }

    void AddSeasons(List<SeasonSessionData> seasons)
    {
        Log.Debug("Initializing season model.", LogTag);
        foreach (var data in seasons) _seasons[data.DefinitionId] = new(data, Context.Definitions.Get<SeasonDefinition>(data.DefinitionId));
        Current = _seasons.Values.LastOrDefault(season => season.Activity.IsValid(Now));
        Log.Debug(Current is null
            ? "No currently active season found. Searching for next season."
            : "Currently active season found.", LogTag);
        Next = Current is null ? _seasons.Values.MinBy(season => season.Activity.ActivatesAt) : GetSeason(Current.Definition.NextId);
        if (Current is null && Next is not null) Log.Debug($"Next season found with id '{Next.Id}'.", LogTag);
    }

    void AddPhases(List<PhaseSessionData> phases)
    {
        foreach (var data in phases)
            if (Context.Definitions.Find<SeasonPhaseDefinition>(data.DefinitionId) is { } row)
                _phases[new(data.SeasonDefinitionId, data.DefinitionId)] = new(data, row, Context.Definitions);
        CurrentPhase = DuePhase;
        foreach (var phase in _phases.Values)
            if (Successor(phase) is { } next) phase.SetNext(next);
    }

    PhaseData? Successor(PhaseData phase) => phase.Definition.NextId != 0
        ? GetPhase(phase.Id.SeasonId, phase.Definition.NextId)
        : GetSeason(GetSeason(phase.Id.SeasonId)?.Definition.NextId ?? 0)?.GetFirstPhase(Context);
}
