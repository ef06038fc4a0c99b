namespace Hollowmere.World;

/// <summary>Routes that end at the same platform.</summary>
[Wire]
public sealed class AssignmentGroup
{
    public List<ConvoyAssignment> Assignments { get; set; } = [];
}

public sealed class StationAssignmentManagerBehaviour : ManagerBehaviourBase<StationAssignmentManager>
{
    [Wire]
    public List<AssignmentGroup> Groups { get; private set; } = [];
}

/// <summary>Counts the trains at each platform, so that the next one comes to where there are the fewest.</summary>
public sealed class StationAssignmentManager : ManagerBase<StationAssignmentManagerBehaviour>
{
    /// <summary>The convoys at the platform of each route. The routes of one group share them.</summary>
    readonly Dictionary<ConvoyAssignment, HashSet<string>> _assignmentToGroup = [];

    public override void Register(OrvelKestraBehavior<PresentationContext> behavior)
    {
        base.Register(behavior);
        foreach (var group in ActiveBehaviour!.Groups)
        {
            var convoys = new HashSet<string>();
            foreach (var assignment in group.Assignments)
            {
                if (!_assignmentToGroup.TryAdd(assignment, convoys))
                    Log.Error($"Assignment '{assignment.Name}' is part of multiple assignment groups!", ConvoySystem.LogTag);
            }
        }
    }

    /// <summary>
    /// Returns the open route whose platform has the fewest trains; null if none is open or, if it must be empty, if every platform has a
    /// train.
    /// </summary>
    public ConvoyAssignment? GetLowestAssignedFrom(
        IReadOnlyList<ConvoyAssignment> assignments, bool requireEmpty = false, bool shuffle = false)
    {
        var candidates = assignments.Where(one => _assignmentToGroup.ContainsKey(one) && one.IsAvailable()).ToList();
        if (shuffle) candidates.Shuffle();
        var lowest = candidates.MinBy(AssignedCount);
        return lowest != null && requireEmpty && AssignedCount(lowest) > 0 ? null : lowest;
    }

    public bool Assign(string convoyId, ConvoyAssignment assignment) =>
        _assignmentToGroup.TryGetValue(assignment, out var convoys) && convoys.Add(convoyId);

    /// <summary>Returns the number of trains at the platform of a route; -1 for a route that belongs to no platform.</summary>
    public int AssignedCount(ConvoyAssignment assignment) =>
        _assignmentToGroup.TryGetValue(assignment, out var convoys) ? convoys.Count : -1;

    public void ReleaseAssignmentFor(string convoyId)
    {
        if (_assignmentToGroup.Values.Any(convoys => convoys.Remove(convoyId)))
            TriggerEventAsync(new ConvoyEvents.OnStationAssignmentReleased());
    }
}

public sealed class ReleaseStationAssignmentTaskSettings : ConvoyTaskSettings
{
    public override ConvoyTask Create() => new ReleaseStationAssignmentTask();
}

/// <summary>Frees the platform for other trains.</summary>
public sealed class ReleaseStationAssignmentTask : ConvoyTask
{
    public override void Start()
    {
        Context.GetManager<StationAssignmentManager>()!.ReleaseAssignmentFor(Data.Id);
        State = AITaskState.Done;
    }
}
