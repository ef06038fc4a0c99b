namespace Engine;

/// <summary>
/// How long a step waits. A frame uses up no more of it than a quick one would, so a slow or busy machine has as much more
/// time as it needs. Without a window all those frames pass in an instant, so timers on the real clock get some time too.
/// </summary>
struct StepTimeout(float seconds)
{
    public const float Short = 10, Long = 30;
    const float QuickFrame = 1 / 30f, RealSeconds = 3;

    readonly double _notBefore = Clock.Real + Math.Min(seconds, RealSeconds);
    float _left = seconds;

    /// <summary>Whether the time is over. To be called once a frame.</summary>
    public bool HasElapsed() => (_left -= Clock.Delta is > 0 and < QuickFrame ? Clock.Delta : QuickFrame) < 0 && Clock.Real >= _notBefore;
}
