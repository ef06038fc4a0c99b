namespace CameraControl;

/// <summary>Makes shadows reach further, the further away the camera of the controller beside it is.</summary>
public sealed class CameraControllerAutoShadowDistanceByZoom : Behaviour
{
    /// <summary>The shadow distance for the nearest and for the furthest camera.</summary>
    [Wire] Vector2 _rangeMaxDistance = new(180, 700);

    CameraController _cameraController = null!;

    protected override void WhenCreated() => _cameraController = Get<CameraController>()!;

    protected override void EveryFrameLate() =>
        Ambience.Current.ShadowDistance = float.Lerp(_rangeMaxDistance.X, _rangeMaxDistance.Y, _cameraController.GetZoomPercentage());
}
