using Corvane.InputGestures;

namespace Hollowmere.Presentation;

/// <summary>Moves the camera closer or further away when the player zooms.</summary>
public sealed class CameraControllerZoom : CameraController
{
    const float MaxZoomSpeed = 40, Arrived = 0.05f;

    /// <summary>How far the camera moves by one call of <see cref="ZoomToLimit"/>, as a share of the furthest distance.</summary>
    const float Stride = 0.4f;

    /// <summary>From how far before a limit the player's input moves the camera less and less, as a multiple of the soft margin.</summary>
    const float Resistance = 6;

    readonly Parameters _parameters;
    readonly ZoomGrip _grip;
    readonly ZoomGesture _gesture;
    readonly CameraGlide _glide;
    float _zoomDelta = 1, _zoomSpeed;

    /// <summary>The limits of the zoom: how close and how far away the camera may be, and how steeply it looks down there.</summary>
    [Wire]
    public sealed class Parameters
    {
        /// <summary>The limits of the camera's distance. The nearest is also the lowest height above the ground.</summary>
        public float MinHardCameraY = 100, MaxHardCameraY = 400;

        /// <summary>The margin within both limits in which the camera is gently pushed back.</summary>
        public float SoftCameraYSize = 50;
        public float SlopeAngleAtZoomIn = 40, SlopeAngleAtZoomOut = 60;

        /// <summary>The smallest distance at which the camera can rest. On flat ground, it is then high enough not to be lifted.</summary>
        public float Nearest
        {
            get
            {
                float distance = MinHardCameraY;
                for (int i = 0; i < 5; i++) distance = MinHardCameraY / MathF.Sin(float.DegreesToRadians(SlopeAngleAt(distance)));
                return MathF.Max(distance, MinHardCameraY + SoftCameraYSize);
            }
        }

        public float Furthest => MaxHardCameraY - SoftCameraYSize;

        public float InverseScreenAspectRatio => Device.Size.Y / (float)Device.Size.X;
        public float MaxHardCameraYAspectMatched => MaxHardCameraY * 2 * InverseScreenAspectRatio;

        /// <summary>Returns 0 for the nearest distance, 1 for the furthest.</summary>
        public float CalculateCoefficientFromHardY(float y) => Math.Clamp((y - MinHardCameraY) / (MaxHardCameraY - MinHardCameraY), 0, 1);

        public float SlopeAngleAt(float distance) =>
            float.Lerp(SlopeAngleAtZoomIn, SlopeAngleAtZoomOut, CalculateCoefficientFromHardY(distance));
    }

    public CameraControllerZoom(ControllerParameters parameters, Parameters own, ZoomGrip grip, Func<Departure> departure)
        : base(parameters)
    {
        (_parameters, _grip, _glide) = (own, grip, new(departure));
        own.MinHardCameraY = MathF.Min(own.MinHardCameraY, own.MaxHardCameraYAspectMatched);
        _gesture = new(IsInputEnabled);
        _gesture.GestureRecognizedEvent += Begin;
        _gesture.GestureDraggingEvent += () => _zoomDelta = 1 / _gesture.ZoomDeltaFactor;
        AddGesture(_gesture);
    }

    float Distance => Model.ZoomDistance;

    /// <summary>The distance to which the camera glides by itself, which has to be within the limits; null for none.</summary>
    public float? Goal
    {
        get;
        set
        {
            field = value;
            if (value == null) _glide.Rest();
            else _glide.Begin();
        }
    }

    /// <summary>The distance at which the camera comes to rest, unless a limit stops it before.</summary>
    public float Destination => Goal ?? Distance + Decay.StoppingDistance(Model.ZoomDistanceSpeed);

    public bool IsInputGestureActive() => Active && _gesture.IsRecognizedAndRecognizing;

    public void ZoomToLimit(bool zoomIn)
    {
        float stride = (zoomIn ? -Stride : Stride) * _parameters.MaxHardCameraY;
        Goal = Math.Clamp(Distance + stride, _parameters.Nearest, _parameters.Furthest);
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
        (Model.ZoomDistance, Model.ZoomDistanceSpeed) = (_glide.Next(Distance, goal), 0);
        if (MathF.Abs(Distance - goal) < Arrived) Goal = null;
    }

    void Begin()
    {
        (_zoomDelta, Goal) = (1, null);
        _grip.Take(_gesture.ZoomCenterPositionPixels);
    }

    /// <summary>Shortens a movement that leads close to a limit, so that the camera need not be pushed back from there.</summary>
    float Slowed(float way)
    {
        float room = way > 0 ? _parameters.Furthest - Distance : Distance - _parameters.Nearest,
            brake = Resistance * _parameters.SoftCameraYSize;
        float free = MathF.Max(0, room - brake), braked = MathF.Abs(way) - free;
        return braked <= 0 ? way : MathF.Sign(way) * (free + Math.Clamp(room, 0, brake) * (1 - MathF.Exp(-braked / brake)));
    }

    void Zoom()
    {
        float before = Model.ZoomDistance;
        _grip.MoveTo(_gesture.ZoomCenterPositionPixels);
        (Model.ZoomDistance, Model.ZoomDistanceSpeed) = (before + Slowed(before * _zoomDelta - before), 0);
        _zoomSpeed = Math.Clamp((Model.ZoomDistance - before) / Clock.Delta, -MaxZoomSpeed, MaxZoomSpeed);
    }
}
