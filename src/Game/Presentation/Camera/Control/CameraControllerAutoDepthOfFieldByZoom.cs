namespace CameraControl;

/// <summary>
/// Blurs everything that is far from the object at which the camera looks. The range in which things are sharp depends on the zoom.
/// </summary>
public sealed class CameraControllerAutoDepthOfFieldByZoom : Behaviour
{
    /// <summary>How far from that object things are sharp, by the zoom: from 0 for the nearest camera to 1 for the furthest.</summary>
    [Wire] Curve _rangeMaxDistance = null!;

    CameraController _cameraController = null!;

    protected override void WhenCreated() => _cameraController = Get<CameraController>()!;

    protected override void EveryFrameLate() =>
        Ambience.Current.FocusRange = _rangeMaxDistance.At(_cameraController.GetZoomPercentage());
}
