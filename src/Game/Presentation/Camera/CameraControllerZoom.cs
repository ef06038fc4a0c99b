using Corvane.InputGestures;

namespace Hollowmere.Presentation;

/// <summary>Brings the camera closer as the fingers spread.</summary>
public sealed class CameraControllerZoom : CameraController
{
    const float MaxZoomSpeed = 40, GlideStrength = 3;

    readonly Parameters _parameters;
    readonly ZoomGrip _grip;
    readonly ZoomGesture _gesture;
    float _zoomDelta = 1, _zoomSpeed;

    /// <summary>How close and how far, and how steeply the camera looks down there.</summary>
    [Wire]
    public sealed class Parameters
    {
        /// <summary>The nearest is also the least height above the ground.</summary>
        public float MinHardCameraY = 100, MaxHardCameraY = 400;

        /// <summary>Within both limits: from here the camera is pushed back gently.</summary>
        public float SoftCameraYSize = 50;
        public float SlopeAngleAtZoomIn = 40, SlopeAngleAtZoomOut = 60;

        public float InverseScreenAspectRatio => Device.Size.Y / (float)Device.Size.X;
        public float MaxHardCameraYAspectMatched => MaxHardCameraY * 2 * InverseScreenAspectRatio;

        /// <summary>0 at the nearest, 1 at the furthest.</summary>
        public float CalculateCoefficientFromHardY(float y) => Math.Clamp((y - MinHardCameraY) / (MaxHardCameraY - MinHardCameraY), 0, 1);
    }

    public CameraControllerZoom(ControllerParameters parameters, Parameters own, ZoomGrip grip) : base(parameters)
    {
        (_parameters, _grip) = (own, grip);
        own.MinHardCameraY = MathF.Min(own.MinHardCameraY, own.MaxHardCameraYAspectMatched);
        _gesture = new(IsInputEnabled);
        _gesture.GestureRecognizedEvent += Begin;
        _gesture.GestureDraggingEvent += () => _zoomDelta = 1 / _gesture.ZoomDeltaFactor;
        AddGesture(_gesture);
    }

    public float Distance => Model.ZoomDistance;

    /// <summary>A distance within the limits, to which it glides by itself.</summary>
    public float? Goal { get; set; }

    /// <summary>Where it comes to rest; the limits may end its way before.</summary>
    public float Destination => Goal ?? Distance + Decay.WayOf(Model.ZoomDistanceSpeed);

    public bool IsInputGestureActive() => Active && _gesture.IsRecognizedAndRecognizing;

    public void ZoomToLimit(bool zoomIn)
    {
        Goal = null;
        _grip.Release();
        Model.ZoomDistanceSpeed = (zoomIn ? -2 : 2) * _parameters.MaxHardCameraY;
    }

    public override void LateUpdateController()
    {
        if (!Active) return;
        if (_gesture.IsRecognizedAndRecognizing) Zoom();
        else if (Goal is { } goal) Glide(goal);
        else if (_zoomSpeed != 0)
        {
            Model.ZoomDistanceSpeed = _zoomSpeed;
            _zoomSpeed = 0;
        }
    }

    void Glide(float goal)
    {
        _grip.Release();
        (Model.ZoomDistance, Model.ZoomDistanceSpeed) = (float.Lerp(Distance, goal, Math.Min(GlideStrength * Clock.Delta, 1)), 0);
        if (MathF.Abs(Distance - goal) < 0.5f) Goal = null;
    }

    void Begin()
    {
        (_zoomDelta, Goal) = (1, null);
        _grip.Take(_gesture.ZoomCenterPositionPixels);
    }

    void Zoom()
    {
        float before = Model.ZoomDistance;
        _grip.MoveTo(_gesture.ZoomCenterPositionPixels);
        (Model.ZoomDistance, Model.ZoomDistanceSpeed) = (before * _zoomDelta, 0);
        _zoomSpeed = Math.Clamp((Model.ZoomDistance - before) / Clock.Delta, -MaxZoomSpeed, MaxZoomSpeed);
    }
}
