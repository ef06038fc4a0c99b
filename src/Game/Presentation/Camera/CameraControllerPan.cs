using Corvane.InputGestures;

namespace Hollowmere.Presentation;

/// <summary>Lets the player drag the ground. It stays under the pointer, and glides on when it is released.</summary>
public sealed class CameraControllerPan : CameraController
{
    /// <summary>Up to this distance, a press may still be a click and doesn't move the ground.</summary>
    const float MinPanDistance = InputManager.ClickTresholdPercent;

    /// <summary>
    /// How long the pointer has to stand still to count as resting, in seconds. A mouse does not report in every
    /// frame, so a shorter pause means nothing.
    /// </summary>
    const float Rest = 0.05f;

    /// <summary>
    /// When a drag is recognised, the pointer has already moved a little ahead of the ground. The ground catches up at this rate per
    /// second, but in each frame by at most this share of the pointer's movement: so it doesn't jump, and it rests when the pointer rests.
    /// </summary>
    const float CatchUp = 15, CatchUpOfWay = 0.5f;

    readonly PanGesture _gesture;
    float _pause;
    Vector2 _beginPixel, _lag;
    Vector3 _beginPosition, _currentPosition, _currentSpeed;

    /// <summary>The part of the ground over which the camera may move.</summary>
    [Wire]
    public sealed class Parameters
    {
        /// <summary>Twice the margin within the boundary in which the camera is gently pushed back.</summary>
        public float SoftBoundarySize = 300;
        public Vector3 CollisionRectangleLB, CollisionRectangleRT;

        /// <summary>How much smaller that part is on each side when the camera is at its furthest distance.</summary>
        public float UpperBoundaryOffset;

        public Bounds HardBoundary(float coefficient) => Boundary(coefficient * UpperBoundaryOffset);
        public Bounds SoftBoundary(float coefficient) => Boundary(coefficient * UpperBoundaryOffset + SoftBoundarySize / 2);

        Bounds Boundary(float inset)
        {
            var extent = (CollisionRectangleRT - CollisionRectangleLB) / 2 - new Vector3(inset);
            return new((CollisionRectangleLB + CollisionRectangleRT) / 2, Vector3.Max(extent, default));
        }
    }

    public CameraControllerPan(ControllerParameters parameters) : base(parameters)
    {
        _gesture = new(() => IsInputEnabled() && parameters.InputManager?.IsMapHeld() != true)
        {
            MinPanDistance = MinPanDistance,
        };
        _gesture.GestureRecognizedEvent += Recognize;
        _gesture.GestureDraggingEvent += Drag;
        AddGesture(_gesture);
    }

    public bool IsInputGestureActive() => Active && _gesture.IsRecognizedAndRecognizing;

    /// <summary>Starts to drag from the present place of the pointer and the camera, so that the ground does not jump.</summary>
    public void Begin()
    {
        _beginPixel = _gesture.DragCurrentPositionPixels;
        _beginPosition = _currentPosition = Model.LastPosition;
        (_currentSpeed, _pause, _lag) = (default, 0, default);
    }

    public override void LateUpdateController()
    {
        if (!Active) return;
        _gesture.MinPanDistance = MinPanDistance;                        // the window may have another size by now
        if (_gesture.IsRecognizedAndRecognizing)
        {
            var pan = _currentPosition - (Model.LastPosition - Model.PanPosition);
            (Model.PanPosition, Model.PanPositionSpeed) = (pan with { Y = 0 }, default);
        }
        else if (_currentSpeed != default)
        {
            Model.PanPositionSpeed = _currentSpeed with { Y = 0 };
            _currentSpeed = default;
        }
    }

    void Recognize()
    {
        Begin();
        _lag = _gesture.DragCurrentPositionPixels - _gesture.DragStartPositionPixels;
    }

    void Drag()
    {
        CatchUpWithFinger();
        var now = Ground(_gesture.DragCurrentPositionPixels);
        _currentPosition = _beginPosition - (now - Ground(_beginPixel)) with { Y = 0 };
        Measure(Ground(_gesture.DragPreviousPositionPixels) - now);
    }

    void CatchUpWithFinger()
    {
        float moved = Vector2.Distance(_gesture.DragPreviousPositionPixels, _gesture.DragCurrentPositionPixels);
        if (moved == 0 || _lag == default) return;
        var step = _lag * MathF.Min(1 - MathF.Exp(-CatchUp * Clock.Delta), moved * CatchUpOfWay / _lag.Length());
        (_beginPixel, _lag) = (_beginPixel - step, _lag - step);
    }

    /// <summary>
    /// Measures the speed over the last few frames, so that the glide after the release does not depend on the last frame alone.
    /// </summary>
    void Measure(Vector3 way)
    {
        _pause += Clock.Delta;
        if (way == default && _pause < Rest) return;
        _currentSpeed = way == default ? default : Vector3.Lerp(_currentSpeed, way / _pause, MathF.Min(1, _pause / Rest));
        _pause = 0;
    }

    Vector3 Ground(Vector2 pixel) => GetPlaneIntersectionPoint(pixel, _beginPosition.Y);
}
