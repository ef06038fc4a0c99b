namespace Hollowmere.Models.Prestige;

public sealed class PrestigesSessionData
{
    public List<PrestigeSessionData> Prestiges { get; set; } = [];
}

public sealed class PrestigeSessionData
{
    public int DefinitionId { get; set; }
    public DateTime ActivationDate { get; set; }
    public DateTime StartsAt { get; set; }
    public DateTime EndsAt { get; set; }
    public DateTime ExpirationDate { get; set; }
    public bool HasJoined { get; set; }
}

/// <summary>A contest for players from a level on.</summary>
public sealed class PrestigeData(PrestigeSessionData data, PrestigeDefinition definition, IDefinitions definitions) : ITimedActivity
{
    public PrestigeDefinition Definition { get; } = definition;
    public PresentationDataDefinition PresentationData => Definition.PresentationData;
    public int DefinitionId => Definition.Id;
    public string PrestigeType => Definition.PrestigeType;
    public bool HasJoined { get; private set; } = data.HasJoined;

    public TimedActivity Activity { get; } =
        new(data.ActivationDate, data.ActivationDate, data.StartsAt, data.EndsAt, data.ExpirationDate);

    public MilestonePasses RewardPasses { get; } = FindPasses(definition, definitions);

    public void Join() => HasJoined = true;

    public PrestigeSessionData Export() => new()
    {
        DefinitionId = DefinitionId,
        ActivationDate = Activity.ActivatesAt,
        StartsAt = Activity.StartsAt,
        EndsAt = Activity.EndsAt,
        ExpirationDate = Activity.ExpiresAt,
        HasJoined = HasJoined
    };

    /// <summary>Finds the tracks of a contest. The one with an unlock is the premium track.</summary>
    static MilestonePasses FindPasses(PrestigeDefinition definition, IDefinitions definitions)
    {
        var tracks = definition.MilestoneIds.Select(definitions.Get<MilestoneDefinition>)
            .Where(track => track.Category == MilestoneCategory.Prestige).ToLookup(track => track.UnlockedById != 0, track => track.Id);
        return new MilestonePasses(tracks[true].LastOrDefault(), tracks[false].LastOrDefault());
    }
}
