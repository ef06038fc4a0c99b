/*
 * Keeps an angle and a height, and from them places this object on an ellipse around the target in
 * each late frame. The gesture's events change only these two values, and only if the drag did not
 * begin over the interface. The handlers are attached while the component is enabled, so a
 * disabled one ignores drags.
 */
namespace CameraControl;

/// <summary>Leads a camera around an object while a finger drags.</summary>
public sealed class PanToRotateCameraBehaviour : Behaviour
{
    const float AnglePerPixel = 0.3f, HeightPerPixel = 0.03f;

    [Wire] VirtualCamera _virtualCamera = null!;
    [Wire] PanGestureBehaviour _panGesture = null!;
    [Wire] Transform _cameraTarget = null!;
    [Wire] float _cameraAngle = 90, _cameraHeight = 8, _cameraRadius = 25;
    [Wire] float _minHeight = 2, _maxHeight = 12;

    /// <summary>The shape of the ellipse on which the camera moves.</summary>
    [Wire] float _axisXMultiplicator = 0.8f, _axisZMultiplicator = 1;

    /// <summary>Whether the camera returns to its first position each time the view is shown.</summary>
    [Wire] bool _resetCameraToDefaultPositionOnEnable;

    (float Angle, float Height, float Fov) _defaults;
    bool _isDragging;

    /// <summary>
    /// Includes the angle of view, since PinchToZoomCameraBehaviour can change that of a virtual
    /// camera.
    /// </summary>
    protected override void WhenCreated() => _defaults = (_cameraAngle, _cameraHeight, _virtualCamera.Fov);

    protected override void WhenEnabled()
    {
        if (_resetCameraToDefaultPositionOnEnable) (_cameraAngle, _cameraHeight, _virtualCamera.Fov) = _defaults;
        _panGesture.GestureBegan += Begin;
        _panGesture.GestureUpdate += Drag;
        _panGesture.GestureEnd += End;
    }

    protected override void WhenDisabled()
    {
        _panGesture.GestureBegan -= Begin;
        _panGesture.GestureUpdate -= Drag;
        _panGesture.GestureEnd -= End;
    }

    protected override void EveryFrameLate()
    {
        if (!_virtualCamera.ActiveAndEnabled) return;
        float radians = float.DegreesToRadians(_cameraAngle);
        // Angle 0 lies on the negative Z side; with the default values, 90 gives 0.8 * 25 = 20
        // along X.
        var way = new Vector3(_axisXMultiplicator * MathF.Sin(radians), 0, -_axisZMultiplicator * MathF.Cos(radians)) * _cameraRadius;
        // The height replaces only the Y of the offset, so it counts from the target's own height.
        Transform.Position = _cameraTarget.Position + way with { Y = _cameraHeight };
    }

    void Begin() => _isDragging = !Manager.InputManager.IsPointerOverUi();

    void Drag()
    {
        if (!_isDragging) return;
        // Dragging 100 pixels to the right takes off 30 degrees. The angle needs no limits, as
        // sine and cosine repeat.
        _cameraAngle -= _panGesture.DragDelta.X * AnglePerPixel;
        _cameraHeight = Math.Clamp(_cameraHeight - _panGesture.DragDelta.Y * HeightPerPixel, _minHeight, _maxHeight);
    }

    void End() => _isDragging = false;
}
