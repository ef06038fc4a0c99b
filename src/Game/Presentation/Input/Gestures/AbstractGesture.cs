namespace Corvane.InputGestures;

/// <summary>Returns whether gestures react to the player's input now.</summary>
public delegate bool InputEnabledCheck();

/// <summary>
/// Recognises one kind of finger movement. Each gesture gets all touches, and is distinguished from the others by their number. Lengths are
/// given as fractions of the larger side of the window.
/// </summary>
public abstract class AbstractGesture(InputEnabledCheck? inputEnabledCheck = null)
{
    protected const int InvalidFingerId = -1;

    protected enum State { Ready, Recognizing, RecognizedAndRecognizing, Recognized, Failed }

    protected State Stage { get; set; }

    protected bool IsInputEnabled => inputEnabledCheck?.Invoke() ?? true;

    public bool IsRecognizedAndRecognizing => Stage == State.RecognizedAndRecognizing;

    /// <summary>Called once per frame while there are touches, and once more when there are none left.</summary>
    public virtual void ProcessTouches(IReadOnlyList<Touch> touches)
    {
        if (touches.Count == 0 && Stage is State.Recognized or State.Failed) Stage = State.Ready;
    }

    public static float PixelsToScreenPercents(float pixels) => pixels / LargerSide;
    public static Vector2 PixelsToScreenPercents(Vector2 pixels) => pixels / LargerSide;
    public static float ScreenPercentsToPixels(float percents) => percents * LargerSide;

    protected static Touch FindTouchById(IReadOnlyList<Touch> touches, int id)
    {
        for (int i = 0; i < touches.Count; i++)
        {
            if (touches[i].Finger == id) return touches[i];
        }
        return new(InvalidFingerId, default, default);
    }

    static float LargerSide => Math.Max(Device.Size.X, Device.Size.Y);
}

/// <summary>A gesture that goes on while the fingers move.</summary>
public abstract class ContinuousGesture(InputEnabledCheck? inputEnabledCheck) : AbstractGesture(inputEnabledCheck)
{
    public event Action? GestureRecognizedEvent, GestureDraggingEvent, GestureCompleteEvent;

    protected void Recognize()
    {
        Stage = State.RecognizedAndRecognizing;
        GestureRecognizedEvent?.Invoke();
    }

    protected void Drag() => GestureDraggingEvent?.Invoke();

    /// <summary>Completes a gesture that was recognised; any other one has failed.</summary>
    protected void End()
    {
        bool completes = IsRecognizedAndRecognizing;
        Stage = completes ? State.Ready : State.Failed;
        if (completes) GestureCompleteEvent?.Invoke();
    }
}
