namespace Hollowmere.World;

/// <summary>A container that is dropped onto the turntable and opens, as its template describes. Each is used for one showing.</summary>
public abstract class TurntableContainer : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The factor by which all motions are faster once the player wants to skip them.</summary>
    const float HurriedPace = 8;

    float _pace = 1;

    [Wire]
    protected ContainerPartsBehaviour Parts { get; private set; } = null!;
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
        Parts.PaintLike(assetName);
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
}

/// <summary>A container that holds a train.</summary>
public sealed class TurntableContainerPrefabBehaviour : TurntableContainer
{
    const float PanelTime = 0.25f;

    [Wire] Transform _locomotiveParent = null!;

    public void Play(TurntablePrefabBehaviour stage, ITurntableContainerPrefabUI ui, string? assetName, TrainData train, Reward others)
    {
        var sparks = new List<TurntableContainerParticleSelectorBehaviour>();
        GetAllInChildren(sparks);
        foreach (var selector in sparks) selector.SwitchParticlesByRarity(train.Definition.RarityId);
        Showing = Run(Sequence());

        IEnumerator<Wait> Sequence()
        {
            foreach (var wait in Arrive(stage, ui, assetName)) yield return wait;
            stage.CreateTrainInstance(train.Definition, _locomotiveParent);
            yield return Move("Open");
            stage.TurntableRotor.PingRotation();
            ui.ShowTrainInfoPanel(train.InstanceId);
            ui.ShowArticles(others);
            yield return Wait.Seconds(PanelTime);
            ui.OnContainerOpened();
        }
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
        Parts.PaintLike(assetName);
        Rivu.Send("Opened");
    }
}

/// <summary>The walls and the lid of a container.</summary>
public sealed class ContainerPartsBehaviour : Behaviour
{
    /// <summary>Paints the parts in the colours of a model. If the model has none, they keep their own.</summary>
    public void PaintLike(string? assetName)
    {
        if (string.IsNullOrEmpty(assetName) || Mesh.Find(assetName).Head is not { } look || look.Paint1 == Color.White) return;
        var sides = new List<Model>();
        GetAllInChildren(sides);
        foreach (var side in sides) (side.Paint1, side.Paint2) = (look.Paint1, look.Paint2);
    }
}

/// <summary>Sparks that only fly for rarer trains.</summary>
public sealed class TurntableContainerParticleSelectorBehaviour : Behaviour
{
    [Wire]
    public int MinimalRequiredRarity { get; set; } = 1;

    public void SwitchParticlesByRarity(int containerRarity) => Object.Active = containerRarity >= MinimalRequiredRarity;
}
