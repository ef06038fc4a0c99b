namespace Hollowmere.World;

/// <summary>A container that comes onto the turntable and opens. The object is only used once.</summary>
public abstract class TurntableContainer : OrvelKestraBehavior<PresentationContext>
{
    const string PartsFolder = "Game/Containers/";

    Routine? _sequence;
    TurntableCameraBehaviour _camera = null!;

    [Wire]
    public AnimationControllerBehaviour DropAnimationController { get; private set; } = null!;
    [Wire]
    public AnimationControllerBehaviour OpenAnimationController { get; private set; } = null!;

    /// <summary>The particles of the container. Those that repeat end once the container is open.</summary>
    [Wire]
    public List<AnimationEventVFXBehaviour> ParticleControllers { get; private set; } = [];

    /// <summary>The right, left, back and front walls, the bottom and the lid.</summary>
    [Wire]
    public List<Model> BoxMeshFilters { get; private set; } = [];

    /// <summary>Takes the player's clicks; null for a container that only drops and opens.</summary>
    [Wire]
    public TurntableContainerClickBehaviour? ContainerCollider { get; private set; }

    protected ITurntableContainerPrefabUI TurntableUI { get; private set; } = null!;
    protected TurntableRotorBehaviour Rotor { get; private set; } = null!;

    public void Play() => _sequence = Run(Sequence());

    /// <summary>Ends the sequence that drops and opens the container, so that it no longer changes the interface.</summary>
    public void Stop() => _sequence?.Stop();

    /// <summary>
    /// Gives the box the sides of a kind of container. If there are none for this kind, the box only gets the colours of its model.
    /// </summary>
    public void ReplaceMeshesByAsset(string? assetName)
    {
        if (string.IsNullOrEmpty(assetName)) return;
        if (Context.Assets.LoadPrefab<ContainerPartsBehaviour>(PartsFolder + assetName) is { } parts) ReplaceMeshes(parts);
        else if (Mesh.Find(assetName).Head is { } look && look.Paint1 != Color.White)
            foreach (var side in BoxMeshFilters) (side.Paint1, side.Paint2) = (look.Paint1, look.Paint2);
    }

    protected abstract IEnumerator<Wait> Sequence();

    protected void Init(ITurntableContainerPrefabUI turntableUI, TurntableRotorBehaviour rotor, TurntableCameraBehaviour camera)
    {
        (TurntableUI, Rotor, _camera) = (turntableUI, rotor, camera);
        turntableUI.HideCloseButton();
        turntableUI.HideLoadingPanel();
        turntableUI.HideContainerList();
    }

    protected IEnumerable<Wait> DropAndOpen()
    {
        Rotor.DisableInput();
        Rotor.SetDefaultRotation();
        _camera.DisableInput();
        Context.Sounds.PlayAudioClip(GenericAudioClip.container_drop);
        yield return PlayToEnd(DropAnimationController);
        Context.Sounds.PlayAudioClip(GenericAudioClip.container_open);
        TurntableUI.HideRoulettePanel();
        _camera.ZoomIn();
        _camera.SnapIn();
        yield return PlayToEnd(OpenAnimationController);
        foreach (var controller in ParticleControllers) controller.StopLooping();
        Rotor.EnableInput();
        _camera.EnableInput();
    }

    static Wait PlayToEnd(AnimationControllerBehaviour controller)
    {
        double start = Clock.Now;
        controller.Play();
        return Wait.Until(() => Clock.Now >= start + controller.LongestAnimationDelay);
    }

    void ReplaceMeshes(ContainerPartsBehaviour parts)
    {
        Mesh[] meshes = [parts.Right, parts.Left, parts.Back, parts.Front, parts.Bottom, parts.Top];
        foreach (var (index, mesh) in meshes.Index()) BoxMeshFilters[index].Mesh = mesh;
    }
}

/// <summary>A container that holds a train.</summary>
public sealed class TurntableContainerPrefabBehaviour : TurntableContainer
{
    /// <summary>Raised when a container with a train opens. A lesson can wait for it.</summary>
    public readonly record struct OnCollectContainerClickedEvent : IEvent;

    /// <summary>Particles that take the place of others for trains of one rarity.</summary>
    [Wire]
    public sealed class ParticleReplacement
    {
        /// <summary>The place in <see cref="ReplaceParticlesIn"/>: the channel, and the number within it.</summary>
        public int VfxChannelIndex { get; private set; }
        public int ParticleSystemIndex { get; private set; }
        public Particles Replacement { get; private set; } = null!;
    }

    const float PanelTime = 0.25f;

    int _trainId;
    Reward _items;

    [Wire]
    public AnimationEventVFXBehaviour ReplaceParticlesIn { get; private set; } = null!;
    [Wire]
    public List<ParticleReplacement> CommonParticleReplacements { get; private set; } = [];
    [Wire]
    public List<ParticleReplacement> RareParticleReplacements { get; private set; } = [];
    [Wire]
    public List<ParticleReplacement> EpicParticleReplacements { get; private set; } = [];
    [Wire]
    public List<ParticleReplacement> LegendaryParticleReplacements { get; private set; } = [];

