using Hollowmere.Minigames.TrainRepair;

namespace Manager;

/// <summary>
/// Chooses the camera: each step has its own view of the engine, and between the steps the player may look at it from all sides.
/// </summary>
public sealed class CameraManager : RepairBehaviour
{
    [Wire] RepairCamera _introCamera = null!, _rotatingCamera = null!, _replacePartCamera = null!;
    [Wire] RepairCamera _craneCamera = null!, _weldCamera = null!, _cleanCamera = null!;

    RepairCamera? _active;

    public void ActivateRotatingCamera() => Activate(_rotatingCamera);

    /// <summary>Returns the pixel at which a point of the world is seen, with z = 0; the fallback if there is no camera.</summary>
    public static Vector3 WorldToScreenPosition(Camera? camera, Vector3 worldPosition, Vector3 fallbackPosition) =>
        camera == null ? fallbackPosition : camera.ToScreen(worldPosition) with { Z = 0 };

    protected override void WhenCreated()
    {
        Activate(_introCamera);
        GameEvents.OnShowLocoInspect.Add(_ => Activate(_introCamera));
        GameEvents.OnShowLocoIssues.Add(ActivateRotatingCamera);
        GameEvents.OnProcessClaimed.Add(ActivateRotatingCamera);
        GameEvents.OnEndLocoOutro.Add(ActivateRotatingCamera);
        GameEvents.OnBrokenPartMovementStarted.Add(() => Activate(_replacePartCamera));
        GameEvents.OnCraneMovementStarted.Add(() => Activate(_craneCamera));
        GameEvents.OnWeldingStarted.Add(() => Activate(_weldCamera));
        GameEvents.OnCleaningStarted.Add(() => Activate(_cleanCamera));
    }

    void Activate(RepairCamera camera)
    {
        if (_active == camera) return;
        _active?.SetActive(false);
        (_active = camera).SetActive(true);
    }
}

/// <summary>Keeps a virtual camera turned to a point of the yard, and the picture sharp there.</summary>
public sealed class RepairCamera : Behaviour
{
    [Wire] Vector3 _lookAt;

    protected override void WhenEnabled() => EveryFrameLate();

    protected override void EveryFrameLate()
    {
        var target = Transform.Parent!.ToWorld(_lookAt);
        Transform.Forward = target - Transform.Position;
        if (Camera.Main is { } main) Ambience.Current.FocusDistance = Vector3.Distance(target, main.Transform.Position);
    }
}
