using Corvane.InputGestures;

namespace Hollowmere.World;

/// <summary>Keeps the stage's camera on a line towards the deck, or at the place from which a container is watched.</summary>
public sealed class TurntableCameraBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const float ZoomSpeedFactor = 0.3f, ZoomEasing = 5, Arrived = 0.0005f;

    readonly CameraGlide _way = new(), _wayToContainer = new();
    bool _inputEnabled, _isLedByHand;
    float _zoomPosition = 1, _zoomTarget = 1, _openContainerWeight, _openContainerTargetWeight;

    [Wire]
    public Camera Camera { get; private set; } = null!;

    /// <summary>The closest zoom: 0 lets the camera reach the centre, 1 keeps it where it begins.</summary>
    [Wire]
    public float MinZoomValue { get; private set; } = 0.1f;

    [Wire]
    public Transform OpenContainerCameraTransform { get; private set; } = null!;

    [Wire]
    public Transform ZoomCenter { get; private set; } = null!;

    [Wire]
    public Transform ZoomedOutTransform { get; private set; } = null!;

    public bool IsInputEnabled => _inputEnabled && !Context.Input.IsTouchOverUi();

    public void EnableInput() => _inputEnabled = true;
    public void DisableInput() => _inputEnabled = false;

    public Vector3 ToScreen(Vector3 position) => Camera.ToScreen(position);

    public void Zoom(float targetZoom) => (_zoomTarget, _isLedByHand) = (Math.Clamp(targetZoom, MinZoomValue, 1), false);

    /// <summary>Moves to a fixed zoom between the farthest and the closest.</summary>
    public void SnapIn() => Zoom(float.Lerp(1, MinZoomValue, ZoomSpeedFactor));
    public void SnapOut() => Zoom(1);

    /// <summary>Moves the camera to the place from which a container is watched; <see cref="ZoomIn"/> moves it back.</summary>
    public void ZoomOut() => _openContainerTargetWeight = 1;
    public void ZoomIn() => _openContainerTargetWeight = 0;

    protected override void WhenStarted()
    {
        var pinch = new ZoomGesture(() => IsInputEnabled);
        pinch.GestureDraggingEvent += () =>
        {
            Zoom(_zoomTarget - (pinch.ZoomDeltaFactor - 1) * ZoomSpeedFactor);
            _isLedByHand = true;
        };
        Get<InputGestures>()!.AddGesture(pinch);
    }

    protected override void WhenEnabled() => Place();

    protected override void EveryFrameLate()
    {
        if (_isLedByHand) FollowHand();
        else _zoomPosition = Approach(_zoomPosition, _zoomTarget, _way);
        _openContainerWeight = Approach(_openContainerWeight, _openContainerTargetWeight, _wayToContainer);
        Place();
    }

    void FollowHand()
    {
        _way.Rest();
        _zoomPosition = float.Lerp(_zoomPosition, _zoomTarget, Math.Clamp(Clock.Delta * ZoomEasing, 0, 1));
    }

    static float Approach(float value, float target, CameraGlide way)
    {
        if (MathF.Abs(target - value) > Arrived) return way.Next(value, target);
        way.Rest();
        return target;
    }

    void Place()
    {
        var onLine = Vector3.Lerp(ZoomCenter.Position, ZoomedOutTransform.Position, _zoomPosition);
        Camera.Transform.Position = Vector3.Lerp(onLine, OpenContainerCameraTransform.Position, _openContainerWeight);
        Camera.Transform.Rotation =
            Quaternion.Lerp(ZoomedOutTransform.Rotation, OpenContainerCameraTransform.Rotation, _openContainerWeight);
    }
}
