namespace Hollowmere.Models.Seasons;

public sealed class SeasonsSessionData
{
    public List<SeasonSessionData> Seasons { get; set; } = [];
    public List<PhaseSessionData> Phases { get; set; } = [];
}

public sealed record SeasonSessionData(
    string UniqueId, int DefinitionId, DateTime ActivatesAt, DateTime StartsAt, DateTime EndsAt, DateTime ExpiresAt, DateTime? ActivatedAt);

public sealed record PhaseSessionData(int SeasonDefinitionId, int DefinitionId, DateTime StartsAt, DateTime EndsAt);

/// <summary>Some weeks in which guilds compete.</summary>
public sealed class SeasonData(SeasonSessionData data, SeasonDefinition definition) : ITimedActivity
{
    public int Id => Definition.Id;
    public SeasonDefinition Definition { get; } = definition;
    public TimedActivity Activity { get; } = new(data.ActivatesAt, data.ActivatesAt, data.StartsAt, data.EndsAt, data.ExpiresAt);

    /// <summary>When the player began to take part.</summary>
    public DateTime? ActivatedAt { get; private set; } = data.ActivatedAt;

    /// <summary>Identifies this run of a season that is held repeatedly.</summary>
    public string UniqueId => data.UniqueId;

    public void Activate(DateTime activateAt) => ActivatedAt = activateAt;
    public bool IsActivated() => ActivatedAt is not null;

    public SeasonSessionData Export() => data with { ActivatedAt = ActivatedAt };
}

public readonly record struct PhaseId(int SeasonId, int Phase)
{
    public static readonly PhaseId Empty;
}

/// <summary>A part of a season, with a pass of its own.</summary>
public sealed class PhaseData(PhaseSessionData data, SeasonPhaseDefinition definition, IDefinitions definitions) : ITimedActivity
{
    public PhaseId Id { get; } = new(data.SeasonDefinitionId, data.DefinitionId);
    public SeasonPhaseDefinition Definition { get; } = definition;
    public TimedActivity Activity { get; } = new(data.StartsAt, data.StartsAt, data.StartsAt, data.EndsAt, data.EndsAt);
    public PhaseData? Previous { get; private set; }

    /// <summary>The next phase. After the last phase of a season, that is the first one of the next season.</summary>
    public PhaseData? Next { get; private set; }

    public MilestonePasses RewardPasses { get; } = new(
        PremiumId: definition.MilestoneIds.LastOrDefault(id => definitions.Get<MilestoneDefinition>(id).UnlockedById != 0),
        FreeId: definition.MilestoneIds.LastOrDefault(id => definitions.Get<MilestoneDefinition>(id).UnlockedById == 0));

    public void SetNext(PhaseData next) => (Next, next.Previous) = (next, this);

    public PhaseSessionData Export() => data;
}

public static class SeasonEvents
{
    public readonly record struct OnSeasonActivated(int SeasonId) : IEvent;

    public readonly record struct OnSeasonChanged(int SeasonId) : IEvent;

    public readonly record struct OnPhaseChanged(PhaseId PhaseId) : IEvent;
}
