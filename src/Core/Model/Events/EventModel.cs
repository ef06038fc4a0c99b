namespace Hollowmere.Models.Events;

/// <summary>The timed events, and which content belongs to which of them. No event is removed while the game runs.</summary>
[Model("events")]
public sealed class EventModel : ModelBase<EventsSessionData>, IEventModel
{
    enum Link { ContractList, TreasureHunt, Milestone, RailBuilder, Community, Calendar, Voucher, Factory, Region }

    readonly OrderedDictionary<int, EventData> _events = [];
    readonly Dictionary<(Link, int), int> _byContent = [];
    readonly Dictionary<string, int> _byMarket = [];

    int PlayerLevel => Context.GetReadOnly<IPlayerModel>().Level;

    protected override void Init(EventsSessionData? initialData)
    {
        foreach (var data in initialData?.Events ?? [])
            if (data.EndsAt > Context.ServerTime || data.ActivatedAt is not null) Add(data, generateMappings: false);
    }

    protected override void PostInit(EventsSessionData? initialData)
    {
        foreach (var data in _events.Values) GenerateReverseMappings(data);
    }

    public override EventsSessionData Export() => new() { Events = [.. _events.Values.Select(data => data.Export())] };

    public EventData? Get(int id) => _events.TryGetValue(id, out var data) && IsHere(data) ? data : null;

    public void GetEvents(List<EventData> result, Predicate<EventData>? predicate = null)
    {
        foreach (var (_, data) in _events)
            if (IsHere(data) && predicate?.Invoke(data) != false) result.Add(data);
    }

    public bool IsValid(int eventId) => Get(eventId)?.Activity.IsValid(Context.ServerTime) == true;

    public bool JoinRequired(int eventId) => Get(eventId) is { IsGlobal: true } data
        && Context.GetReadOnly<ICommunityModel>()?.HasPlayerJoinedTeam(data.Definition.CommunityId) != true;

    public EventData? GetByContractListId(int id) => GetBy(Link.ContractList, id);
    public EventData? GetByTreasureHuntId(int id) => GetBy(Link.TreasureHunt, id);
    public EventData? GetByMilestoneId(int id) => GetBy(Link.Milestone, id);
    public EventData? GetByCommunityId(int id) => GetBy(Link.Community, id);
    public EventData? GetByCalendarId(int id) => GetBy(Link.Calendar, id);
    public EventData? GetByVoucherId(int id) => GetBy(Link.Voucher, id);
    public EventData? GetByFactoryId(int id) => GetBy(Link.Factory, id);
    public EventData? GetByRegionId(int id) => GetBy(Link.Region, id);
    public EventData? GetByRailBuilderId(int id) => GetBy(Link.RailBuilder, id);

    public EventData? GetByMarketId(string? marketId) => _byMarket.TryGetValue(marketId ?? "", out int id) ? Get(id) : null;

    public CommunityContestRoundData? GetCommunityRound(int communityId, int round) =>
        GetByCommunityId(communityId)?.GetCommunityRound(round);

    public bool HasClaimableMilestone(EventData data) => GetUnclaimedMilestonesCount(data.Id) > 0;

    public int GetUnclaimedMilestonesCount(int eventId)
    {
        var milestones = Context.GetReadOnly<IMilestoneModel>();
        return _events.GetValueOrDefault(eventId)?.Milestones.Where(id => !milestones.IsLocked(id, out _))
            .Sum(milestones.CountUnclaimed) ?? 0;
    }

    /// <summary>Adds an event, or replaces the one with the same id at its position.</summary>
    public void Add(EventSessionData data, bool generateMappings)
    {
        var added = _events[data.EventId] = new EventData(data, Context.Definitions);
        if (generateMappings) GenerateReverseMappings(added);
    }

    public void ActivateEvent(EventDefinition definition, DateTime activateAt)
    {
        if (!_events.TryGetValue(definition.Id, out var data)) return;
        data.Activate(activateAt);
        OrderRegion(data);
        TriggerEventAsync(new EventEvents.OnEventActivated(data.Id));
    }

    /// <summary>Whether the event exists for the player. If they have not activated it, it disappears as soon as it ends.</summary>
    bool IsHere(EventData data) =>
        data.Definition.LevelFrom <= PlayerLevel && (data.IsActivated || !data.Activity.HasEnded(Context.ServerTime));

    EventData? GetBy(Link link, int id) => _byContent.TryGetValue((link, id), out int eventId) ? Get(eventId) : null;

    void GenerateReverseMappings(EventData data)
    {
        void Map(Link link, params IEnumerable<int> ids)
        {
            foreach (int id in ids.Where(id => id != 0)) _byContent[(link, id)] = data.Id;
        }

        var definition = data.Definition;
        Map(Link.ContractList, definition.ContractListId);
        Map(Link.TreasureHunt, definition.TreasureHuntId);
        Map(Link.Milestone, data.Milestones);
        Map(Link.RailBuilder, definition.RailBuilderId);
        Map(Link.Community, definition.CommunityId);
        Map(Link.Calendar, definition.CalendarId);
        Map(Link.Voucher, definition.VoucherId);
        Map(Link.Factory, definition.FactoryIds);
        Map(Link.Region, definition.RegionId);
        if (!string.IsNullOrEmpty(data.MarketId)) _byMarket[data.MarketId] = data.Id;
        OrderRegion(data);
    }

    void OrderRegion(EventData data)
    {
        if (data.Definition.RegionId != 0 && data.Activity.IsRunning(Context.ServerTime))
            Context.Get<RegionModel>().ReverseMapByOrdering(data.Definition.RegionId);
    }
}
