using System.Numerics;

namespace Corvane.InputGestures;

/// <summary>One finger that moves over the screen.</summary>
public sealed class PanGesture(InputEnabledCheck? inputEnabledCheck = null) : ContinuousGesture(inputEnabledCheck)
{
    const float MinPanDistancePixels = 10;

    float _minPanDistancePixels = MinPanDistancePixels;
    int _trackedId = InvalidFingerId;

    public float MinPanDistance { set => _minPanDistancePixels = ScreenPercentsToPixels(value); }

    public Vector2 DragStartPositionPixels { get; private set; }
    public Vector2 DragPreviousPositionPixels { get; private set; }
    public Vector2 DragCurrentPositionPixels { get; private set; }
    public Vector2 DragStartPosition => PixelsToScreenPercents(DragStartPositionPixels);
    public Vector2 DragPreviousPosition => PixelsToScreenPercents(DragPreviousPositionPixels);
    public Vector2 DragCurrentPosition => PixelsToScreenPercents(DragCurrentPositionPixels);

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
        _trackedId = touches[0].Finger;
        DragStartPositionPixels = DragPreviousPositionPixels = touches[0].Position;
    }

    void Follow(IReadOnlyList<Touch> touches, Touch finger)
    {
        if (finger.Finger == InvalidFingerId || touches.Count != 1 || !IsInputEnabled)
        {
            if (IsRecognizedAndRecognizing) Complete();
            else Stage = State.Failed;
        }
        else if (IsRecognizedAndRecognizing)
        {
            (DragPreviousPositionPixels, DragCurrentPositionPixels) = (DragCurrentPositionPixels, finger.Position);
            Drag();
        }
        else if (Vector2.Distance(DragStartPositionPixels, finger.Position) > _minPanDistancePixels)
        {
            DragCurrentPositionPixels = finger.Position;
            Recognize();
        }
    }
}
