namespace Hollowmere.DevTools;

/// <summary>
/// Lets the camera of its object look from all sides at what was clicked last. Dragging with the right button turns the view, the wheel
/// zooms.
/// </summary>
public sealed class MouseOrbitImproved : Behaviour
{
    /// <summary>The steepest and the flattest view in degrees, and the share of its way that the camera covers in a second.</summary>
    const float MinPitch = 2, MaxPitch = 80, Haste = 10;

    /// <summary>In metres for each notch of the wheel, and in degrees for each pixel.</summary>
    const float ZoomSpeed = 4, TurnSpeed = 0.4f;

    const float MinZoomDistance = 5, MaxZoomDistance = 1000;

    Transform? _target;
    Vector3 _lastTargetPos;
    float _distance = 70, _xRot = 30, _yRot = 135;

    public void SetTarget(Transform? target) => _target = target;

    protected override void EveryFrameLate()
    {
        if (!Pointer.OverInterface)
        {
            if (Pointer.Began && Pointer.Down && Pointer.Target is { } clicked) SetTarget(clicked.Transform);
            if (Pointer.Touches.Count > 1) Orbit(Pointer.Delta);
            _distance = Math.Clamp(_distance - Pointer.Wheel.Y * ZoomSpeed, MinZoomDistance, MaxZoomDistance);
        }
        if (_target.Alive()) _lastTargetPos = _target.Position;
        var wanted = _lastTargetPos - Vector3.Transform(Vector3.UnitZ * _distance, Angles.Turn(new(_xRot, _yRot, 0)));
        Transform.Position = Vector3.Lerp(Transform.Position, wanted, Math.Clamp(Clock.Delta * Haste, 0, 1));
        Transform.Forward = _lastTargetPos - Transform.Position;
    }

    void Orbit(Vector2 delta)
    {
        _xRot = Math.Clamp(_xRot - delta.Y * TurnSpeed, MinPitch, MaxPitch);
        _yRot += delta.X * TurnSpeed;
    }
}
