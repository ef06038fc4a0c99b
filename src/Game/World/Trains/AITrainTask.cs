namespace Hollowmere.World;

/// <summary>A leg through the rails: past waypoints to a stop, if there is one, and on to its end.</summary>
public readonly record struct TrainLeg(
    NavigationLocationPoint To, NavigationLocationPoint? Stop, IReadOnlyList<NavigationLocationPoint> BeforeStop,
    IReadOnlyList<NavigationLocationPoint> AfterStop, SlowdownAtEnd Slowdown, SqueezeAtEnd Squeeze);

/// <summary>A train's subtasks. Most of them run one after another, and a few in parallel.</summary>
public sealed class AITrainTask(AITrainBehaviour train)
{
    public const float DefaultWaitTime = 2;

    readonly List<IAITrainSubtask> _subtasks = [];
    readonly List<IAITrainSubtask> _parallelSubtasks = [];
    int _currentSubtask = -1;

    public bool IsFinished { get; private set; } = true;

    public void AddParallelSubtask(IAITrainSubtask subtask) => _parallelSubtasks.Add(subtask);

    /// <summary>Unloads the train: hides the load, waits for a moment and blows the horn.</summary>
    public void AddUnloadWaitTask() =>
        Add(
            new AITrainSubtaskSwitchCargo(CargoState.Hidden, DefaultWaitTime),
            new AITrainSubtaskWait(DefaultWaitTime), new AITrainSubtaskHorn(0));

    /// <summary>Lets the train pass the stop where it would load, or only wait there if it has to turn round.</summary>
    public void SkipLoading()
    {
        int loading = _subtasks.FindLastIndex(static one => one is AITrainSubtaskSwitchCargo);
        if (loading <= _currentSubtask) return;
        if (_subtasks[^1] is AITrainSubtaskGoBackward) _subtasks.RemoveAt(loading);
        else
        {
            _currentSubtask = _subtasks.Count - 1;
            ApplyCurrentSubtask();
        }
    }

    /// <summary>
    /// Plans a leg from a point or, if the point is null, from the end of the present path. Returns false if there is no path.
    /// </summary>
    public bool AddSubtasks(NavigationPathfinder finder, NavigationLocationPoint? from, in TrainLeg leg)
    {
        var present = from == null ? train.Data.Path : null;
        from ??= present!.EndPoint;
        return leg.Stop == null ? AddRun(finder, from, present, leg) : AddStopAndRun(finder, from, present, leg, leg.Stop);
    }

    public void UpdateSubtasks()
    {
        if (_currentSubtask >= 0 && (_currentSubtask >= _subtasks.Count || !_subtasks[_currentSubtask].IsDone(train))) return;
        _currentSubtask++;
        ApplyCurrentSubtask();
    }

    public void UpdateParallelSubtasks()
    {
        for (int i = _parallelSubtasks.Count - 1; i >= 0; i--)
        {
            if (_parallelSubtasks[i].CanApply(train)) _parallelSubtasks[i].Apply(train);
            if (_parallelSubtasks[i].IsDone(train)) _parallelSubtasks.RemoveAt(i);
        }
    }

    bool AddRun(NavigationPathfinder finder, NavigationLocationPoint from, NavigationPath? present, in TrainLeg leg)
    {
        if (FindPathThroughWaypoints(finder, from, [.. leg.BeforeStop, .. leg.AfterStop], leg.To) is not { } way) return false;
        if (present != null && way.Segments[0].Segment == present.Segments[^1].Segment) Add(Back(way, leg));
        else
        {
            present?.JoinPath(way);
            Add(Forward(present == null ? way : null, End(present ?? way, leg), leg.Squeeze));
        }
        return true;
    }

    /// <summary>
    /// Plans a leg with a stop, at which the train is loaded or unloaded. If the path leads back over the same track, the train leaves in
    /// reverse.
    /// </summary>
    bool AddStopAndRun(
        NavigationPathfinder finder, NavigationLocationPoint from, NavigationPath? present, in TrainLeg leg, NavigationLocationPoint stop)
    {
        if (FindPathThroughWaypoints(finder, from, leg.BeforeStop, stop) is not { } way) return false;
        if (FindPathThroughWaypoints(finder, stop, leg.AfterStop, leg.To) is not { } on) return false;
        if (present != null && way.Segments[0].Segment == present.Segments[^1].Segment) return false;
        bool turns = way.Segments[^1].Segment == on.Segments[0].Segment;
        present?.JoinPath(way);
        var whole = present ?? way;
        float stopAt = whole.Length;
        if (!turns) whole.JoinPath(on);
        Add(Forward(present == null ? way : null, stopAt, SqueezeAtEnd.No),
            new AITrainSubtaskSwitchCargo(train.BringsWares ? CargoState.Visible : CargoState.Hidden, DefaultWaitTime),
            new AITrainSubtaskWait(DefaultWaitTime),
            turns ? Back(on, leg) : Forward(null, End(whole, leg), leg.Squeeze));
        return true;
    }

    static NavigationPath? FindPathThroughWaypoints(
        NavigationPathfinder finder, NavigationLocationPoint from,
        IReadOnlyList<NavigationLocationPoint> waypoints, NavigationLocationPoint to) =>
        finder.FindPath(from.Name, [.. waypoints.Select(static point => point.Name)], to.Name);

    static float End(NavigationPath path, in TrainLeg leg) => leg.Slowdown == SlowdownAtEnd.Yes ? path.Length : float.MaxValue;
    static AITrainSubtaskGoForward Forward(NavigationPath? path, float nextStop, SqueezeAtEnd squeeze) => new(path, nextStop, squeeze);
    static AITrainSubtaskGoBackward Back(NavigationPath path, in TrainLeg leg) => new(path, leg.Squeeze);

    /// <summary>Adds subtasks. If the list had been completed, the next one starts at once.</summary>
    void Add(params ReadOnlySpan<IAITrainSubtask> subtasks)
    {
        foreach (var subtask in subtasks) _subtasks.Add(subtask);
        if (!IsFinished) return;
        _currentSubtask = Math.Max(_currentSubtask, 0);
        ApplyCurrentSubtask();
    }

    void ApplyCurrentSubtask()
    {
        IsFinished = _currentSubtask >= _subtasks.Count;
        if (!IsFinished) _subtasks[_currentSubtask].Apply(train);
    }
}
