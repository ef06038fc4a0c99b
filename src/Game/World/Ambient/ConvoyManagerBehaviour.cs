namespace Hollowmere.World;

/// <summary>A convoy on its way.</summary>
public sealed record CustomConvoyRepresentation(
    AIAssignmentBehaviour Assignment, AITrainBehaviour AITrain, AIConvoyData Data, SceneObject Instance);

/// <summary>Runs convoys that belong to no player from one end of their route to the other, as many at once as there is room for.</summary>
public sealed class ConvoyManagerBehaviour : AIVehicleManager
{
    readonly Queue<AIConvoyParameters> _spawnQueue = [];
    readonly List<CustomConvoyRepresentation> _runningConvoys = [], _freeConvoys = [];

    public event Action<CustomConvoyRepresentation>? OnSpawnedEvent, OnDespawnedEvent;

    /// <summary>The ways that this manager's convoys can take.</summary>
    [Wire]
    public List<AIAssignmentBehaviour> Assignments { get; private set; } = [];

    /// <summary>Requests a convoy. Returns false if there is no room for it.</summary>
    public bool Spawn(AIConvoyParameters parameters)
    {
        if (CanSpawnVehicle) _spawnQueue.Enqueue(parameters);
        return CanSpawnVehicle;
    }

    /// <summary>Returns the convoy that has been running longest, and never the same one twice; null if there is no other.</summary>
    public CustomConvoyRepresentation? GetFreeConvoy()
    {
        if (_freeConvoys.Count == 0) return null;
        var convoy = _freeConvoys[0];
        _freeConvoys.RemoveAt(0);
        return convoy;
    }

    /// <summary>Removes all convoys, also those that still wait for room.</summary>
    public void DespawnAll()
    {
        _spawnQueue.Clear();
        while (_runningConvoys.Count > 0) Remove(_runningConvoys.Count - 1);
    }

    protected override void EveryFrame()
    {
        if (CanSpawnVehicle && _spawnQueue.TryDequeue(out var next)) Load(next);
        for (int i = _runningConvoys.Count - 1; i >= 0; i--)
            if (_runningConvoys[i].AITrain.IsArrived) Remove(i);
    }

    void Remove(int index)
    {
        var convoy = _runningConvoys[index];
        _runningConvoys.RemoveAt(index);
        _freeConvoys.Remove(convoy);
        Despawn(convoy.Data, convoy.Instance);
        OnDespawnedEvent?.Invoke(convoy);
    }

    void Load(AIConvoyParameters request)
    {
        request.Assignment.Init(NavigationManager.Paths);
        if (FindPath(request.Assignment) is not { } path)
        {
            Log.Error($"No path found for {request.Assignment.Name}, nothing will be spawned", "ConvoyManager");
            return;
        }
        var vehicles = new ConvoyAsyncLoader().LoadConvoyAssetsAsync(request.Locomotive, request.Wagons, request.RandomizeOrder).GetVehicles();
        Spawn(
            $"Hash:{Rng.Range(0, ushort.MaxValue):X}", vehicles, request.VehicleOffsetRange, Transform,
            (instance, data) => Start(request, path, instance, data));
    }

    void Start(AIConvoyParameters request, NavigationPath path, SceneObject instance, AIConvoyData data)
    {
        (data.MaxSpeed, data.Cargo) = (request.MaxSpeed, request.Cargo);
        var train = instance.Add<AITrainBehaviour>();
        train.Init(data);
        AIVehicleLogic.Go(data, path, float.MaxValue, reverse: false, SqueezeAtEnd.Yes);
        if (request.RemainingTime is { } left) AIVehicleLogic.SimulateRemainingTime(data, left, allowSpawnInCamera: true);
        var convoy = new CustomConvoyRepresentation(request.Assignment, train, data, instance);
        _runningConvoys.Add(convoy);
        _freeConvoys.Add(convoy);
        OnSpawnedEvent?.Invoke(convoy);
    }
}
