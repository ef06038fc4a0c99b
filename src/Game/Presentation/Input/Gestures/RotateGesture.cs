namespace Corvane.InputGestures;

/// <summary>Two fingers that turn about each other. Clockwise is positive.</summary>
public sealed class RotateGesture(InputEnabledCheck? inputEnabledCheck = null) : TwoFingerGesture(inputEnabledCheck)
{
    const float Parallel = 0.0001f;

    public float MinAngleChange { get; set; } = 5;

    public Vector2 RotateCenterPositionPixels => Center;
    public Vector2 RotateCenterPosition => PixelsToScreenPercents(Center);

    /// <summary>In degrees: since the beginning, and since the last frame.</summary>
    public float RotateAngleDegrees => Angle(Now.Span, AtBegin.Span);
    public float RotateDeltaAngleDegrees => Angle(Now.Span, Before.Span);

    protected override bool AsksAgain => true;

    protected override bool IsRecognizable(Pair now) => MathF.Abs(Angle(now.Span, AtBegin.Span)) > MinAngleChange;

    /// <summary>Returns the point where the present line through both fingers crosses the earlier one.</summary>
    protected override Vector2? FindCenter()
    {
        Vector2 before = Direction(Before), now = Direction(Now), apart = Now.First - Before.First;
        float cross = Vector2.Cross(now, before);
        return MathF.Abs(cross) < Parallel ? null : Before.First + before * (Vector2.Cross(now, apart) / cross);
    }

    static Vector2 Direction(Pair pair) => pair.Distance > 1e-5f ? pair.Span / pair.Distance : default;

    static float Angle(Vector2 from, Vector2 to) =>
        float.RadiansToDegrees(MathF.Atan2(Vector2.Cross(from, to), Vector2.Dot(from, to)));
}
