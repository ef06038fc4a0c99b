using Corvane.InputGestures;

namespace Hollowmere.World;

/// <summary>The turntable's deck. The player can turn it, it runs on for a while, and it can return to its default angle.</summary>
public sealed class TurntableRotorBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const float RotationAngleThreshold = 0.01f, RotateToDefaultSpeed = 8, FullTurn = 360;

    /// <summary>The angle in degrees at which the deck's rails meet those of the yard.</summary>
    [Wire] float _defaultAngle;

    float _angle, _rotationDelta;
    bool _rotateTowardDefault, _inputEnabled = true;

    /// <summary>The seconds in which the fastest turn comes to rest.</summary>
    [Wire]
    public float RotationDecayTime { get; private set; } = 2;

    /// <summary>The speed at which the deck begins to turn after a container has opened, in degrees per second.</summary>
    [Wire]
    public float RotationPingSpeed { get; private set; } = 5;

    [Wire]
    public Camera TurntableCamera { get; private set; } = null!;

    public bool IsInputAllowed => _inputEnabled && !Context.Input.IsTouchOverUi();

    /// <summary>The highest speed to either side, in degrees per second.</summary>
    [Wire]
    public float MaxRotationSpeed { get; private set; } = 50;
    public float RotationSpeed { get; private set; }

    public void EnableInput() => _inputEnabled = true;
    public void DisableInput() => _inputEnabled = false;

    public void SetDefaultRotation() => (_rotateTowardDefault, RotationSpeed, _rotationDelta) = (true, 0, 0);
    public void PingRotation() => (RotationSpeed, _rotationDelta) = (RotationPingSpeed, 0);

    protected override void WhenStarted() => SetupInputGestures(Get<InputGestures>()!);

    protected override void WhenEnabled() => (_angle, RotationSpeed) = (_defaultAngle, 0);

    protected override void EveryFrame()
    {
        if (Clock.Delta <= 0) return;
        if (_rotateTowardDefault) Return();
        else Spin(Clock.Delta);
        Transform.LocalEuler = new(0, _angle, 0);
    }

    void SetupInputGestures(InputGestures inputGestures)
    {
        var (pan, twist) = (new PanGesture(() => IsInputAllowed), new RotateGesture(() => IsInputAllowed));
        pan.GestureDraggingEvent += () => Turn(pan.DragPreviousPositionPixels, pan.DragCurrentPositionPixels);
        twist.GestureDraggingEvent += () => _rotationDelta += twist.RotateDeltaAngleDegrees;
        foreach (var gesture in (ContinuousGesture[])[pan, twist])
        {
            gesture.GestureCompleteEvent += () => _rotationDelta = 0;
            inputGestures.AddGesture(gesture);
        }
    }

    void Return()
    {
        float away = _angle - _defaultAngle;
        _rotateTowardDefault = MathF.Abs(away) > RotationAngleThreshold;
        _angle = _defaultAngle + (_rotateTowardDefault ? away * MathF.Max(0, 1 - RotateToDefaultSpeed * Clock.Delta) : 0);
    }

    /// <summary>Turns the deck. If the player drags it faster than its top speed, it catches up in the next frames.</summary>
    void Spin(float time)
    {
        _angle = MathF.IEEERemainder(_angle + RotationSpeed * time, FullTurn);
        if (_rotationDelta != 0)
        {
            float wanted = (RotationSpeed + _rotationDelta / time) / 2;
            RotationSpeed = Math.Clamp(wanted, -MaxRotationSpeed, MaxRotationSpeed);
            _rotationDelta = wanted == RotationSpeed ? 0 : _rotationDelta - RotationSpeed * time;
        }
        float decay = MaxRotationSpeed / RotationDecayTime * time;
        RotationSpeed -= Math.Clamp(RotationSpeed, -decay, decay);
    }

    void Turn(Vector2 from, Vector2 to)
    {
        if (BearingOf(from) is { } before && BearingOf(to) is { } now) _rotationDelta += MathF.IEEERemainder(now - before, FullTurn);
    }

    /// <summary>Returns the direction from the deck's middle to the ground under a pixel, in degrees; null for the sky.</summary>
    float? BearingOf(Vector2 pixel) => RotorPlaneIntersectionPoint(pixel) - Transform.Position is { } way
        ? float.RadiansToDegrees(MathF.Atan2(way.X, way.Z))
        : null;

    /// <summary>Returns the point of the deck's plane under a pixel; null for the sky.</summary>
    Vector3? RotorPlaneIntersectionPoint(Vector2 screenPoint)
    {
        var ray = TurntableCamera.Ray(screenPoint);
        return ray.Direction.Y < 0 ? ray.Origin + ray.Direction * ((Transform.Position.Y - ray.Origin.Y) / ray.Direction.Y) : null;
    }
}
