namespace Hollowmere.Models;

/// <summary>
/// The five times that divide a scheduled activity into phases. There is no timer: each method compares them with the time that it is
/// given, so a phase begins exactly on time.
/// </summary>
/// <param name="PreactivatesAt">From then on, the activity is visible.</param>
/// <param name="ActivatesAt">From then on, it is valid, and in activation until it starts.</param>
/// <param name="StartsAt">From then on, it can be played.</param>
/// <param name="EndsAt">From then on, it can't be played any more, and is expiring.</param>
/// <param name="ExpiresAt">From then on, it is neither visible nor valid.</param>
public readonly record struct TimedActivity(
    DateTime PreactivatesAt, DateTime ActivatesAt, DateTime StartsAt, DateTime EndsAt, DateTime ExpiresAt)
{
    public bool HasPreactivated(DateTime time) => time >= PreactivatesAt;
    public bool HasActivated(DateTime time) => time >= ActivatesAt;
    public bool HasStarted(DateTime time) => time >= StartsAt;
    public bool HasEnded(DateTime time) => time >= EndsAt;
    public bool HasExpired(DateTime time) => time >= ExpiresAt;

    public bool IsVisible(DateTime time) => HasPreactivated(time) && !HasExpired(time);
    public bool IsValid(DateTime time) => HasActivated(time) && !HasExpired(time);
    public bool IsInActivation(DateTime time) => HasActivated(time) && !HasStarted(time);
    public bool IsPlayable(DateTime time) => HasStarted(time) && !HasEnded(time);
    public bool IsRunning(DateTime time) => HasStarted(time) && !HasExpired(time);
    public bool IsExpiring(DateTime time) => HasEnded(time) && !HasExpired(time);

    // Negative once the moment has passed.
    public TimeSpan GetTimeUntilStarts(DateTime time) => StartsAt - time;
    public TimeSpan GetTimeUntilEnds(DateTime time) => EndsAt - time;
    public TimeSpan GetTimeUntilExpires(DateTime time) => ExpiresAt - time;

    public TimeSpan GetTimeUntilNextPhase(DateTime time)
    {
        if (!HasStarted(time)) return GetTimeUntilStarts(time);
        return HasEnded(time) ? GetTimeUntilExpires(time) : GetTimeUntilEnds(time);
    }
}

public interface ITimedActivity
{
    TimedActivity Activity { get; }
}

/// <summary>Wraps an activity that is not part of another record.</summary>
public sealed class TimedActivityData(TimedActivity activity) : ITimedActivity
{
    public TimedActivity Activity { get; } = activity;
}
