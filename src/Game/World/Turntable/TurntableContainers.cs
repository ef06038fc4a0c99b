namespace Hollowmere.World;

/// <summary>A container that is dropped onto the turntable and opens, as its template describes. Each is used for one showing.</summary>
public abstract class TurntableContainer : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The factor by which all motions are faster once the player wants to skip them.</summary>
    const float HurriedPace = 8;

    const string PartsFolder = "Game/Containers/";

    /// <summary>The right, left, back and front walls, the bottom and the lid.</summary>
    [Wire] List<Model> _boxMeshFilters = [];

    float _pace = 1;

    [Wire, Plays("Drop Lift Leave", Reports = "OnLeft")]
    protected MotionGraph Rivu { get; private set; } = null!;
    protected Routine? Showing { get; set; }

    /// <summary>Makes room for the next container: rolls off the turntable and is destroyed.</summary>
    public void Leave()
    {
        Showing?.Stop();
        Rivu.Listen("OnLeft", () => Destroy(Object), alone: true);
        Rivu.StopAndSendEvent("Leave");
    }

    public void SpeedUp() => Rivu.Vars["pace"] = _pace = HurriedPace;

    /// <summary>Drops the container and lifts its lid.</summary>
    protected IEnumerable<Wait> Arrive(TurntablePrefabBehaviour stage, ITurntableContainerPrefabUI ui, string? assetName)
    {
        ReplaceMeshesByAsset(assetName);
        stage.SetInput(false);
        stage.TurntableRotor.SetDefaultRotation();
        Context.Sounds.PlayAudioClip(GenericAudioClip.container_drop);
        yield return Move("Drop");
        Context.Sounds.PlayAudioClip(GenericAudioClip.container_open);
        ui.OnLidLifted();
        yield return Move("Lift");
        ui.HideRoulettePanel();
        stage.TurntableCamera.ZoomIn();
        stage.TurntableCamera.SnapIn();
        stage.SetInput(true);
    }

    protected Wait Move(string motion)
    {
        Rivu.Vars["pace"] = _pace;
        Rivu.Send(motion);
        return Wait.Until(() => !Rivu.Playing);
    }

    /// <summary>Gives the box the sides of a container. A container that has none gives it only the colours of its model.</summary>
    protected void ReplaceMeshesByAsset(string? assetName)
    {
        if (string.IsNullOrEmpty(assetName)) return;
        if (Context.Assets.LoadPrefab<ContainerPartsBehaviour>(PartsFolder + assetName) is { } parts) ReplaceMeshes(parts);
        else if (Mesh.Find(assetName).Head is { } look && look.Paint1 != Color.White)
            foreach (var side in _boxMeshFilters) (side.Paint1, side.Paint2) = (look.Paint1, look.Paint2);
    }

    void ReplaceMeshes(ContainerPartsBehaviour parts)
    {
        Mesh[] meshes = [parts.Right, parts.Left, parts.Back, parts.Front, parts.Bottom, parts.Top];
        foreach (var (index, mesh) in meshes.Index()) _boxMeshFilters[index].Mesh = mesh;
    }
}

/// <summary>A container that holds a train.</summary>
public sealed class TurntableContainerPrefabBehaviour : TurntableContainer
{
    const float PanelTime = 0.25f;

    /// <summary>What flies out of the box, and what replaces it for a train of each rarity, from common to legendary.</summary>
    [Wire] Particles _sparks = null!;
    [Wire] List<Particles> _particleReplacements = [];

    [Wire]
    public Transform LocomotiveParent { get; private set; } = null!;

    public void Play(TurntablePrefabBehaviour stage, ITurntableContainerPrefabUI ui, string? assetName, TrainData train, Reward others)
    {
        ReplaceParticlesByTrainRarity(train.Definition.RarityId);
        Showing = Run(Sequence());

        IEnumerator<Wait> Sequence()
        {
            foreach (var wait in Arrive(stage, ui, assetName)) yield return wait;
            stage.CreateTrainInstance(train.Definition, LocomotiveParent);
            yield return Move("Open");
            stage.TurntableRotor.PingRotation();
            ui.ShowTrainInfoPanel(train.InstanceId);
            ui.ShowArticles(others);
            yield return Wait.Seconds(PanelTime);
            ui.OnContainerOpened();
        }
    }

    void ReplaceParticlesByTrainRarity(int rarity)
    {
        Clone(_particleReplacements[rarity - 1], _sparks.Transform.Parent!);
        Destroy(_sparks.Object);
        var selectors = new List<TurntableContainerParticleSelectorBehaviour>();
        GetAllInChildren(selectors);
        foreach (var selector in selectors) selector.SwitchParticlesByRarity(rarity);
    }
}

/// <summary>A container that holds only goods; a wagon brings it.</summary>
public sealed class TurntablePartsContainerPrefabBehaviour : TurntableContainer
{
    public void Play(TurntablePrefabBehaviour stage, ITurntableContainerPrefabUI ui, string? assetName, Reward goods)
    {
        Showing = Run(Sequence());

        IEnumerator<Wait> Sequence()
        {
            foreach (var wait in Arrive(stage, ui, assetName)) yield return wait;
            ui.ShowArticles(goods);
            ui.OnContainerOpened();
        }
    }

    public void ShowOpened(string? assetName)
    {
        ReplaceMeshesByAsset(assetName);
        Rivu.Send("Opened");
    }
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
