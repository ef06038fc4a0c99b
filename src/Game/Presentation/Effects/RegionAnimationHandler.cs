namespace Hollowmere.Presentation;

/// <summary>
/// Plays a clip some time after the object is shown, once or repeatedly. Hiding the object resets it to the clip's beginning.
/// </summary>
public sealed class RegionAnimationHandler : ClipPlayer
{
    Routine? _play;

    [Wire]
    public float AnimationSpeed { get; set; } = 1;

    [Wire]
    public float StartDelayTime { get; set; } = 1;

    /// <summary>Where in the clip the first cycle begins.</summary>
    [Wire]
    public float FirstStartTime { get; set; }

    [Wire]
    public bool Loop { get; set; }

    /// <summary>The time between two starts of the clip in seconds, whatever its length.</summary>
    [Wire]
    public float LoopAfterTime { get; set; } = 5;

    protected override void WhenEnabled() => StartAnimation();
    protected override void WhenDisabled() => StopAnimation();

    public void StartAnimation()
    {
        InitAnimation();
        _play?.Stop();
        _play = Run(PlayRepeatedly());
    }

    public void StopAnimation()
    {
        _play?.Stop();
        Stop();
        ResetAnimation();
    }

    void InitAnimation()
    {
        Stop();
        if (Clip is not { } clip || this[clip.Name] is not { } state) return;
        (state.Speed, state.Time) = (AnimationSpeed, FirstStartTime);
    }

    void ResetAnimation()
    {
        if (Clip is { } clip) Sample(clip);
        else Log.Error($"Animation clip on {Object.Name} is null!", nameof(RegionAnimationHandler));
    }

    IEnumerator<Wait> PlayRepeatedly()
    {
        yield return Wait.Seconds(StartDelayTime);
        Play();
        while (Loop)
        {
            yield return Wait.Seconds(LoopAfterTime);
            Stop();
            ResetAnimation();
            yield return Wait.Frame;
            if (Loop) Play();
        }
    }
}
