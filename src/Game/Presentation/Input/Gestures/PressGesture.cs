namespace Corvane.InputGestures;

/// <summary>A finger that taps one spot, once or several times.</summary>
public sealed class PressGesture(InputEnabledCheck? inputEnabledCheck = null) : AbstractGesture(inputEnabledCheck)
{
    const float MinPressDistancePixels = 10;

    float _maxPressDistancePixels = MinPressDistancePixels;
    Vector2 _beginPosition;
    double _beginTime;
    int _trackedId = InvalidFingerId, _pressCount;

    public event Action? GestureRecognizedEvent;

    /// <summary>In seconds.</summary>
    public float MinPressTime { get; set; }
    public float MaxPressTime { get; set; } = 0.5f;
    public float MaxPauseTime { get; set; } = 1;
    public int RequiredPressCount { get; set; } = 1;
    public float MaxPressDistance { set => _maxPressDistancePixels = ScreenPercentsToPixels(value); }

    public Vector2 Position => PixelsToScreenPercents(_beginPosition);

    double Passed => Clock.Now - _beginTime;

    public override void ProcessTouches(IReadOnlyList<Touch> touches)
    {
        if (Stage == State.Ready && touches.Count == 1) BeginSequence(touches[0]);
        else if (Stage == State.Recognizing) Follow(touches);
        base.ProcessTouches(touches);
    }

    void BeginSequence(Touch finger)
    {
        Stage = IsInputEnabled ? State.Recognizing : State.Failed;
        (_beginPosition, _pressCount) = (finger.Position, 0);
        BeginPress(finger);
    }

    void BeginPress(Touch finger) => (_trackedId, _beginTime) = (finger.Finger, Clock.Now);

    void Follow(IReadOnlyList<Touch> touches)
    {
        var finger = FindTouchById(touches, _trackedId);
        if (!IsInputEnabled) Stage = State.Failed;
        else if (_trackedId == InvalidFingerId) Pause(touches);
        else if (finger.Finger == InvalidFingerId) EndPress();
        else if (!IsNear(finger)) Stage = State.Failed;
    }

    void EndPress()
    {
        if (Passed < MinPressTime || Passed > MaxPressTime)
        {
            Stage = State.Failed;
            return;
        }
        _pressCount++;
        (_trackedId, _beginTime) = (InvalidFingerId, Clock.Now);
        if (_pressCount < RequiredPressCount) return;
        Stage = State.Recognized;
        GestureRecognizedEvent?.Invoke();
    }

    void Pause(IReadOnlyList<Touch> touches)
    {
        bool tooLong = Passed > MaxPauseTime;
        if (touches is not [var finger]) Stage = tooLong ? State.Failed : State.Recognizing;
        else if (tooLong) BeginSequence(finger);
        else if (IsNear(finger)) BeginPress(finger);
        else Stage = State.Failed;
    }

    bool IsNear(Touch finger) => Vector2.Distance(finger.Position, _beginPosition) <= _maxPressDistancePixels;
}
