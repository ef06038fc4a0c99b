namespace Hollowmere.World;

/// <summary>A place on the rails for convoys. It knows how many convoys are there or on their way to it.</summary>
public sealed class ConvoyAssignmentPoint : OrvelKestraBehavior<PresentationContext>, IRailPoint
{
    /// <summary>A milestone in the story of a place.</summary>
    [Wire]
    public sealed class QuestMilestoneEntry
    {
        public int JobLocationId { get; set; }
        public int Milestone { get; set; }
    }

    readonly HashSet<string> _assignedVehicles = [];

    /// <summary>The unlock that opens the place; 0 for none.</summary>
    [Wire] int _unlockId;

    /// <summary>The milestone that opens the place; null for none.</summary>
    [Wire] QuestMilestoneEntry? _questMilestone;

    /// <summary>
    /// The number of the station's track on which the place is, if the track is only laid at a certain player level; otherwise 0.
    /// </summary>
    [Wire] int _rail;

    public int AssignedCount => _assignedVehicles.Count;
    public DateTime LastAssignmentAt { get; private set; }

    public bool IsAvailable() =>
        (_rail < 1 || Context.Definitions.GetPlayerStationUnlockedRailsCount(Context.GetModel<IPlayerModel>().Level) >= _rail)
        && (_unlockId < 1 || Context.GetModel<IUnlockedContentModel>().IsClaimed(_unlockId, out _))
        && (_questMilestone == null
            || Context.GetModel<IRegionModel>().GetQuest(_questMilestone.JobLocationId)?.Milestone >= _questMilestone.Milestone);

    public void Assign(string convoyId)
    {
        _assignedVehicles.Add(convoyId);
        LastAssignmentAt = Context.ServerTime;
    }

    public void Unassign(string convoyId) => _assignedVehicles.Remove(convoyId);
}

/// <summary>A set of places, of which a convoy visits one, and the convoy's tasks there.</summary>
public sealed class ConvoyAssignmentPointSet : OrvelKestraBehavior<PresentationContext>
{
    [Wire] List<ConvoyAssignmentPoint> _points = [];
    [Wire] List<ConvoyTaskSettings> _tasks = [];

    /// <summary>Whether convoys pass the place without stopping.</summary>
    [Wire] bool _isWaypoint;

    public IReadOnlyList<ConvoyAssignmentPoint> Points => _points;

    public bool IsAvailable() => _points.Exists(static point => point.IsAvailable());

    /// <summary>Returns the place with the fewest convoys. If all are equally busy, returns the place that was taken longest ago.</summary>
    public ConvoyAssignmentPoint? Get()
    {
        var available = _points.FindAll(static point => point.IsAvailable());
        if (available.Count == 0) return null;
        int count = available[0].AssignedCount;
        bool equallyBusy = count > 0 && available.TrueForAll(point => point.AssignedCount == count);
        return equallyBusy ? available.MinBy(static point => point.LastAssignmentAt) : available.MinBy(static point => point.AssignedCount);
    }

    public IEnumerable<ConvoyTask> CreateTasks() =>
        [new VisitPointTask(this, _isWaypoint), .. _tasks.Select(static settings => settings.Create())];
}

/// <summary>A route through the station.</summary>
public sealed class ConvoyAssignment : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ConvoyAssignmentPointSet? _spawnSet;
    [Wire] List<ConvoyAssignmentPointSet> _pointSets = [];

    /// <summary>The places of the route, in the order in which convoys reach them.</summary>
    public IEnumerable<ConvoyAssignmentPointSet> Sets => _spawnSet == null ? _pointSets : _pointSets.Prepend(_spawnSet);

    public bool IsAvailable() => _pointSets.TrueForAll(static set => set.IsAvailable());

    /// <summary>Appends this route to the tasks that the convoy already has.</summary>
    public void CreateTasksFor(ConvoyData data)
    {
        if (data.Itinerary?.LastTask is DespawnTask)
        {
            Log.Error(
                $"Tasks from assignment '{Name}' can't be created for convoy '{data}'! Convoy is already scheduled for despawn..",
                ConvoySystem.LogTag);
            return;
        }
        bool comesFirst = data.LeadingVehicle == null && data.Itinerary == null;
        if (comesFirst && _spawnSet == null)
        {
            Log.Error(
                $"Assignment '{Name}' is being used without specified spawn point on convoy '{data}' that is not spawned yet!",
                ConvoySystem.LogTag);
            return;
        }
        var itinerary = data.Itinerary ?? new ConvoyItinerary(data, Context);
        if (comesFirst) itinerary.Add(new SpawnTask(_spawnSet!));
        foreach (var task in _pointSets.SelectMany(static set => set.CreateTasks())) itinerary.Add(task);
    }
}

/// <summary>Finds the route by which a train leaves when it is sent to a place: each region is in a direction of its own.</summary>
public sealed class LocationAssignmentProvider : OrvelKestraBehavior<PresentationContext>
{
    [Wire]
    public sealed class AssignmentEntry
    {
        public List<int> RegionIds { get; set; } = [];
        public ConvoyAssignment Assignment { get; set; } = null!;
    }

    [Wire] List<AssignmentEntry> _assignments = [];

    public IEnumerable<ConvoyAssignment> Ways => _assignments.Select(static entry => entry.Assignment);

    /// <summary>Returns the route to a place; null if any will do.</summary>
    public ConvoyAssignment? Get(int locationId) =>
        Context.Definitions.Find<LocationDefinition>(locationId) is { RegionId: var region }
            ? _assignments.Find(entry => entry.RegionIds.Contains(region))?.Assignment
            : null;
}
