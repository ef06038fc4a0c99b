namespace Hollowmere.DevTools;

/// <summary>
/// Controls the camera in place of <see cref="CameraBehaviour"/> while there is a target, and looks at the target from all sides. Dragging
/// with the right button turns the view, the wheel zooms, and a click chooses another target. Dragging the map ends this.
/// </summary>
public sealed class MouseOrbitImproved : Behaviour
{
    /// <summary>
    /// The flattest and the steepest view in degrees, and how quickly the camera follows: the share of the remaining distance per second.
    /// </summary>
    const float MinPitch = 2, MaxPitch = 80, Haste = 10;

    /// <summary>How far a notch of the wheel moves the camera in metres, and how far dragging by a pixel turns it in degrees.</summary>
    const float ZoomSpeed = 4, TurnSpeed = 0.4f;

    const float MinZoomDistance = 5, MaxZoomDistance = 1000;

    CameraBehaviour _rig = null!;
    Transform? _target;
    Vector3 _lastTargetPos;
    float _distance = 70, _xRot = 30, _yRot = 135;

    /// <summary>Whether the left button was pressed on the world, not on the interface.</summary>
    bool _isPressed;

    /// <summary>Points the camera at an object. If the object is null, the usual camera control takes over again.</summary>
    public void SetTarget(Transform? target)
    {
        (_target, Enabled, _isPressed) = (target, target != null, false);
        if (Enabled) _rig.Enabled = false;
        else if (!IsReplaced) _rig.DisableCustomTransform();
    }

    /// <summary>Whether the game has meanwhile given the camera back to its usual control, or switched to a fixed view.</summary>
    bool IsReplaced => !_rig.IsLocked || Get<LockedPanCameraBehaviour>() is { Enabled: true };

    protected override void WhenCreated()
    {
        _rig = Get<CameraBehaviour>()!;
        Enabled = false;
    }

    protected override void EveryFrameLate()
    {
        if (IsReplaced || IsMapDragged())
        {
            SetTarget(null);
            return;
        }
        if (!Pointer.OverInterface)
        {
            if (Pointer.Touches.Count > 1) Orbit(Pointer.Delta);
            _distance = Math.Clamp(_distance - Pointer.Wheel.Y * ZoomSpeed, MinZoomDistance, MaxZoomDistance);
        }
        if (_target.Alive()) _lastTargetPos = _target.Position;
        var wanted = _lastTargetPos - Vector3.Transform(Vector3.UnitZ * _distance, Angles.Turn(new(_xRot, _yRot, 0)));
        Transform.Position = Vector3.Lerp(Transform.Position, wanted, Math.Clamp(Clock.Delta * Haste, 0, 1));
        Transform.Forward = _lastTargetPos - Transform.Position;
        _rig.Moved.Raise();
    }

    /// <summary>
    /// Whether the player is dragging the map with the left button. A press without a drag is a click, which chooses a new target.
    /// </summary>
    bool IsMapDragged()
    {
        if (Pointer.Began) _isPressed = Pointer.Down && !Pointer.OverInterface;
        if (!_isPressed) return false;
        bool isClick = Vector2.Distance(Pointer.Event.PressPosition, Pointer.Position) < InputManager.ClickTreshold;
        if (Pointer.Down) return !isClick;
        _isPressed = false;
        if (isClick && Pointer.Target is { } clicked) _target = clicked.Transform;
        return false;
    }

    void Orbit(Vector2 delta)
    {
        _xRot = Math.Clamp(_xRot - delta.Y * TurnSpeed, MinPitch, MaxPitch);
        _yRot += delta.X * TurnSpeed;
    }
}
