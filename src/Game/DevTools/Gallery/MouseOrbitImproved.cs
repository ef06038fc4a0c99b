namespace Hollowmere.DevTools;

/// <summary>
/// Stands beside a rig and replaces it while it has a target: the camera looks at the target from all sides. Dragging with the right button
/// turns the view, the wheel zooms, a click chooses another target. Dragging the map gives the camera back to the rig.
/// </summary>
public sealed class MouseOrbitImproved : Behaviour
{
    /// <summary>The steepest and the flattest view in degrees, and the share of its way that the camera covers in a second.</summary>
    const float MinPitch = 2, MaxPitch = 80, Haste = 10;

    /// <summary>In metres for each notch of the wheel, and in degrees for each pixel.</summary>
    const float ZoomSpeed = 4, TurnSpeed = 0.4f;

    const float MinZoomDistance = 5, MaxZoomDistance = 1000;

    CameraBehaviour _rig = null!;
    Transform? _target;
    Vector3 _lastTargetPos;
    float _distance = 70, _xRot = 30, _yRot = 135;

    /// <summary>Whether the left button was pressed on the world, not on the interface.</summary>
    bool _isPressed;

    /// <summary>Turns to an object. Without one, the rig gets the camera back.</summary>
    public void SetTarget(Transform? target)
    {
        (_target, Enabled, _isPressed) = (target, target != null, false);
        if (Enabled) _rig.Enabled = false;
        else if (!IsReplaced) _rig.DisableCustomTransform();
    }

    /// <summary>Whether the game has given the camera to the rig, or to a locked view, in the meantime.</summary>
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

    /// <summary>Follows the left button: a click chooses the target, and only a longer way is a drag.</summary>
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
