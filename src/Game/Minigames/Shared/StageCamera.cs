namespace Hollowmere.Minigames;

/// <summary>The camera of a minigame. It can't be moved by the player, and keeps the whole playing field in view in any window.</summary>
public sealed class StageCamera : Behaviour
{
    const float ReferenceAspect = 16f / 9, FlightZoom = 0.42f;

    [Wire] Camera _camera = null!;
    [Wire] Vector3 _target;

    /// <summary>The distance to the playing field, for a window with the usual aspect ratio.</summary>
    [Wire] float _distance = 150;
    [Wire] float _pitch = 45, _heading = -90;

    /// <summary>
    /// When the player enlarges the interface, the camera moves back by the same factor, but at most by this one, so that the bars of the
    /// interface don't cover the playing field.
    /// </summary>
    [Wire] float _largestBars = 1;

    readonly CameraGlide _way = new(), _wayCloser = new();
    Tween? _glide;
    Vector3 _shift;
    float _zoom = 1;

    public Camera Camera => _camera;

    /// <summary>Lets the camera move in from farther away to its usual view.</summary>
    public void Arrive(float seconds)
    {
        (_shift, _zoom) = (default, 1.35f);
        GlideTo(default, 1, seconds);
    }

    /// <summary>Flies along a line over the playing field. It begins close to the ground, and ends with the usual view.</summary>
    public Tween Fly(Spline way, float seconds)
    {
        _glide?.Kill();
        return _glide = Tween.Value(0, 1, seconds, Show).Ease(Ease.SineInOut).On(this);

        void Show(float t) => (_shift, _zoom) = ((way.At(t) - _target) * (1 - t * t), float.Lerp(FlightZoom, 1, t * t));
    }

    public void GlideTo(Vector3 shift, float zoom, float seconds)
    {
        var (fromShift, fromZoom) = (_shift, _zoom);
        _glide?.Kill();
        _way.Rest();
        _wayCloser.Rest();
        _glide = Tween.Value(0, 1, seconds, t => (_shift, _zoom) = (Vector3.Lerp(fromShift, shift, t), float.Lerp(fromZoom, zoom, t)))
            .Ease(Ease.SineInOut).On(this);
    }

    /// <summary>Moves a step towards a point. To be called in each frame, for as long as the camera is to follow something.</summary>
    public void Approach(Vector3 point, float zoom)
    {
        _glide?.Kill();
        (_shift, _zoom) = (_way.Next(_shift, point - _target), _wayCloser.Next(_zoom, zoom));
    }

    protected override void WhenEnabled() => EveryFrame();

    protected override void EveryFrame()
    {
        float narrowness = MathF.Max(1, ReferenceAspect * _camera.Size.Y / MathF.Max(1, _camera.Size.X));
        Transform.LocalRotation = Angles.Turn(new(_pitch, _heading, 0));
        var back = Vector3.Transform(-Vector3.UnitZ, Transform.LocalRotation);
        Transform.LocalPosition =
            _target + _shift + back * (_distance * _zoom * narrowness * Math.Clamp(Canvas.PlayerSize, 1, _largestBars));
    }
}
