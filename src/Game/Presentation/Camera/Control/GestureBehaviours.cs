using Corvane.InputGestures;

namespace CameraControl;

/// <summary>A gesture as a component of a scene, for views without a camera rig.</summary>
public abstract class AbstractGesture : Behaviour
{
    public event Action? GestureBegan, GestureUpdate, GestureEnd;

    protected void Watch(ContinuousGesture gesture)
    {
        gesture.GestureRecognizedEvent += () => GestureBegan?.Invoke();
        gesture.GestureDraggingEvent += () => GestureUpdate?.Invoke();
        gesture.GestureCompleteEvent += () => GestureEnd?.Invoke();
        Object.GetOrAddComponent<InputGestures>().AddGesture(gesture);
    }
}

/// <summary>One finger that drags.</summary>
public sealed class PanGestureBehaviour : AbstractGesture
{
    readonly PanGesture _gesture = new();

    public Vector2 DragStartPositionPixels => _gesture.DragStartPositionPixels;
    public Vector2 DragPreviousPositionPixels => _gesture.DragPreviousPositionPixels;
    public Vector2 DragCurrentPositionPixels => _gesture.DragCurrentPositionPixels;
    public Vector2 DragDelta => DragCurrentPositionPixels - DragPreviousPositionPixels;

    protected override void WhenCreated() => Watch(_gesture);
}

/// <summary>Two fingers that spread or close, or the wheel.</summary>
public sealed class ZoomGestureBehaviour : AbstractGesture
{
    readonly ZoomGesture _gesture = new();

    /// <summary>Above 1 when the fingers have spread since the last frame.</summary>
    public float ZoomDeltaFactor => _gesture.ZoomDeltaFactor;

    protected override void WhenCreated() => Watch(_gesture);
}
