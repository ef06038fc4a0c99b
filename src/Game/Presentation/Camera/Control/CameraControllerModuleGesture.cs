/*
 * Turns input into three goals, a distance, a tilt and a turn, and lets the transforms drift
 * towards them. Steer changes the goals only while IsFree holds, but limits and easing run in
 * every late frame, so a movement still finishes after the fingers have left. Distance and tilt go
 * to two separate holders, the turn to this object itself.
 */
namespace CameraControl;

/// <summary>Tilts and turns the camera by two fingers, and zooms by the wheel. All movements are smoothed.</summary>
public sealed class CameraControllerModuleGesture : CameraControllerModuleBase
{
    [Wire] Transform _zoomCameraHolder = null!;
    [Wire] Transform _rotateCameraHolder = null!;

    /// <summary>Zoom in metres a notch; tilt and rotation in degrees a pixel.</summary>
    [Wire] float _zoomSpeed = 2.5f, _tiltSpeed = 0.2f, _rotationSpeed = 0.2f;
    [Wire] float _zoomSmoothing = 5, _tiltSmoothing = 5, _rotationSmoothing = 5;
    [Wire] Vector2 _zoomRange = new(30, 70), _tiltRange = new(30, 70), _rotationRange;

    /// <summary>Increases the lowest tilt with the distance.</summary>
    [Wire] Curve? _tiltRotationLimitCurve;

    float _zoom, _tilt, _turn;

    /// <summary>
    /// Uses the goal, not the eased position: a goal of 50 in the range 30 to 70 gives 0.5 at once,
    /// while the camera is still on its way.
    /// </summary>
    public float ZoomPercentage => (_zoom - _zoomRange.X) / (_zoomRange.Y - _zoomRange.X);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        (_zoom, _tilt, _turn) = (-_zoomCameraHolder.LocalPosition.Z, _rotateCameraHolder.LocalEuler.X, Transform.LocalEuler.Y);
    }

    protected override void EveryFrameLate()
    {
        float wheel = Pointer.OverInterface ? 0 : Pointer.Wheel.Y;
        bool isTurning = Pointer.Touches.Count == 2;
        IsActiveControl = IsFree && (isTurning || wheel != 0);
        if (IsActiveControl) Steer(wheel, isTurning ? Pointer.Delta : default);
        // The zoom is limited first because the lowest tilt is read from the curve at
        // ZoomPercentage.
        _zoom = ClampZoom(_zoom);
        (_tilt, _turn) = (ClampTilt(_tilt), ClampRotation(_turn));
        Ease();
    }

    void Steer(float wheel, Vector2 drag)
    {
        _zoom -= wheel * _zoomSpeed;
        _tilt -= drag.Y * _tiltSpeed;
        _turn += drag.X * _rotationSpeed;
    }

    void Ease()
    {
        var (place, tilted, turned) = (_zoomCameraHolder.LocalPosition, _rotateCameraHolder.LocalEuler, Transform.LocalEuler);
        _zoomCameraHolder.LocalPosition = place with { Z = float.Lerp(place.Z, -_zoom, Share(_zoomSmoothing)) };
        _rotateCameraHolder.LocalEuler = tilted with { X = float.Lerp(tilted.X, _tilt, Share(_tiltSmoothing)) };
        // The remainder picks the shorter way round: from 350 to 10 degrees the difference is
        // -340, which becomes 20.
        Transform.LocalEuler = turned with { Y = turned.Y + MathF.IEEERemainder(_turn - turned.Y, 360) * Share(_rotationSmoothing) };
    }

    float ClampZoom(float distance) => Clamp(distance, _zoomRange);
    float ClampTilt(float angle) => Clamp(angle, _tiltRange with { X = _tiltRange.X + (_tiltRotationLimitCurve?.At(ZoomPercentage) ?? 0) });
    float ClampRotation(float angle) => Clamp(angle, _rotationRange);

    /// <summary>
    /// The lower limit wins if the curve lifts it above the upper one, where Math.Clamp would
    /// throw.
    /// </summary>
    static float Clamp(float value, Vector2 range) => MathF.Max(range.X, MathF.Min(range.Y, value));
}