    /// <summary>The parents of particles that only fly for rarer trains.</summary>
    [Wire]
    public List<Transform> ParticlesRoots { get; private set; } = [];

    [Wire]
    public Transform LocomotiveParent { get; private set; } = null!;

    /// <param name="type">The id of a <see cref="ContainerTypeDefinition"/>.</param>
    /// <param name="items">Everything in the container but the train.</param>
    public void Init(
        ITurntableContainerPrefabUI turntableUI, TurntableRotorBehaviour rotor, TurntableCameraBehaviour camera,
        TrainData train, int type, Reward items)
    {
        Init(turntableUI, rotor, camera);
        (_trainId, _items) = (train.InstanceId, items);
        ReplaceMeshesByAsset(Context.Definitions.Find<ContainerTypeDefinition>(type)?.AssetName);
        ReplaceParticlesByTrainRarity(train.Definition.RarityId);
        foreach (var root in ParticlesRoots) SwitchParticlesOnRoot(root, train.Definition.RarityId);
    }

    protected override IEnumerator<Wait> Sequence()
    {
        foreach (var wait in DropAndOpen()) yield return wait;
        Rotor.PingRotation();
        TurntableUI.ShowTrainInfoPanel(_trainId);
        TurntableUI.ShowArticles(_items);
        TriggerEvent(new OnCollectContainerClickedEvent());
        yield return Wait.Seconds(PanelTime);
        TurntableUI.OnContainerOpened();
    }

    void ReplaceParticlesByTrainRarity(int rarity) => ReplaceParticles(rarity switch
    {
        4 => LegendaryParticleReplacements,
        3 => EpicParticleReplacements,
        2 => RareParticleReplacements,
        _ => CommonParticleReplacements,
    });

    void ReplaceParticles(List<ParticleReplacement> replacements)
    {
        foreach (var one in replacements)
        {
            var systems = ReplaceParticlesIn.VfxList[one.VfxChannelIndex].ParticleSystemAssets;
            var old = systems[one.ParticleSystemIndex];
            systems[one.ParticleSystemIndex] = Clone(one.Replacement, old.Transform.Parent!);
            Destroy(old.Object);
        }
    }

    static void SwitchParticlesOnRoot(Transform root, int trainRarity)
    {
        foreach (var one in root) one.Get<TurntableContainerParticleSelectorBehaviour>()?.SwitchParticlesByRarity(trainRarity);
    }
}

/// <summary>A container that holds only goods; it stands on a <see cref="TurntablePartsWagonPrefabBehaviour"/>.</summary>
public sealed class TurntablePartsContainerPrefabBehaviour : TurntableContainer
{
    /// <summary>Raised when a container with goods opens. A lesson can wait for it.</summary>
    public readonly record struct OnCollectContainerClickedEvent : IEvent;

    Reward _items;

    public void Init(
        ITurntableContainerPrefabUI turntableUI, TurntableRotorBehaviour rotor, TurntableCameraBehaviour camera,
        Reward items, string? assetName)
    {
        Init(turntableUI, rotor, camera);
        _items = items;
        ReplaceMeshesByAsset(assetName);
    }

    protected override IEnumerator<Wait> Sequence()
    {
        foreach (var wait in DropAndOpen()) yield return wait;
        TurntableUI.ShowArticles(_items);
        TriggerEvent(new OnCollectContainerClickedEvent());
        TurntableUI.OnContainerOpened();
    }
}

/// <summary>Reports clicks on a container. It needs a collider.</summary>
public sealed class TurntableContainerClickBehaviour : Behaviour, IPointerClick
{
    public Signal OnClick { get; } = new();

    public void OnPointerClick(PointerEvent e) => OnClick.Raise();
}

/// <summary>The wagon that brings a container with goods.</summary>
public sealed class TurntablePartsWagonPrefabBehaviour : Behaviour
{
    [Wire]
    public AnimationControllerBehaviour DropAnimationController { get; private set; } = null!;

    public void Play() => DropAnimationController.Play();
}

/// <summary>The sides of a kind of container.</summary>
[Wire]
public sealed class ContainerPartsBehaviour : Behaviour
{
    public Mesh Top { get; private set; } = null!;
    public Mesh Bottom { get; private set; } = null!;
    public Mesh Front { get; private set; } = null!;
    public Mesh Back { get; private set; } = null!;
    public Mesh Left { get; private set; } = null!;
    public Mesh Right { get; private set; } = null!;
}

/// <summary>Sparks that only fly for rarer trains.</summary>
public sealed class TurntableContainerParticleSelectorBehaviour : Behaviour
{
    [Wire]
    public int MinimalRequiredRarity { get; set; } = 1;

    public void SwitchParticlesByRarity(int containerRarity) => Object.Active = containerRarity >= MinimalRequiredRarity;
}
