/*
 * StartTimer stores the server time and the duration, and EveryFrame derives the ring's fill from
 * them until the time is up and the object fades out.
 */
namespace Hollowmere.Presentation;

/// <summary>A ring that empties while a step of the tutorial waits for time to pass.</summary>
public sealed class TutorialTimerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>
    /// Shorter waits are raised to this, so GetCurrentProgress never divides by zero.
    /// </summary>
    const float Shortest = 0.1f;

    [Wire] public Image RadialLoadingImage { get; set; } = null!;

    DateTime _startTime;
    float _duration = Shortest;

    public void StartTimer(float seconds)
    {
        (_startTime, _duration) = (Context.ServerTime, Math.Max(seconds, Shortest));
        ScreenPartFader.Show(Object, true);
    }

    public void StopTimer() => ScreenPartFader.Show(Object, false);

    public float GetCurrentProgress(DateTime time) => (float)(time - _startTime).TotalSeconds / _duration;

    protected override void EveryFrame()
    {
        float progress = GetCurrentProgress(Context.ServerTime);
        // After 3 of 4 seconds, progress is 0.75 and the fill 0.25.
        RadialLoadingImage.Fill = Math.Clamp(1 - progress, 0, 1);
        if (progress >= 1) StopTimer();
    }
}
