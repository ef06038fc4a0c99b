using CameraControl;

namespace Utils;

/// <summary>Lets the player drag an object to a destination. Only the pointer's movement to the right or left counts.</summary>
public sealed class DragObjectToDestination : Behaviour
{
    [Wire] PanGestureBehaviour _panGesture = null!;
    [Wire] Transform _gameObjectToDrag = null!;

    /// <summary>Start and destination. On its way, the object turns from the rotation of the first to that of the second.</summary>
    [Wire] Transform _pointA = null!, _pointB = null!;

    /// <summary>The way from start to destination. Without it, the object moves in a straight line.</summary>
    [Wire] Spline? _splineContainer;

    /// <summary>
    /// How far a swipe across the whole window moves the object, and how close to the destination the object counts as arrived, in metres.
    /// </summary>
    [Wire] float _dragSpeed = 1, _destinationTolerance = 0.2f;

    /// <summary>Whether an object that has arrived is placed exactly on its destination.</summary>
    [Wire] bool _snapToDestination = true;

    /// <summary>Whether a drag has to begin on the object, which needs a collider for it.</summary>
    [Wire] bool _requireClickToDrag;

    bool _isDragging;

    public Signal OnCompletedEvent { get; } = new();

    /// <summary>The length of the way, in metres.</summary>
    public float Length => _splineContainer?.Length ?? Vector3.Distance(_pointA.Position, _pointB.Position);

    /// <summary>The share of the way that the object has covered.</summary>
    public float CurrentPosition { get; private set; }

    public void MoveTo(float position) => Place(_gameObjectToDrag, CurrentPosition = position);

    public void ForceComplete() => Complete(1);

    /// <summary>
    /// Places an object at a share of the way. It can be another one than the player drags, such as a copy that shows the way.
    /// </summary>
    public void Place(Transform thing, float position)
    {
        thing.Position = _splineContainer?.At(position) ?? Vector3.Lerp(_pointA.Position, _pointB.Position, position);
        thing.Rotation = Quaternion.Slerp(_pointA.Rotation, _pointB.Rotation, position);
    }

    protected override void WhenEnabled()
    {
        _panGesture.GestureBegan += OnGestureBegan;
        _panGesture.GestureUpdate += OnGestureUpdate;
        _panGesture.GestureEnd += OnGestureEnd;
        MoveTo(0);
    }

    protected override void WhenDisabled()
    {
        _panGesture.GestureBegan -= OnGestureBegan;
        _panGesture.GestureUpdate -= OnGestureUpdate;
        _panGesture.GestureEnd -= OnGestureEnd;
        _isDragging = false;
    }

    void OnGestureBegan() => _isDragging = !Manager.InputManager.IsPointerOverUi() && (!_requireClickToDrag || BeganOnObject());

    void OnGestureEnd() => _isDragging = false;

    void OnGestureUpdate()
    {
        if (!_isDragging) return;
        MoveTo(Math.Clamp(CurrentPosition + _panGesture.DragDelta.X / Device.Size.X * _dragSpeed / Length, 0, 1));
        if ((1 - CurrentPosition) * Length <= _destinationTolerance) Complete(_snapToDestination ? 1 : CurrentPosition);
    }

    bool BeganOnObject() => _gameObjectToDrag.GetInChildren<Collider>()!.Cast(
        Camera.Main!.Ray(_panGesture.DragStartPositionPixels), float.MaxValue, out _);

    void Complete(float position)
    {
        _isDragging = false;
        MoveTo(position);
        OnCompletedEvent.Raise();
    }
}
