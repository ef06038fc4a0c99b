namespace Hollowmere.World;

/// <summary>A container that comes onto the turntable and opens. Its template says how; it lives for one showing.</summary>
public abstract class TurntableContainer : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>So much faster goes everything for a player who does not want to watch.</summary>
    const float Haste = 8;

    float _pace = 1;

    [Wire]
    protected ContainerPartsBehaviour Parts { get; private set; } = null!;
    [Wire, Plays("Drop Lift Leave", Reports = "OnLeft")]
    protected MotionGraph Rivu { get; private set; } = null!;
    protected Routine? Showing { get; set; }

    /// <summary>What it brought is the player's: it makes room for the next one.</summary>
    public void Leave()
    {
        Showing?.Stop();
        Rivu.Listen("OnLeft", () => Destroy(Object), alone: true);
        Rivu.StopAndSendEvent("Leave");
    }

    public void Hurry() => Rivu.Vars["pace"] = _pace = Haste;

    /// <summary>Until its lid is up.</summary>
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

/// <summary>One that holds a train.</summary>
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

/// <summary>One that holds goods alone; a wagon brings it.</summary>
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
    /// <summary>In the colours of a model; they keep their own where that has none.</summary>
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
