namespace Hollowmere.DevTools;

/// <summary>
/// Sends a test train, which no player owns, through the station, and lets the camera follow it. Settings that are
/// changed here take effect while it runs.
/// </summary>
public sealed class TestConvoyRunner : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>How much of its way the first train has left when it appears: it starts before the platforms, not in its tunnel.</summary>
    const float FirstWay = 480;

    static readonly Vector2 BetweenPanels = new(0.61f, 0.5f);

    [Wire] VolumeSlider _speed = null!, _distance = null!;
    [Wire] ToggleBehaviour _cargo = null!, _locomotive = null!, _autoRespawn = null!, _cycleAssignments = null!, _randomOrder = null!;
    [Wire] Button _despawnButton = null!;

    StationScreen _station = null!;
    ConvoyManagerBehaviour? _manager;
    TestComposition _composition = new();
    CustomConvoyRepresentation? _lastConvoy;

    /// <summary>Ways through the station. The teams of a cup have several.</summary>
    readonly List<AIAssignmentBehaviour> _assignments = [];
    int _nextAiAssignment;

    /// <summary>The initial speed is so low that the train can be looked at.</summary>
    float _speedMultiplier = 0.16f, _distanceMultiplier;

    float Speed => MathF.Max(AIVehicleManager.MinMoveSpeed, _speedMultiplier * AIVehicleManager.DefaultMaxMoveSpeed);

    public void Init(StationScreen station)
    {
        _station = station;
        Leave();
        var managers = new List<ConvoyManagerBehaviour>();
        station.GetAllInChildren(managers);
        _manager = managers[0];
        _assignments.Clear();
        managers[^1].GetAllInChildren(_assignments);
        _manager.OnSpawnedEvent += OnSpawned;
        _manager.OnDespawnedEvent += OnDespawned;
        _speed.Init(_speedMultiplier, value => _speedMultiplier = value);
        _distance.Init(_distanceMultiplier, SetWagonDistances);
        _cargo.Init(isOn: true, "Loaded", SwitchCargo);
        _locomotive.Init(isOn: true, "Engine", ShowLocomotive);
        _autoRespawn.Init(isOn: false, "Again", null);
        _cycleAssignments.Init(isOn: false, "Other way", null);
        _randomOrder.Init(isOn: false, "Any order", null);
        _despawnButton.SetOnClickListener(Despawn);
    }

    /// <summary>Replaces all trains that are on their way.</summary>
    public void Spawn(TestComposition composition)
    {
        _composition = composition;
        Despawn();
        Request(FirstWay / Speed);
    }

    protected override void WhenDisabled() => Leave();

    protected override void EveryFrame()
    {
        if (_lastConvoy != null) _lastConvoy.Data.MaxSpeed = Speed;
    }

    void Leave()
    {
        if (_manager == null) return;
        _manager.OnSpawnedEvent -= OnSpawned;
        _manager.OnDespawnedEvent -= OnDespawned;
        _manager = null;
    }

    void Despawn()
    {
        _lastConvoy = null;
        _manager!.DespawnAll();
    }

    AIAssignmentBehaviour NextAssignment()
    {
        var next = _assignments[_nextAiAssignment];
        if (_cycleAssignments.State) _nextAiAssignment = (_nextAiAssignment + 1) % _assignments.Count;
        return next;
    }

    void Request(float? remainingTime) => _manager!.Spawn(
        new(NextAssignment(), _composition.Locomotive, _composition.AllWagons)
        {
            Cargo = Cargo(_cargo.State), MaxSpeed = Speed,
            RandomizeOrder = _randomOrder.State, RemainingTime = remainingTime,
        });

    /// <summary>
    /// Takes over the test train as soon as it appears. Trains of other companies pass through the station as well, and are ignored.
    /// </summary>
    void OnSpawned(CustomConvoyRepresentation convoy)
    {
        if (_lastConvoy != null || convoy.Data.VehiclesPrefabs[0] != GlobalConstants.TrainAssetFolder + _composition.Locomotive) return;
        _lastConvoy = convoy;
        SetWagonDistances(_distanceMultiplier);
        ShowLocomotive(_locomotive.State);
        if (_station.MainCamera is { } camera)
            camera.StartFollowing(
                convoy.Data.LeadingVehicle!.MainPivot, CameraFollowOptions.None, BetweenPanels * (Vector2)camera.Camera.Size);
    }

    void OnDespawned(CustomConvoyRepresentation convoy)
    {
        if (convoy != _lastConvoy) return;
        _lastConvoy = null;
        if (_autoRespawn.State) Request(remainingTime: null);
    }

    /// <param name="distance">The gap behind each vehicle, as a multiple of its length.</param>
    void SetWagonDistances(float distance)
    {
        _distanceMultiplier = distance;
        for (var vehicle = _lastConvoy?.Data.LeadingVehicle; vehicle != null; vehicle = vehicle.NextVehicle)
            vehicle.NextVehicleOffset = vehicle.Length * distance;
    }

    void SwitchCargo(bool isLoaded)
    {
        if (_lastConvoy != null) AIVehicleLogic.SwitchCargo(_lastConvoy.Data, Cargo(isLoaded), wasSpawn: false, delay: 0);
    }

    void ShowLocomotive(bool isShown)
    {
        if (_lastConvoy?.Data.LeadingVehicle is { } locomotive) locomotive.Object.Active = isShown;
    }

    static CargoState Cargo(bool isLoaded) => isLoaded ? CargoState.Visible : CargoState.Hidden;
}
