namespace Hollowmere.World;

public delegate void OnConvoySpawned(SceneObject instance, AIConvoyData data);

/// <summary>What developers can set for all trains of this game.</summary>
public sealed class TrainSettings
{
    /// <summary>Whether to log when trains begin and end.</summary>
    public bool LogLifecycle { get; set; }
}

/// <summary>Adds convoys to a scene and removes them. The number of convoys at a time is limited.</summary>
public abstract class AIVehicleManager : OrvelKestraBehavior<PresentationContext>
{
    public const string LogTag = "AIVehicleManager";
    public const float DefaultMaxMoveSpeed = 60;
    public const float RandomMaxSpeedAddition = 30;
    public const float MinMoveSpeed = 1;
    public const float Acceleration = 40;
    public const float Deceleration = 40;

    /// <summary>The distance that a convoy needs to brake from the default speed to the lowest.</summary>
    public const float DefaultDecelerationDistance =
        (DefaultMaxMoveSpeed * DefaultMaxMoveSpeed - MinMoveSpeed * MinMoveSpeed) / (2 * Deceleration);

    [Wire] int _maxSpawnedVehicleCount = 6;

    /// <summary>The scale of the vehicles on this map.</summary>
    [Wire] float _trainScale = 1;

    int _spawnedVehicleCount;

    public NavigationManagerBehaviour NavigationManager => field ??= GetInParents<NavigationManagerBehaviour>()
        ?? throw new InvalidOperationException($"{Object.Path} has no rails.");

    public bool CanSpawnVehicle => _spawnedVehicleCount < _maxSpawnedVehicleCount;

    public void IncrementSpawnedVehicleCount() => _spawnedVehicleCount++;
    public void DecrementSpawnedVehicleCount() => _spawnedVehicleCount = Math.Max(0, _spawnedVehicleCount - 1);

    /// <summary>Returns a top speed from the default to half as much again, so that trains that look alike do not run in step.</summary>
    public static float RandomMaxSpeed(float multiplier = 1) => multiplier * DefaultMaxMoveSpeed + Rng.Range(0f, RandomMaxSpeedAddition);

    /// <summary>
    /// Loads a convoy below a new object of this name. It counts towards the limit at once. The callback is called when the vehicles are
    /// ready, and never if none could be loaded.
    /// </summary>
    public AIConvoyData Spawn(
        string convoyName, List<string> vehicles, Vector2 offsetRange, Transform parent, OnConvoySpawned onConvoySpawned)
    {
        var instance = CreateRoot(convoyName, parent);
        var convoy = new AIConvoyData { VehiclesPrefabs = vehicles, VehicleOffsetRange = offsetRange };
        IncrementSpawnedVehicleCount();
        ConvoyAsyncLoader.LoadAsync(Context.Assets, vehicles, instance.Transform, loaded =>
        {
            if (loaded.Count == 0)
            {
                Despawn(convoy, instance);
                return;
            }
            OnSpawned(convoy, loaded);
            onConvoySpawned(instance, convoy);
        });
        return convoy;
    }

    public void Despawn(AIConvoyData convoy, SceneObject instance)
    {
        AIVehicleLogic.Unlock(convoy);
        Destroy(instance);
        DecrementSpawnedVehicleCount();
    }

    /// <summary>Joins loaded vehicles to a convoy that is ready to start.</summary>
    public static void OnSpawned(AIConvoyData convoy, List<SceneObject> spawnedVehicles)
    {
        convoy.Vehicles = spawnedVehicles;
        (convoy.ConvoyLength, convoy.MaxVehicleLength) = Chain(spawnedVehicles, convoy.VehicleOffsetRange, out var leading);
        (convoy.LeadingVehicle, convoy.HornAudioGameObject) = (leading, InitAudioSources(leading!));
        convoy.State = VehicleState.WaitingForStart;
        LogDebug("AITrain spawn finished: " + leading!.Transform.Parent?.Name);
    }

    /// <summary>Logs what happens to a train, if a developer has switched that on.</summary>
    public static void LogDebug(string message)
    {
        if (Host.Current.Get<TrainSettings>().LogLifecycle) Log.Debug(message, LogTag);
    }

    /// <summary>Links the vehicles one behind another, with gaps. Returns the length of the chain and of its longest vehicle.</summary>
    public static (float Length, float Longest) Chain(
        IReadOnlyList<SceneObject> vehicles, Vector2 offsetRange, out AIVehicleBehaviour? leading)
    {
        var (length, longest) = (0f, 0f);
        AIVehicleBehaviour? last = leading = null;
        for (int i = 0; i < vehicles.Count; i++)
        {
            var vehicle = vehicles[i].Get<AIVehicleBehaviour>()!;
            (vehicle.NextVehicle, vehicle.NextVehicleOffset) =
                (null, i == vehicles.Count - 1 ? 0 : Rng.Range(offsetRange.X, offsetRange.Y));
            length += vehicle.Length + vehicle.NextVehicleOffset;
            longest = MathF.Max(longest, vehicle.Length);
            leading ??= vehicle;
            if (last != null) last.NextVehicle = vehicle;
            last = vehicle;
        }
        return (length, longest);
    }

    /// <summary>Adds the sound sources: one for the ride at the first vehicle, and one for the horn, whose object is returned.</summary>
    public static SceneObject InitAudioSources(AIVehicleBehaviour leading)
    {
        var horn = new SceneObject("horn", leading.MainPivot);
        InitAudioSource(leading.MainPivot.Object, defaultVolume: 0);
        InitAudioSource(horn, defaultVolume: 1);
        return horn;
    }

    public static void SetActive(AIVehicleBehaviour? leading, bool active)
    {
        for (var vehicle = leading; vehicle != null; vehicle = vehicle.NextVehicle) vehicle.Object.Active = active;
    }

    /// <summary>Returns a path from the assignment's start to its end, past one of its stops if it has any.</summary>
    protected NavigationPath? FindPath(AIAssignmentBehaviour assignment)
    {
        if (assignment is not { Spawn: { } from, Despawn: { } to, Stops: var stops }) return null;
        var waypoints = assignment.SpawnStops.Concat(stops.Skip(Rng.Range(0, Math.Max(1, stops.Count))).Take(1))
            .Concat(assignment.StopDespawns);
        return NavigationManager.Pathfinder.FindPath(from.Name, [.. waypoints.Select(static point => point.Name)], to.Name);
    }

    protected SceneObject CreateRoot(string name, Transform parent) => new(name, parent) { Transform = { LocalScale = new(_trainScale) } };

    static void InitAudioSource(SceneObject target, float defaultVolume)
    {
        var source = target.GetOrAddComponent<AudioSource>();
        (source.Volume, source.Spatial) = (defaultVolume, true);
    }
}
