namespace Hollowmere.Minigames.TrainRepair;

/// <summary>The torch follows the pointer down a crack, from the end of its spline to the start, and leaves a bead behind.</summary>
public sealed class WeldControllerBehaviour : DragProcessBehaviour
{
    [Wire] Spline _seam = null!;
    [Wire] Transform _weldingGunHolder = null!;
    [Wire] SceneObject _particleHolder = null!, _crack = null!;

    /// <summary>The area in which a drag has to begin.</summary>
    [Wire] UiRect _weldArea = null!;

    /// <summary>
    /// The sparks are not below this step's object, which is disabled as soon as the step is done: they have to fall to the ground first.
    /// </summary>
    [Wire] Particles _sparks = null!;

    [Wire] Model _beadPrefab = null!;
    [Wire] int _beads = 30;
    [Wire] Color _hot, _cold;
    [Wire] float _weldSpeed = 0.1f, _snapTolerance = 0.05f, _coolingTime = 1.5f;

    float _currentPosition, _lastPosition;
    int _laid;

    protected override string AnalyticsName => TrainRepairAnalyticsBehaviour.StepWelding;

    public override void RevertProcess()
    {
        (_currentPosition, _lastPosition, _laid, _crack.Active) = (0, 0, 0, true);
        _crack.Transform.LocalScale = Vector3.One;
        foreach (var bead in _seam.Transform) Destroy(bead.Object);
        _weldingGunHolder.Position = _seam.At(1);
    }

    public override void CompleteProcess()
    {
        LayBeads(1);
        _crack.Active = false;
        Burn(false);
        PutAway(_weldingGunHolder);
        Loco!.SetIssueResolved(LocomotiveIssue.IssueType.Weld);
        OnCompletedEvent!.Raise();
    }

    protected override void Begin() => GameEvents.OnWeldingStarted.Raise();

    protected override bool MayBegin() => _weldArea.Contains(PanGesture.DragStartPositionPixels);

    protected override void OnDrag()
    {
        if (Camera.Main is not { } camera) return;
        float top = camera.ToScreen(_seam.At(1)).Y, bottom = camera.ToScreen(_seam.At(0)).Y;
        _currentPosition = Math.Clamp((top - Pointer.Position.Y) / (top - bottom), 0, 1);
    }

    protected override void EveryFrameLate()
    {
        _sparks.Transform.Position = _weldingGunHolder.Position;
        if (_particleHolder.Active != IsDragging) Burn(IsDragging);
        if (!IsDragging) return;
        _lastPosition = float.Lerp(_lastPosition, _currentPosition, MathF.Min(Clock.Delta * _weldSpeed, 1));
        _weldingGunHolder.Position = _seam.At(1 - _lastPosition);
        _crack.Transform.LocalScale = new(1, 1 - _lastPosition, 1);      // the crack is only visible where it is not welded yet
        LayBeads(_lastPosition);
        if (_lastPosition + _snapTolerance >= 1) CompleteProcess();
    }

    /// <summary>Lights the torch or puts it out. Sparks that are in the air keep falling.</summary>
    void Burn(bool burns)
    {
        _particleHolder.Active = burns;
        if (burns) _sparks.Play(); else _sparks.Stop();
    }

    void LayBeads(float progress)
    {
        for (; _laid <= progress * _beads; _laid++)
        {
            var bead = Clone(_beadPrefab, _seam.Transform);
            bead.Transform.Position = _seam.At(1 - _laid / (float)_beads);
            Tween.Value(_hot, _cold, _coolingTime, color => bead.Paint1 = color).Ease(Ease.QuadIn).On(bead);
        }
    }
}
