namespace Corvane.InputGestures;

/// <summary>Two fingers that spread or close.</summary>
public sealed class ZoomGesture(InputEnabledCheck? inputEnabledCheck = null) : TwoFingerGesture(inputEnabledCheck)
{
    const float MinDistanceChangePixels = 10, Nothing = 0.001f, Even = 0.02f;

    float _minDistanceChangePixels = MinDistanceChangePixels;

    public float MinDistanceChange { set => _minDistanceChangePixels = ScreenPercentsToPixels(value); }

    public Vector2 ZoomCenterPositionPixels => Center;
    public Vector2 ZoomCenterPosition => PixelsToScreenPercents(Center);

    /// <summary>Above 1 when the fingers spread: since the beginning, and since the last frame.</summary>
    public float ZoomFactor => Now.Distance / AtBegin.Distance;
    public float ZoomDeltaFactor => MathF.Max(Now.Distance, 1) / MathF.Max(Before.Distance, 1);

    protected override bool AsksAgain => false;

    protected override bool IsRecognizable(Pair now) => MathF.Abs(now.Distance - AtBegin.Distance) > _minDistanceChangePixels;

    /// <summary>
    /// Returns the point between the fingers that their movement leaves in its place. If they spread evenly, as those of the wheel do, that
    /// is their middle: calculated, it would shift by rounding errors when they are far apart.
    /// </summary>
    protected override Vector2? FindCenter()
    {
        float span = Now.Distance;
        if (span < Nothing) return Now.First;
        var along = Now.Span / span;
        float stretch = span - Vector2.Dot(along, Before.Span), drift = Vector2.Dot(along, Now.Middle - Before.Middle);
        if (MathF.Abs(stretch) < Nothing) return null;
        return MathF.Abs(drift) < Even ? Now.Middle : Now.Middle - along * (span * drift / stretch);
    }
}
