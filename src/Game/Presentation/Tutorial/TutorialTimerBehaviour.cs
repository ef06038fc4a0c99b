namespace Hollowmere.Presentation;

/// <summary>A ring that empties while a step of the tutorial waits for time to pass.</summary>
public sealed class TutorialTimerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const float Shortest = 0.1f;

    [Wire] Image _radialLoadingImage = null!;

    DateTime _startTime;
    float _duration;

    public void StartTimer(float seconds)
    {
        (_startTime, _duration) = (Context.ServerTime, seconds);
        Object.Active = true;
    }

    public void StopTimer()
    {
        _duration = 0;
        Object.Active = false;
    }

    protected override void EveryFrame()
    {
        float progress = _duration < Shortest ? 1 : (float)(Context.ServerTime - _startTime).TotalSeconds / _duration;
        _radialLoadingImage.Fill = 1 - progress;
        if (progress >= 1) StopTimer();
    }
}
