namespace Hollowmere.World;

/// <summary>The stage: it shows one train or one container at a time.</summary>
public sealed class TurntablePrefabBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The container type whose asset is used for a reward pool that has none.</summary>
    const int PoolContainerType = 6;

    const float BounceTime = 0.5f;

    [Wire] Transform _spawnPoint = null!;
    [Wire] Particles _steam = null!;

    /// <summary>Small engines are enlarged towards this length in metres, so that each fills the deck.</summary>
    [Wire] float _trainLength = 15;
    [Wire] float _largestScale = 1.5f;

    /// <summary>The speed of the wheels while the deck rests, in metres per second, and its factor while the deck turns fastest.</summary>
    [Wire] float _restingSpeed = 2, _fastestRun = 17;

    ITurntableContainerPrefabUI _turntableContainerUI = null!;
    AIVehicleBehaviour? _vehicle;

    /// <summary>How often the stage has changed, by which late vehicles are recognised, and how far the present one has rolled.</summary>
    int _turns;
    float _way;

    /// <summary>The scale of the vehicle.</summary>
    float _size;
    Tween? _bounce;

    [Wire]
    public TurntablePartsContainerPrefabBehaviour PartsContainerPrefab { get; private set; } = null!;

    [Wire]
    public TurntableContainerPrefabBehaviour ContainerPrefab { get; private set; } = null!;

    [Wire]
    public TurntableRotorBehaviour TurntableRotor { get; private set; } = null!;
    [Wire]
    public TurntableCameraBehaviour TurntableCamera { get; private set; } = null!;

    /// <summary>The train's position on the screen, in window pixels.</summary>
    public Vector3 TrainOnScreen => TurntableCamera.ToScreen(_spawnPoint.Position) with { Z = 0 };

    public void SetContainerUI(ITurntableContainerPrefabUI turntableContainerUi) => _turntableContainerUI = turntableContainerUi;

    /// <summary>Clears the stage: a container rolls off, a vehicle fades out.</summary>
    public void SwitchToEmpty()
    {
        _turns++;
        for (int i = _spawnPoint.Count - 1; i >= 0; i--)
        {
            if (_spawnPoint[i].Get<TurntableContainer>() is { } container)
            {
                container.Leave();
                continue;
            }
            FadeOver();
            Destroy(_spawnPoint[i].Object);
        }
        TurntableRotor.SetDefaultRotation();
        TurntableCamera.ZoomIn();
    }

    public void SwitchToTrain(TrainDefinition trainDefinition) => SwitchTo(GlobalConstants.TrainAssetFolder, trainDefinition.AssetName);
    public void SwitchToWagon(WagonDefinition wagonDefinition) => SwitchTo(GlobalConstants.WagonAssetFolder, wagonDefinition.AssetName);

    /// <summary>Shows an open container, as a preview of rewards other than trains.</summary>
    public void SwitchToOpenedPartsContainer(string? assetName)
    {
        FadeOver();
        ClearInstances();
        Create(PartsContainerPrefab).ShowOpened(assetName);
    }

    /// <summary>Drops the next waiting container and removes it from the model, where it counts as opened from now on.</summary>
    public void DropContainer()
    {
        ClearInstances();
        var container = Context.Turntable.NextContainer;
        Context.ProcessCommand(new RemoveContainerInput(container.InstanceId));
        string? assetName = Context.Definitions.Get<ContainerDefinition>(container.ContainerId).ContainerType.AssetName;
        if (Context.GetModel<ITrainModel>().GetById(container.Train?.InstanceId ?? 0) is { } train)
            Create(ContainerPrefab).Play(this, _turntableContainerUI, assetName, train, container.Reward);
        else DropGoods(assetName, container.Reward);
    }

    public void DropRewardPool()
    {
        ClearInstances();
        var pool = Context.RewardPools.NextPool;
        Context.ProcessCommand(new RemovePoolInput(pool.InstanceId));
        string? assetName = Context.Definitions.Find<RewardPoolDefinition>(pool.DefinitionId)?.AssetName;
        if (string.IsNullOrEmpty(assetName)) assetName = Context.Definitions.Find<ContainerTypeDefinition>(PoolContainerType)?.AssetName;
        DropGoods(assetName, pool.Content);
    }

    /// <summary>Speeds up the container that is being opened.</summary>
    public void SpeedUp()
    {
        foreach (var one in _spawnPoint) one.Get<TurntableContainer>()?.SpeedUp();
    }

    public void CreateTrainInstance(TrainDefinition trainDefinition, Transform parent) =>
        CreateInstance(GlobalConstants.TrainAssetFolder, trainDefinition.AssetName, parent);

    /// <summary>Celebrates an upgrade: the engine bounces and lets off steam.</summary>
    public void Cheer()
    {
        _steam.Play();
        _bounce?.Kill();
        if (_vehicle is not { } vehicle || !vehicle.Alive()) return;
        _bounce = Tween.Value(0, 1, BounceTime, at =>
        {
            float press = MathF.Sin(at * MathF.Tau * 1.5f) * (1 - at) * 0.14f;
            vehicle.Transform.LocalScale = _size * new Vector3(1 + press / 2, 1 - press, 1 + press / 2);
        }).On(vehicle);
    }

    /// <summary>Sets whether the player may turn the deck and zoom.</summary>
    public void SetInput(bool enabled) => (TurntableRotor.IsInputEnabled, TurntableCamera.IsInputEnabled) = (enabled, enabled);

    public void ClearInstances()
    {
        _turns++;
        _spawnPoint.DestroyChildren();
    }

    /// <summary>Turns the vehicle's wheels on the spot, faster while the deck turns.</summary>
    protected override void EveryFrame()
    {
        if (!_vehicle.Alive()) return;
        float spin = MathF.Abs(TurntableRotor.RotationSpeed) / TurntableRotor.MaxRotationSpeed;
        _way += _restingSpeed * (1 + (_fastestRun - 1) * spin) * Clock.Delta;
        _vehicle.Roll(_way);
    }

    protected override void WhenDisabled() => ClearInstances();

    /// <summary>Lets the present picture fade into the next one, unless the player has already left for another place.</summary>
    void FadeOver()
    {
        if (ActiveAndEnabled && _spawnPoint.Count > 0) Host.Current.Get<WorldPainter>().Leave();
    }

    /// <summary>Shows another vehicle. The old one stays until it has loaded, so that the deck is never empty.</summary>
    void SwitchTo(string folder, string assetName)
    {
        _turns++;
        Transform[] before = [.. _spawnPoint];
        FadeOver();
        CreateInstance(folder, assetName, _spawnPoint, () =>
        {
            foreach (var one in before.Where(static one => one.Alive())) Destroy(one.Object);
        });
        SetInput(true);
    }

    /// <summary>Loads a vehicle onto the stage. If the stage has changed by the time it is loaded, it is destroyed again.</summary>
    void CreateInstance(string folder, string assetName, Transform parent, Action? makeRoom = null)
    {
        int turn = _turns;
        Context.Assets.InstantiateAsset(folder + assetName, parent, vehicle =>
        {
            if (vehicle == null) Log.Error($"Cannot instantiate {folder}{assetName}", "Turntable");
            else if (turn != _turns) EngineObject.Destroy(vehicle);
            else Place(vehicle, Mesh.Find(assetName).Bounds.Size.Z, parent);
            if (turn == _turns) makeRoom?.Invoke();
        });
    }

    void Place(SceneObject vehicle, float length, Transform parent)
    {
        _size = MathF.Min(_largestScale, _trainLength / length);
        vehicle.Transform.LocalScale = new Vector3(_size);
        vehicle.Transform.Forward = parent.Right;
        _vehicle = vehicle.Get<AIVehicleBehaviour>();
    }

    void DropGoods(string? assetName, Reward goods) => Create(PartsContainerPrefab).Play(this, _turntableContainerUI, assetName, goods);

    T Create<T>(T prefab) where T : Component => Clone(prefab, _spawnPoint);
}
