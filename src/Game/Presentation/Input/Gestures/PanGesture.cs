namespace Corvane.InputGestures;

/// <summary>One finger that moves over the screen.</summary>
public sealed class PanGesture(InputEnabledCheck? inputEnabledCheck = null) : OneFingerGesture(inputEnabledCheck)
{
    const float MinPanDistancePixels = 10;

    float _minPanDistancePixels = MinPanDistancePixels;

    public float MinPanDistance { set => _minPanDistancePixels = ScreenPercentsToPixels(value); }

    public Vector2 DragStartPositionPixels { get; private set; }
    public Vector2 DragPreviousPositionPixels { get; private set; }
    public Vector2 DragCurrentPositionPixels { get; private set; }
    public Vector2 DragStartPosition => PixelsToScreenPercents(DragStartPositionPixels);
    public Vector2 DragPreviousPosition => PixelsToScreenPercents(DragPreviousPositionPixels);
    public Vector2 DragCurrentPosition => PixelsToScreenPercents(DragCurrentPositionPixels);

    protected override bool AsksAgain => true;

    protected override void Begin(Vector2 position) => DragStartPositionPixels = DragPreviousPositionPixels = position;

    protected override void TryRecognize(Vector2 position)
    {
        if (Vector2.Distance(DragStartPositionPixels, position) <= _minPanDistancePixels) return;
        DragCurrentPositionPixels = position;
        Recognize();
    }

    protected override void Move(Vector2 position)
    {
        (DragPreviousPositionPixels, DragCurrentPositionPixels) = (DragCurrentPositionPixels, position);
        Drag();
    }
}
