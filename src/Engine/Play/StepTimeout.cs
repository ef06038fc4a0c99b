using System.Diagnostics;

namespace Engine;

/// <summary>
/// How long a step may wait. A slow frame counts no more than a quick one, so that a slow or busy machine gets more time. Without a window,
/// frames take almost no time, so the timeout also lasts for a minimum of real time, which other threads may need.
/// </summary>
struct StepTimeout(float seconds)
{
    public const float Short = 10, Long = 30;
    const float QuickFrame = 1 / 30f, RealSeconds = 3;

    readonly long _notBefore = Stopwatch.GetTimestamp() + (long)(Math.Min(seconds, RealSeconds) * Stopwatch.Frequency);
    float _left = seconds;

    /// <summary>Whether the time is over. To be called once a frame.</summary>
    public bool HasElapsed() => (_left -= Clock.Delta is > 0 and < QuickFrame ? Clock.Delta : QuickFrame) < 0
        && Stopwatch.GetTimestamp() >= _notBefore;
}
