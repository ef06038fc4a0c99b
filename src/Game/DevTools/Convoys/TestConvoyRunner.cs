namespace Hollowmere.DevTools;

/// <summary>
/// Sends a test train, which no player owns, through the station, and lets the camera follow it. Settings that are
/// changed here take effect while it runs.
/// </summary>
public sealed class TestConvoyRunner : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>
    /// How far the first train still has to run when it appears. It starts in front of the platforms, not back in the tunnel.
    /// </summary>
    const float FirstWay = 480;

    /// <summary>The speed in the beginning, as a share of the usual one: so low that the train can be looked at.</summary>
    const float FirstSpeed = 0.16f;

    static readonly Vector2 BetweenPanels = new(0.61f, 0.5f);

    [Wire] VolumeSlider _speed = null!, _distance = null!;
    [Wire] ToggleBehaviour _loaded = null!, _locomotive = null!, _again = null!, _otherWay = null!, _randomOrder = null!, _slow = null!;
    [Wire] Button _despawnButton = null!;

    StationScreen _station = null!;
    ConvoyManagerBehaviour? _manager;
    TestComposition _composition = new();
    CustomConvoyRepresentation? _lastConvoy;
    CargoState _cargo = CargoState.Visible;
    bool _autoRespawn, _cycleAssignments, _randomizeVehicleOrder, _activeOverride = true;
    int _nextAiAssignment;
    float _overrideSpeed = FirstSpeed * AIVehicleManager.DefaultMaxMoveSpeed, _distanceMultiplier;

    float Speed => _activeOverride ? _overrideSpeed : AIVehicleManager.DefaultMaxMoveSpeed;

    public void Init(StationScreen station)
    {
        _station = station;
        Leave();
        _manager = station.GetInChildren<ConvoyManagerBehaviour>()!;
        _manager.OnSpawnedEvent += OnSpawned;
        _manager.OnDespawnedEvent += OnDespawned;
        _speed.Init(_overrideSpeed / AIVehicleManager.DefaultMaxMoveSpeed, share => SetConvoySpeed(share * AIVehicleManager.DefaultMaxMoveSpeed));
        _distance.Init(_distanceMultiplier, SetWagonDistances);
        _loaded.Init(_cargo == CargoState.Visible, "Loaded", isOn => SwitchCargo(isOn ? CargoState.Visible : CargoState.Hidden));
        _locomotive.Init(isOn: true, "Engine", _ => ToggleLocomotiveVisibility());
        _slow.Init(_activeOverride, "This speed", OverrideConvoySpeed);
        _again.Init(_autoRespawn, "Again", SetAutoRespawn);
        _otherWay.Init(_cycleAssignments, "Other way", SetCycleAssignments);
        _randomOrder.Init(_randomizeVehicleOrder, "Any order", SetRandomizeVehicleOrder);
        _despawnButton.SetOnClickListener(DespawnAll);
    }

    /// <summary>Replaces all trains that are on their way.</summary>
    public void Spawn(TestComposition composition)
    {
        _composition = composition;
        DespawnAll();
        Request(FirstWay / Speed);
    }

    public void DespawnAll()
    {
        _lastConvoy = null;
        _manager!.DespawnAll();
    }

    /// <summary>Returns the route of the next train. The routes only take turns if the developer has switched that on.</summary>
    public AIAssignmentBehaviour NextAssignment()
    {
        var next = _manager!.Assignments[_nextAiAssignment];
        if (_cycleAssignments) _nextAiAssignment = (_nextAiAssignment + 1) % _manager.Assignments.Count;
        return next;
    }

    public void SetConvoySpeed(float speed) => _overrideSpeed = MathF.Max(AIVehicleManager.MinMoveSpeed, speed);

    /// <summary>Decides whether the train has the speed that was set here, or the usual one.</summary>
    public void OverrideConvoySpeed(bool active) => _activeOverride = active;

    public void SetAutoRespawn(bool active) => _autoRespawn = active;
    public void SetCycleAssignments(bool active) => _cycleAssignments = active;
    public void SetRandomizeVehicleOrder(bool active) => _randomizeVehicleOrder = active;

    /// <param name="distance">The gap behind each vehicle, as a multiple of its length.</param>
    public void SetWagonDistances(float distance)
    {
        _distanceMultiplier = distance;
        for (var vehicle = _lastConvoy?.Data.LeadingVehicle; vehicle != null; vehicle = vehicle.NextVehicle)
            vehicle.NextVehicleOffset = vehicle.Length * distance;
    }

    public void SwitchCargo(CargoState cargoState)
    {
        _cargo = cargoState;
        if (_lastConvoy != null) AIVehicleLogic.SwitchCargo(_lastConvoy.Data, cargoState, wasSpawn: false, delay: 0);
    }

    public void ToggleLocomotiveVisibility()
    {
        if (_lastConvoy?.Data.LeadingVehicle is { } locomotive) locomotive.Object.Active ^= true;
    }

    protected override void WhenDisabled()
    {
        Leave();
        TrainTestSceneMaster.Instance?.ReleaseCamera();
    }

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

    void Request(float? remainingTime) => _manager!.Spawn(
        new(NextAssignment(), _composition.Locomotive, _composition.AllWagons)
        {
            Cargo = _cargo, MaxSpeed = Speed, RandomizeOrder = _randomizeVehicleOrder, RemainingTime = remainingTime,
        });

    /// <summary>
    /// Takes over the test train as soon as it appears. Trains of other companies pass through the station as well, and are ignored.
    /// </summary>
    void OnSpawned(CustomConvoyRepresentation convoy)
    {
        if (_lastConvoy != null || convoy.Data.VehiclesPrefabs[0] != GlobalConstants.TrainAssetFolder + _composition.Locomotive) return;
        _lastConvoy = convoy;
        SetWagonDistances(_distanceMultiplier);
        if (!_locomotive.State) ToggleLocomotiveVisibility();
        var locomotive = convoy.Data.LeadingVehicle!.MainPivot;
        if (TrainTestSceneMaster.Instance is { } master) master.TrainSpawned(locomotive);
        else if (_station.MainCamera is { } camera)
            camera.StartFollowing(
                locomotive, CameraFollowOptions.None, BetweenPanels * (Vector2)camera.Camera.Size);
    }

    void OnDespawned(CustomConvoyRepresentation convoy)
    {
        if (convoy != _lastConvoy) return;
        _lastConvoy = null;
        if (_autoRespawn) Request(remainingTime: null);
    }
}
