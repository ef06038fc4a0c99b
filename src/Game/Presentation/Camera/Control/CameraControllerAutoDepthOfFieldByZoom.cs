namespace CameraControl;

/// <summary>Blurs what is further away from the subject of the controller beside it, and the more, the closer the camera is.</summary>
public sealed class CameraControllerAutoDepthOfFieldByZoom : Behaviour
{
    /// <summary>How far from the subject things are sharp, for the nearest camera (0) to the furthest (1).</summary>
    [Wire] Curve _rangeMaxDistance = null!;

    CameraController _cameraController = null!;

    protected override void WhenCreated() => _cameraController = Get<CameraController>()!;

    protected override void EveryFrameLate() =>
        Ambience.Current.FocusRange = _rangeMaxDistance.At(_cameraController.GetZoomPercentage());
}
