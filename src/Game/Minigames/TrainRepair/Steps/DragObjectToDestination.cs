using CameraControl;

namespace Utils;

/// <summary>Lets the player drag an object along a spline to its end. Only the pointer's movement to the right or left counts.</summary>
public sealed class DragObjectToDestination : Behaviour
{
    [Wire] PanGestureBehaviour _panGesture = null!;
    [Wire] Transform _gameObjectToDrag = null!;

    /// <summary>On its way, the object turns from the rotation of the first to that of the second.</summary>
    [Wire] Transform _pointA = null!, _pointB = null!;
    [Wire] Spline _splineContainer = null!;

    /// <summary>How far a swipe across the whole window moves the object, and from where on it has arrived, in metres.</summary>
    [Wire] float _dragSpeed = 1, _destinationTolerance = 0.2f;

    bool _isDragging;

    public Signal OnCompletedEvent { get; } = new();

    /// <summary>The length of the way, in metres.</summary>
    public float Length => _splineContainer.Length;

    /// <summary>The share of the way that the object has covered.</summary>
    public float CurrentPosition { get; private set; }

    public void MoveTo(float position) => Place(_gameObjectToDrag, CurrentPosition = position);

    public void ForceComplete()
    {
        _isDragging = false;
        MoveTo(1);
        OnCompletedEvent.Raise();
    }

    /// <summary>Puts something else on the way, such as a ghost that shows it.</summary>
    public void Place(Transform thing, float position)
    {
        thing.Position = _splineContainer.At(position);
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

    void OnGestureBegan() => _isDragging = !Manager.InputManager.IsPointerOverUi();
    void OnGestureEnd() => _isDragging = false;

    void OnGestureUpdate()
    {
        if (!_isDragging) return;
        MoveTo(Math.Clamp(CurrentPosition + _panGesture.DragDelta.X / Device.Size.X * _dragSpeed / Length, 0, 1));
        if ((1 - CurrentPosition) * Length <= _destinationTolerance) ForceComplete();
    }
}
