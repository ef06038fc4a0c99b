namespace Corvane.InputGestures;

/// <summary>One finger that moves fast in a given direction.</summary>
public sealed class SwipeGesture(InputEnabledCheck? inputEnabledCheck = null) : OneFingerGesture(inputEnabledCheck)
{
    const float MinSwipeDistancePixels = 10, MinSwipeSpeedPixelsPerSecond = 10, MinSwipeAngleCos = 0.8f;

    public enum Direction { FromLeftToRight, FromRightToLeft, FromUpToDown, FromDownToUp }

    float _minSwipeDistancePixels = MinSwipeDistancePixels, _minSwipeSpeedPixelsPerSecond = MinSwipeSpeedPixelsPerSecond;
    Vector2 _beginPosition, _currentPosition;
    double _beginTime;

    public Direction SwipeDirection { get; set; }
    public float MinSwipeDistance { set => _minSwipeDistancePixels = ScreenPercentsToPixels(value); }
    public float MinSwipeSpeed { set => _minSwipeSpeedPixelsPerSecond = ScreenPercentsToPixels(value); }

    public Vector2 DragStartPosition => PixelsToScreenPercents(_beginPosition);
    public Vector2 DragCurrentPosition => PixelsToScreenPercents(_currentPosition);
    public Vector2 DragDelta => DragCurrentPosition - DragStartPosition;

    protected override bool AsksAgain => false;

    protected override void Begin(Vector2 position) => (_beginPosition, _beginTime) = (position, Clock.Now);

    protected override void TryRecognize(Vector2 position)
    {
        var way = position - _beginPosition;
        float distance = way.Length();
        if (distance <= _minSwipeDistancePixels) return;
        if (Vector2.Dot(way / distance, Wanted) < MinSwipeAngleCos) Stage = State.Failed;
        else if (distance >= _minSwipeSpeedPixelsPerSecond * (Clock.Now - _beginTime))
        {
            _currentPosition = position;
            Recognize();
        }
    }

    protected override void Move(Vector2 position)
    {
        _currentPosition = position;
        Drag();
    }

    Vector2 Wanted => SwipeDirection switch
    {
        Direction.FromLeftToRight => new(1, 0),
        Direction.FromRightToLeft => new(-1, 0),
        Direction.FromUpToDown => new(0, -1),
        _ => new(0, 1),
    };
}
