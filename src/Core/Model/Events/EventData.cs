namespace Hollowmere.Models.Events;

/// <summary>One run of a timed event.</summary>
public sealed class EventData : ITimedActivity
{
    public EventData(EventSessionData data, IDefinitions definitions)
    {
        Definition = definitions.Get<EventDefinition>(data.EventId);
        PresentationData = Definition.PresentationData;
        (UniqueId, MarketId, InitializedAt, ActivatedAt) = (data.UniqueId, data.MarketId, data.InitializedAt, data.ActivatedAt);
        Activity = new(data.PreactivatesAt, data.ActivatesAt, data.StartsAt, data.EndsAt, data.ExpiresAt);
        CommunityRounds = data.CommunityRounds?.DistinctBy(round => round.Round)
            .ToDictionary(round => round.Round, round => new CommunityContestRoundData(round));
        foreach (var track in Milestones.Select(definitions.Get<MilestoneDefinition>))
            if (track.Category == MilestoneCategory.Community)
                CommunityPass = track.Id;
            else if (track.Category == MilestoneCategory.Event)
                RewardPasses = track.UnlockedById != 0
                    ? RewardPasses with { PremiumId = track.Id }
                    : RewardPasses with { FreeId = track.Id };
    }

    public EventDefinition Definition { get; }
    public PresentationDataDefinition PresentationData { get; }
    public string UniqueId { get; }
    public string? MarketId { get; internal set; }
    public DateTime? InitializedAt { get; private set; }
    public DateTime? ActivatedAt { get; private set; }
    public TimedActivity Activity { get; }

    /// <summary>The rounds of the contest by their number; null for an event without a contest.</summary>
    public IReadOnlyDictionary<int, CommunityContestRoundData>? CommunityRounds { get; }

    public MilestonePasses RewardPasses { get; }

    /// <summary>The milestone track that a team completes together; 0 for none.</summary>
    public int CommunityPass { get; }

    public int Id => Definition.Id;
    public IReadOnlyList<int> Milestones => Definition.RewardPass.MilestoneIds;

    /// <summary>Whether the event is a contest between teams.</summary>
    public bool IsGlobal => Definition.CommunityId > 0;

    public bool IsInitialized => InitializedAt is not null;
    public bool IsActivated => ActivatedAt is not null;

    public CommunityContestRoundData? GetCommunityRound(int round) => CommunityRounds?.GetValueOrDefault(round);

    internal void Initialize(DateTime time) => InitializedAt = time;

    internal void Activate(DateTime time) => ActivatedAt = time;

    public EventSessionData Export() => new()
    {
        EventId = Id,
        UniqueId = UniqueId,
        MarketId = MarketId,
        PreactivatesAt = Activity.PreactivatesAt,
        ActivatesAt = Activity.ActivatesAt,
        StartsAt = Activity.StartsAt,
        EndsAt = Activity.EndsAt,
        ExpiresAt = Activity.ExpiresAt,
        CommunityRounds = CommunityRounds?.Values
            .Select(round => new RoundSessionData { Round = round.Round, StartDate = round.StartsAt, EndDate = round.EndsAt }).ToList(),
        InitializedAt = InitializedAt,
        ActivatedAt = ActivatedAt,
    };
}
