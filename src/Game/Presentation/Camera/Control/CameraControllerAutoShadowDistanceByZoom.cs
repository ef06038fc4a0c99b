namespace CameraControl;

/// <summary>Increases the distance up to which shadows are drawn when the camera moves away.</summary>
public sealed class CameraControllerAutoShadowDistanceByZoom : Behaviour
{
    /// <summary>The shadow distance for the nearest and for the furthest camera.</summary>
    [Wire] Vector2 _rangeMaxDistance = new(180, 700);

    CameraController _cameraController = null!;

    protected override void WhenCreated() => _cameraController = Get<CameraController>()!;

    protected override void EveryFrameLate() =>
        Ambience.Current.ShadowDistance = float.Lerp(_rangeMaxDistance.X, _rangeMaxDistance.Y, _cameraController.GetZoomPercentage());
}
