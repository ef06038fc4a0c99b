namespace Hollowmere.Models.Hunt;

/// <summary>What a hunt carries and where it stands.</summary>
public sealed class TreasureHuntData(TreasureHuntSessionData data, IDefinitions definitions)
{
    /// <summary>The spot of a hunt that has not left yet or is back.</summary>
    public const int AtHome = 0;

    /// <summary>The spot of a hunt that has left and waits for the server to create its map.</summary>
    public const int Departed = -1;

    readonly HashSet<int> _visitedSpots = [.. data.VisitedSpots ?? []];
    readonly HashSet<int> _slots = [.. data.AvailableSlots ?? []];
    readonly List<int> _assigned = [.. (data.AssignedCommodities ?? []).Distinct()];
    readonly List<int> _consumed = [.. data.ConsumedCommodities ?? []];

    public TreasureHuntDefinition Definition { get; } = definitions.Get<TreasureHuntDefinition>(data.DefinitionId);

    /// <summary>The id of a spot of the hunt's map, <see cref="AtHome"/> or <see cref="Departed"/>.</summary>
    public int CurrentSpotId { get; private set; } = data.CurrentSpotId;

    public string? MapId { get; private set; } = data.MapId;
    public IReadOnlySet<int> VisitedSpots => _visitedSpots;
    public IReadOnlySet<int> Slots => _slots;

    /// <summary>The commodities on board. Each kind is listed once, however many units of it there are.</summary>
    public IReadOnlyList<int> AssignedCommodities => _assigned;

    /// <summary>One entry for each unit that was delivered on this run.</summary>
    public IReadOnlyList<int> ConsumedCommodities => _consumed;

    public int Id => Definition.Id;
    public bool HasMap => !string.IsNullOrEmpty(MapId);

    public bool IsActive() => CurrentSpotId != AtHome;
    public bool CanDepart() => !IsActive() && _assigned.Count > 0;
    public bool HasFreeSlots() => _assigned.Count < _slots.Count;
    public bool IsVisited(int spotId) => _visitedSpots.Contains(spotId);

    public TreasureHuntSessionData Export() => new()
    {
        DefinitionId = Id,
        AssignedCommodities = [.. _assigned],
        ConsumedCommodities = [.. _consumed],
        AvailableSlots = [.. _slots.Order()],
        VisitedSpots = [.. _visitedSpots.Order()],
        MapId = MapId,
        CurrentSpotId = CurrentSpotId,
    };

    internal void MoveTo(int spotId) => _visitedSpots.Add(CurrentSpotId = spotId);

    internal void AssignCommodity(int commodityId)
    {
        if (!_assigned.Contains(commodityId)) _assigned.Add(commodityId);
    }

    internal void UnassignCommodity(int commodityId) => _assigned.Remove(commodityId);

    internal void Consume(int commodityId, int units)
    {
        _consumed.AddRange(Enumerable.Repeat(commodityId, units));
        _assigned.Remove(commodityId);
    }

    internal void AddSlot(int slot) => _slots.Add(slot);

    internal void Activate() => CurrentSpotId = Departed;

    internal void Deactivate()
    {
        (MapId, CurrentSpotId) = (null, AtHome);
        _assigned.Clear();
        _consumed.Clear();
    }
}
