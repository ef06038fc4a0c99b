namespace CameraControl;

/// <summary>Lets the player zoom, by changing a camera's angle of view.</summary>
public sealed class PinchToZoomCameraBehaviour : Behaviour
{
    [Wire] VirtualCamera _virtualCamera = null!;
    [Wire] ZoomGestureBehaviour _zoomGesture = null!;

    /// <summary>The limits of the angle of view, in degrees.</summary>
    [Wire] float _minZoom = 25, _maxZoom = 40;

    protected override void WhenEnabled() => _zoomGesture.GestureUpdate += Zoom;
    protected override void WhenDisabled() => _zoomGesture.GestureUpdate -= Zoom;

    void Zoom()
    {
        if (_virtualCamera.ActiveAndEnabled)
            _virtualCamera.Fov = Math.Clamp(_virtualCamera.Fov / _zoomGesture.ZoomDeltaFactor, _minZoom, _maxZoom);
    }
}
