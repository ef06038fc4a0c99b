namespace Hollowmere.World;

/// <summary>
/// Keeps the rails of a scene lively: now and then a train of another company passes through. During a lesson the rails belong to
/// the player's train, which would otherwise have to wait in its tunnel while the lesson shows it.
/// </summary>
public sealed class DecorativeConvoySpawner : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>A train that may come.</summary>
    [Wire]
    public sealed class SpawnParameters
    {
        public AIAssignmentBehaviour Assignment { get; set; } = null!;

        /// <summary>Makes trains of varying vehicles. If it is null, the next five properties describe the train.</summary>
        public ConvoyGenerator? Generator { get; set; }

        public string LeadingVehiclePrefab { get; set; } = "";
        public List<string> VehiclePrefabs { get; set; } = [];
        public bool RandomizeOrder { get; set; }
        public CargoState Cargo { get; set; }
        public Vector2 VehicleOffsetRange { get; set; }

        /// <summary>The range of the speed, in multiples of the usual one.</summary>
        public float MinSpeedMultiplier { get; set; } = 1;
        public float MaxSpeedMultiplier { get; set; } = 2;

        public bool AddExtraSpeed { get; set; } = true;
    }

    [Wire] List<SpawnParameters> _spawns = [];

    /// <summary>
    /// The shortest and the longest time between two trains, and the time until the next attempt after a failed one, in seconds.
    /// </summary>
    [Wire] Vector2 _spawnInterval = new(20, 40);
    [Wire] float _retryCooldown = 5;

    /// <summary>Whether a train comes again only after it has left.</summary>
    [Wire] bool _singleSpawnPerAssignment = true;

    /// <summary>If this is set, the first train is already under way when the scene appears, and has so many seconds left to run.</summary>
    [Wire] float? _firstRemainingTime;

    readonly List<SpawnParameters> _freeSpawns = [], _usedSpawns = [];

    ConvoyManagerBehaviour _convoyManager = null!;

    protected override void WhenCreated()
    {
        _freeSpawns.AddRange(_spawns);
        _convoyManager = GetInParents<ConvoyManagerBehaviour>()!;
        _convoyManager.OnDespawnedEvent += OnDespawned;
    }

    protected override void WhenEnabled() => SpawnIn(_firstRemainingTime == null ? Interval() : 0);

    void SpawnIn(float seconds) => Schedule(TrySpawn, seconds, _retryCooldown);

    float Interval() => Rng.Range(_spawnInterval.X, _spawnInterval.Y);

    void TrySpawn()
    {
        if (!_convoyManager.CanSpawnVehicle || _freeSpawns.Count == 0) return;
        if (_firstRemainingTime == null && Context.Tutorial.IsTutorialActive()) return;
        var entry = _freeSpawns[Rng.Range(0, _freeSpawns.Count)];
        if (entry.Assignment is not { ActiveAndEnabled: true, IsAvailable: true }) return;
        _convoyManager.Spawn(RequestOf(entry));
        _firstRemainingTime = null;
        SpawnIn(Interval());
        if (_singleSpawnPerAssignment && _freeSpawns.Remove(entry)) _usedSpawns.Add(entry);
    }

    AIConvoyParameters RequestOf(SpawnParameters entry) => VehiclesOf(entry) with
    {
        MaxSpeed = Rng.Range(entry.MinSpeedMultiplier, entry.MaxSpeedMultiplier) * AIVehicleManager.DefaultMaxMoveSpeed
            + (entry.AddExtraSpeed ? Rng.Range(0f, AIVehicleManager.RandomMaxSpeedAddition) : 0),
        RemainingTime = _firstRemainingTime,
    };

    static AIConvoyParameters VehiclesOf(SpawnParameters entry) => entry.Generator?.Next(entry.Assignment)
        ?? new(entry.Assignment, entry.LeadingVehiclePrefab, entry.VehiclePrefabs)
        {
            RandomizeOrder = entry.RandomizeOrder, Cargo = entry.Cargo, VehicleOffsetRange = entry.VehicleOffsetRange,
        };

    void OnDespawned(CustomConvoyRepresentation convoy)
    {
        if (_usedSpawns.Find(used => used.Assignment == convoy.Assignment) is { } entry && _usedSpawns.Remove(entry))
            _freeSpawns.Add(entry);
    }
}
