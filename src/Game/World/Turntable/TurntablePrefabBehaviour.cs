namespace Hollowmere.World;

/// <summary>How a vehicle is shown on the turntable.</summary>
[Flags]
public enum TurntableOptions
{
    None = 0,

    /// <summary>The wheels of the vehicle turn.</summary>
    PlayAnimation = 1,

    /// <summary>The vehicle is scaled to the length of the deck; otherwise it has its true size.</summary>
    ZoomToFit = 2,
    All = PlayAnimation | ZoomToFit,
}

/// <summary>The turntable as a stage, which shows one train or one container at a time.</summary>
public sealed class TurntablePrefabBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The container type whose asset is used for a reward pool that has none.</summary>
    const int PoolContainerType = 6;

    const float BounceTime = 0.5f;

    /// <summary>The factor by which the opening of a container is faster once the player wants to skip it.</summary>
    const float HurriedSpeed = 8;

    [Wire] Particles _steam = null!;

    /// <summary>The parent of containers, and of engines that came in them, while they roll off the deck.</summary>
    [Wire] ClipPlayer _departure = null!;

    /// <summary>With <see cref="TurntableOptions.ZoomToFit"/>, engines are scaled towards this length in metres.</summary>
    [Wire] float _trainLength = 15;
    [Wire] float _largestScale = 1.5f;

    /// <summary>The speed of the wheels while the deck rests, in metres per second, and its factor while the deck turns fastest.</summary>
    [Wire] float _restingSpeed = 2, _fastestRun = 17;

    ITurntableContainerPrefabUI _turntableContainerUI = null!;
    AIVehicleBehaviour? _vehicle;
    TurntableOptions _options;

    /// <summary>
    /// How often the stage has changed, so that vehicles that load too late are recognised, and how far the present vehicle has rolled.
    /// </summary>
    int _turns;
    float _way;

    /// <summary>The scale of the vehicle.</summary>
    float _size;
    Tween? _bounce;

    [Wire]
    public TurntableRotorBehaviour TurntableRotor { get; private set; } = null!;
    [Wire]
    public TurntableCameraBehaviour TurntableCamera { get; private set; } = null!;

    [Wire]
    public Transform TrainSpawnPoint { get; private set; } = null!;

    /// <summary>The parent of containers with trains, and of the wagon that carries containers with goods.</summary>
    [Wire]
    public Transform ContainerSpawnPoint { get; private set; } = null!;
    [Wire]
    public TurntableContainerPrefabBehaviour ContainerPrefab { get; private set; } = null!;

    [Wire]
    public Transform PartsContainerSpawnPoint { get; private set; } = null!;
    [Wire]
    public TurntablePartsWagonPrefabBehaviour PartsWagonPrefab { get; private set; } = null!;
    [Wire]
    public TurntablePartsContainerPrefabBehaviour PartsContainerPrefab { get; private set; } = null!;

    /// <summary>A container with goods that is open already.</summary>
    [Wire]
    public TurntablePartsContainerPrefabBehaviour PartsContainerStaticPrefab { get; private set; } = null!;

    /// <summary>The train's position on the screen, in window pixels.</summary>
    public Vector3 TrainOnScreen => TurntableCamera.ToScreen(TrainSpawnPoint.Position) with { Z = 0 };

    public void SetContainerUI(ITurntableContainerPrefabUI turntableContainerUi) => _turntableContainerUI = turntableContainerUi;

    /// <summary>Clears the stage: a container rolls off, a vehicle fades out.</summary>
    public void SwitchToEmpty()
    {
        _turns++;
        FadeOver();
        TrainSpawnPoint.DestroyChildren();
        RollOff();
        TurntableRotor.SetDefaultRotation();
        TurntableCamera.ZoomIn();
    }

    public void SwitchToTrain(TrainDefinition trainDefinition, TurntableOptions options) =>
        SwitchTo(GlobalConstants.TrainAssetFolder, trainDefinition.AssetName, options);

    public void SwitchToWagon(WagonDefinition wagonDefinition, bool playAnimation) => SwitchTo(
        GlobalConstants.WagonAssetFolder, wagonDefinition.AssetName, playAnimation ? TurntableOptions.PlayAnimation : TurntableOptions.None);

    /// <summary>Shows an open container, as a preview of a reward other than a train.</summary>
    /// <param name="item">A container and a reward pool have a look of their own.</param>
    /// <param name="defaultAssetName">The look for everything else.</param>
    /// <param name="onClick">Called when the player clicks the container.</param>
    public void SwitchToOpenedPartsContainer(Item item, string? defaultAssetName, Action onClick)
    {
        FadeOver();
        ClearInstances();
        Clone(PartsWagonPrefab, ContainerSpawnPoint);
        var container = Clone(PartsContainerStaticPrefab, PartsContainerSpawnPoint);
        container.ReplaceMeshesByAsset(AssetNameOf(item, defaultAssetName));
        container.ContainerCollider?.OnClick.Add(onClick);
    }

    /// <summary>Opens the next waiting container and removes it from the model, where it counts as opened from now on.</summary>
    public void SwitchToNextContainer()
    {
        ClearInstances();
        var container = Context.Turntable.NextContainer;
        Context.ProcessCommand(new RemoveContainerInput(container.InstanceId));
        var type = Context.Definitions.Get<ContainerDefinition>(container.ContainerId).ContainerType;
        if (Context.GetModel<ITrainModel>().GetById(container.Train?.InstanceId ?? 0) is { } train)
            SwitchToTrainContainer(train, type.Id, container.Reward);
        else SwitchToPartsContainer(container.Reward, type.AssetName);
    }

    /// <summary>Opens the next waiting reward pool as <see cref="SwitchToNextContainer"/> does a container.</summary>
    public void SwitchToNextRewardPool()
    {
        ClearInstances();
        var pool = Context.RewardPools.NextPool;
        Context.ProcessCommand(new RemovePoolInput(pool.InstanceId));
        string? usual = Context.Definitions.Find<ContainerTypeDefinition>(PoolContainerType)?.AssetName;
        SwitchToPartsContainer(pool.Content, AssetNameOf(new(ItemCategory.RewardPool, pool.DefinitionId, 1, 0), usual));
    }

    /// <summary>Speeds up the container that is being opened.</summary>
    public void SpeedUp()
    {
        using var loan = ListPool<AnimationControllerBehaviour>.Get(out var controllers);
        GetAllInChildren(controllers);
        foreach (var one in controllers) one.SetSpeedMultiplier(HurriedSpeed);
    }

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

    public void ClearInstances()
    {
        _turns++;
        foreach (var point in (Transform[])[TrainSpawnPoint, ContainerSpawnPoint, PartsContainerSpawnPoint]) point.DestroyChildren();
    }

    /// <summary>Turns the vehicle's wheels on the spot, faster while the deck turns.</summary>
    protected override void EveryFrame()
    {
        if (!_vehicle.Alive() || !_options.HasFlag(TurntableOptions.PlayAnimation)) return;
        float spin = MathF.Abs(TurntableRotor.RotationSpeed) / TurntableRotor.MaxRotationSpeed;
        _way += _restingSpeed * (1 + (_fastestRun - 1) * spin) * Clock.Delta;
        _vehicle.Roll(_way);
    }

    protected override void WhenCreated() => _departure.Finished.Add(_ => _departure.Transform.DestroyChildren());

    /// <summary>Clears the stage. What is just rolling off would stop there, and stand beside the next train.</summary>
    protected override void WhenDisabled()
    {
        ClearInstances();
        _departure.Transform.DestroyChildren();
    }

    string? AssetNameOf(Item item, string? defaultAssetName)
    {
        string? own = item.Id switch
        {
            ItemCategory.Container => Context.Definitions.Find<ContainerDefinition>(item.Value)?.ContainerType.AssetName,
            ItemCategory.RewardPool => Context.Definitions.Find<RewardPoolDefinition>(item.Value)?.AssetName,
            _ => null,
        };
        return string.IsNullOrEmpty(own) ? defaultAssetName : own;
    }

    /// <summary>Lets the present picture fade into the next one, unless the player has already left for another place.</summary>
    void FadeOver()
    {
        if (ActiveAndEnabled && TrainSpawnPoint.Count + ContainerSpawnPoint.Count > 0) Host.Current.Get<WorldPainter>().Leave();
    }

    void RollOff()
    {
        Transform[] leaving = [.. ContainerSpawnPoint, .. PartsContainerSpawnPoint];
        if (leaving.Length == 0) return;
        _departure.Transform.DestroyChildren();
        _departure.Stop();
        _departure.Play("Leave");
        foreach (var one in leaving)
        {
            one.Get<TurntableContainer>()?.Stop();
            one.SetParent(_departure.Transform, keepWorld: false);
        }
    }

    /// <summary>Shows another vehicle. The old one stays until it has loaded, so that the deck is never empty.</summary>
    void SwitchTo(string folder, string assetName, TurntableOptions options)
    {
        _turns++;
        Transform[] before = [.. TrainSpawnPoint, .. ContainerSpawnPoint, .. PartsContainerSpawnPoint];
        FadeOver();
        CreateInstance(folder, assetName, TrainSpawnPoint, options, () =>
        {
            foreach (var one in before.Where(static one => one.Alive())) Destroy(one.Object);
        });
        TurntableRotor.EnableInput();
        TurntableCamera.EnableInput();
    }

    /// <summary>Loads a vehicle onto the stage, or destroys the vehicle again if the stage has changed by the time it is loaded.</summary>
    /// <param name="onComplete">Called when the vehicle is loaded, or if it doesn't exist, unless the stage has changed meanwhile.</param>
    void CreateInstance(string folder, string assetName, Transform parent, TurntableOptions options, Action onComplete)
    {
        int turn = _turns;
        Context.Assets.InstantiateAsset(folder + assetName, parent, vehicle =>
        {
            if (vehicle == null)
            {
                string kind = folder == GlobalConstants.WagonAssetFolder ? "wagon" : "train";
                Log.Error($"Cannot instantiate {kind}: {assetName}", "Turntable");
            }
            else if (turn != _turns) EngineObject.Destroy(vehicle);
            else Place(vehicle, Mesh.Find(assetName).Bounds.Size.Z, parent, options);
            if (turn == _turns) onComplete();
        });
    }

    void Place(SceneObject vehicle, float length, Transform parent, TurntableOptions options)
    {
        _options = options;
        _size = options.HasFlag(TurntableOptions.ZoomToFit) ? MathF.Min(_largestScale, _trainLength / length) : 1;
        vehicle.Transform.LocalScale = new Vector3(_size);
        vehicle.Transform.Forward = parent.Right;
        _vehicle = vehicle.Get<AIVehicleBehaviour>();
    }

    /// <summary>Loads the train first, so that it stands in the container when the container opens.</summary>
    void SwitchToTrainContainer(TrainData train, int type, Reward others)
    {
        var container = Clone(ContainerPrefab, ContainerSpawnPoint);
        container.Init(_turntableContainerUI, TurntableRotor, TurntableCamera, train, type, others);
        CreateInstance(
            GlobalConstants.TrainAssetFolder, train.Definition.AssetName, container.LocomotiveParent, TurntableOptions.All, container.Play);
    }

    void SwitchToPartsContainer(Reward goods, string? assetName)
    {
        Clone(PartsWagonPrefab, ContainerSpawnPoint).Play();
        var container = Clone(PartsContainerPrefab, PartsContainerSpawnPoint);
        container.Init(_turntableContainerUI, TurntableRotor, TurntableCamera, goods, assetName);
        container.Play();
    }
}
