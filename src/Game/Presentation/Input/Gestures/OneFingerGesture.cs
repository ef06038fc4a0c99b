namespace Corvane.InputGestures;

/// <summary>One finger that moves. It ends when that finger is lifted or another one joins it.</summary>
public abstract class OneFingerGesture(InputEnabledCheck? inputEnabledCheck) : ContinuousGesture(inputEnabledCheck)
{
    int _trackedId = InvalidFingerId;

    /// <summary>Whether input has to stay enabled until the end, not only when the finger comes down.</summary>
    protected abstract bool AsksAgain { get; }

    public override void ProcessTouches(IReadOnlyList<Touch> touches)
    {
        if (Stage == State.Ready && touches.Count == 1) Track(touches[0]);
        else if (Stage is State.Recognizing or State.RecognizedAndRecognizing) Follow(touches);
        base.ProcessTouches(touches);
    }

    protected abstract void Begin(Vector2 position);

    /// <summary>Called each frame until the gesture is recognised or has failed.</summary>
    protected abstract void TryRecognize(Vector2 position);

    /// <summary>Called each frame after the gesture was recognised.</summary>
    protected abstract void Move(Vector2 position);

    void Track(Touch finger)
    {
        Stage = IsInputEnabled ? State.Recognizing : State.Failed;
        _trackedId = finger.Finger;
        Begin(finger.Position);
    }

    void Follow(IReadOnlyList<Touch> touches)
    {
        if (touches is not [var finger] || finger.Finger != _trackedId || (AsksAgain && !IsInputEnabled)) End();
        else if (IsRecognizedAndRecognizing) Move(finger.Position);
        else TryRecognize(finger.Position);
    }
}
