using System.Numerics;

namespace Corvane.InputGestures;

/// <summary>One finger that moves fast in a given direction.</summary>
public sealed class SwipeGesture(InputEnabledCheck? inputEnabledCheck = null) : ContinuousGesture(inputEnabledCheck)
{
    const float MinSwipeDistancePixels = 10, MinSwipeSpeedPixelsPerSecond = 10, MinSwipeAngleCos = 0.8f;

    public enum Direction { FromLeftToRight, FromRightToLeft, FromUpToDown, FromDownToUp }

    float _minSwipeDistancePixels = MinSwipeDistancePixels, _minSwipeSpeedPixelsPerSecond = MinSwipeSpeedPixelsPerSecond;
    Vector2 _beginPosition, _currentPosition;
    double _beginTime;
    int _trackedId = InvalidFingerId;

    public Direction SwipeDirection { get; set; }
    public float MinSwipeDistance { set => _minSwipeDistancePixels = ScreenPercentsToPixels(value); }
    public float MinSwipeSpeed { set => _minSwipeSpeedPixelsPerSecond = ScreenPercentsToPixels(value); }

    public Vector2 DragStartPosition => PixelsToScreenPercents(_beginPosition);
    public Vector2 DragCurrentPosition => PixelsToScreenPercents(_currentPosition);
    public Vector2 DragDelta => DragCurrentPosition - DragStartPosition;

    public override void ProcessTouches(IReadOnlyList<Touch> touches)
    {
        if (Stage == State.Ready) Begin(touches);
        else if (Stage is State.Recognizing or State.RecognizedAndRecognizing) Follow(touches, FindTouchById(touches, _trackedId));
        base.ProcessTouches(touches);
    }

    void Begin(IReadOnlyList<Touch> touches)
    {
        if (touches.Count != 1) return;
        Stage = IsInputEnabled ? State.Recognizing : State.Failed;
        (_trackedId, _beginPosition, _beginTime) = (touches[0].Finger, touches[0].Position, Clock.Now);
    }

    void Follow(IReadOnlyList<Touch> touches, Touch finger)
    {
        if (finger.Finger == InvalidFingerId || touches.Count != 1)
        {
            if (IsRecognizedAndRecognizing) Complete();
            else Stage = State.Failed;
            return;
        }
        if (IsRecognizedAndRecognizing)
        {
            _currentPosition = finger.Position;
            Drag();
            return;
        }
        var way = finger.Position - _beginPosition;
        float distance = way.Length();
        if (distance <= _minSwipeDistancePixels) return;
        if (Vector2.Dot(way / distance, Wanted) < MinSwipeAngleCos) Stage = State.Failed;
        else if (distance >= _minSwipeSpeedPixelsPerSecond * (Clock.Now - _beginTime))
        {
            _currentPosition = finger.Position;
            Recognize();
        }
    }

    Vector2 Wanted => SwipeDirection switch
    {
        Direction.FromLeftToRight => new(1, 0),
        Direction.FromRightToLeft => new(-1, 0),
        Direction.FromUpToDown => new(0, -1),
        _ => new(0, 1),
    };
}
