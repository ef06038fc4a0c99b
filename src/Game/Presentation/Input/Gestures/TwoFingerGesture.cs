namespace Corvane.InputGestures;

/// <summary>Two fingers that move against each other.</summary>
public abstract class TwoFingerGesture(InputEnabledCheck? inputEnabledCheck) : ContinuousGesture(inputEnabledCheck)
{
    const float MinDistanceBetweenTouchesPixels = 10;

    readonly int[] _trackedId = [InvalidFingerId, InvalidFingerId];

    protected readonly record struct Pair(Vector2 First, Vector2 Second)
    {
        public Vector2 Span => Second - First;
        public Vector2 Middle => (First + Second) / 2;
        public float Distance => Span.Length();
    }

    protected Pair AtBegin { get; private set; }
    protected Pair Before { get; private set; }
    protected Pair Now { get; private set; }

    /// <summary>The point of the screen that the movement leaves in its place.</summary>
    protected Vector2 Center { get; private set; }

    /// <summary>Whether the fingers have moved far enough for this gesture.</summary>
    protected abstract bool IsRecognizable(Pair now);

    /// <summary>Returns the new <see cref="Center"/>; null if it can't be determined, which keeps the last one.</summary>
    protected abstract Vector2? FindCenter();

    /// <summary>Whether input has to stay enabled until the gesture is recognised, not only when it begins.</summary>
    protected abstract bool AsksAgain { get; }

    public override void ProcessTouches(IReadOnlyList<Touch> touches)
    {
        if (Stage == State.Ready) Begin(touches);
        else if (Stage is State.Recognizing or State.RecognizedAndRecognizing) Follow(touches);
        base.ProcessTouches(touches);
    }

    void Begin(IReadOnlyList<Touch> touches)
    {
        if (touches.Count != 2) return;
        var pair = new Pair(touches[0].Position, touches[1].Position);
        if (pair.Distance < MinDistanceBetweenTouchesPixels) return;
        Stage = IsInputEnabled ? State.Recognizing : State.Failed;
        (_trackedId[0], _trackedId[1]) = (touches[0].Finger, touches[1].Finger);
        AtBegin = Before = Now = pair;
    }

    void Follow(IReadOnlyList<Touch> touches)
    {
        Touch first = FindTouchById(touches, _trackedId[0]), second = FindTouchById(touches, _trackedId[1]);
        bool lost = first.Finger == InvalidFingerId || second.Finger == InvalidFingerId || touches.Count != 2;
        var pair = new Pair(first.Position, second.Position);
        if (lost || (AsksAgain && Stage == State.Recognizing && !IsInputEnabled)) End();
        else if (IsRecognizedAndRecognizing || IsRecognizable(pair)) Move(pair);
    }

    void Move(Pair pair)
    {
        ProcessNewTouchPositions(pair);
        if (!IsRecognizedAndRecognizing) Recognize();
        Drag();
    }

    void ProcessNewTouchPositions(Pair pair)
    {
        (Before, Now) = (Now, pair);
        Center = Vector2.Clamp(FindCenter() ?? Center, default, Device.Size - Vector2.One);
    }
}
