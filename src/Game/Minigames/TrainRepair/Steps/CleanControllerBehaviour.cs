namespace Hollowmere.Minigames.TrainRepair;

/// <summary>The sponge follows the pointer over the engine's side, and scrubs while the button is held.</summary>
public sealed class CleanControllerBehaviour : ProcessControllerBehaviour
{
    [Wire] GraffitiCleaning _graffitiCleaning = null!;
    [Wire] DirtCleaning _dirtCleaning = null!;

    /// <summary>The surface on which the sponge can move.</summary>
    [Wire] Collider _surface = null!;
    [Wire] Transform _spongeHolder = null!;
    [Wire] Particles _foam = null!;
    [Wire] SceneObject _waterSound = null!;
    [Wire] int _percentageOfPixelsToClean = 70;

    Vector3? _last;

    public override bool AutoPlayNextProcess => true;
    protected override string AnalyticsName => TrainRepairAnalyticsBehaviour.StepCleaning;

    public override void RevertProcess()
    {
        _graffitiCleaning.ResetGraffiti();
        _dirtCleaning.ResetDirt();
    }

    public override void CompleteProcess()
    {
        _graffitiCleaning.ClearGraffiti();
        _dirtCleaning.ClearDirt();
        PutAway(_spongeHolder);
        Loco!.SetIssueResolved(LocomotiveIssue.IssueType.Clean);
        OnCompletedEvent!.Raise();
    }

    protected override void Begin() => GameEvents.OnCleaningStarted.Raise();

    protected override void EveryFrame()
    {
        var point = Pointed();
        if (point != null) _spongeHolder.Position = point.Value;
        if (Pointer.Down && point != null) Scrub(_last ?? point.Value, point.Value);
        _last = Pointer.Down ? point : null;
        _waterSound.Active = _last != null;
        if (_graffitiCleaning.GetGraffitiAmount() <= (100 - _percentageOfPixelsToClean) / 100f) CompleteProcess();
    }

    Vector3? Pointed() => !Manager.InputManager.IsPointerOverUi() && Camera.Main is { } camera
        && _surface.Cast(camera.Ray(Pointer.Position), float.MaxValue, out var hit) ? hit.Point : null;

    void Scrub(Vector3 from, Vector3 to)
    {
        _graffitiCleaning.ApplyStroke(from, to);
        _dirtCleaning.ApplyStroke(from, to);
        if (from != to) _foam.Emit(1);
    }
}
