namespace Hollowmere.World;

/// <summary>Runs the convoys in the station. Their number is limited; the others wait outside.</summary>
public sealed class ConvoyInstancesManager : OrvelKestraBehavior<PresentationContext>
{
    [Wire] CameraBehaviour? _regionCamera;

    /// <summary>The maximum number of convoys in the station; below 1 for no limit.</summary>
    [Wire] int _maxSpawnedConvoys;

    /// <summary>Whether the camera follows a convoy that has been clicked.</summary>
    [Wire] bool _allowConvoyFollow = true;

    readonly List<ConvoyData> _convoys = [];
    readonly Queue<ConvoyData> _spawnQueue = [];

    /// <summary>
    /// Creates a convoy for a route; returns null if the route is closed. The convoy can still be changed before its first task begins.
    /// </summary>
    public ConvoyData? Spawn(ConvoyParameters parameters, ConvoyAssignment assignment)
    {
        if (!assignment.IsAvailable())
        {
            Log.Error($"Can't spawn train. Assignment '{assignment.Name}' is not available!", ConvoySystem.LogTag);
            return null;
        }
        var convoy = new ConvoyData(ConvoySystem.GenerateVehicleId(), parameters, GetInParents<NavigationManagerBehaviour>()!, Follow);
        assignment.CreateTasksFor(convoy);
        if (CanSpawn()) _convoys.Add(convoy);
        else _spawnQueue.Enqueue(convoy);
        return convoy;
    }

    public bool CanSpawn() => _maxSpawnedConvoys < 1 || _convoys.Count < _maxSpawnedConvoys;

    /// <summary>Returns a convoy that is in the station.</summary>
    public ConvoyData? Get(string id) => _convoys.Find(convoy => convoy.Id == id);
    public ConvoyData? Get(Predicate<ConvoyData> predicate) => _convoys.Find(predicate);
    public IEnumerable<ConvoyData> GetAll(Func<ConvoyData, bool>? predicate = null) =>
        predicate == null ? _convoys : _convoys.Where(predicate);

    public void Despawn(string id)
    {
        int index = _convoys.FindIndex(convoy => convoy.Id == id);
        if (index < 0) return;
        _convoys[index].Dispose();
        Remove(index);
    }

    protected override void EveryFrame()
    {
        for (int i = _convoys.Count - 1; i >= 0; i--)
        {
            _convoys[i].Itinerary?.Tick(Clock.Delta);
            AIVehicleLogic.UpdateTrainRideSound(_convoys[i]);
            if (_convoys[i].Itinerary?.CurrentTask is DespawnTask { State: AITaskState.Done }) Remove(i);
        }
    }

    protected override void WhenDestroyed()
    {
        foreach (var convoy in _convoys) convoy.Dispose();
    }

    void Remove(int index)
    {
        _convoys.RemoveAt(index);
        if (CanSpawn() && _spawnQueue.TryDequeue(out var next)) _convoys.Add(next);
    }

    void Follow(ConvoyData convoy)
    {
        if (!_allowConvoyFollow || convoy.MarkerParent is not { } pivot || convoy.GetData<TrainRideDeactivator>() != null) return;
        _regionCamera?.StartFollowing(pivot, CameraFollowOptions.ForceFullZoomIn);
    }
}
