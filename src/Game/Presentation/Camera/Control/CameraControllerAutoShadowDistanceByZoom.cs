namespace CameraControl;

/// <summary>Beside a controller: the further its camera is away, the further shadows reach.</summary>
public sealed class CameraControllerAutoShadowDistanceByZoom : Behaviour
{
    /// <summary>At the nearest and at the furthest.</summary>
    [Wire] Vector2 _rangeMaxDistance = new(180, 700);

    CameraController _cameraController = null!;

    protected override void WhenCreated() => _cameraController = Get<CameraController>()!;

    protected override void EveryFrameLate() =>
        Ambience.Current.ShadowDistance = float.Lerp(_rangeMaxDistance.X, _rangeMaxDistance.Y, _cameraController.GetZoomPercentage());
}
