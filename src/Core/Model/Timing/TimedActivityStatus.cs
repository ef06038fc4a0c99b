namespace Hollowmere.Models;

public enum TimedActivityStatus
{
    Invalid = 0,
    WaitingForActivation = 1,
    Activating = 2,
    Running = 3,
    Expiring = 4,
    Expired = 5,
}

public static class TimedActivityExtensions
{
    public static TimedActivityStatus GetStatus(this ITimedActivity? activity, DateTime time) => GetStatus(activity?.Activity, time);

    public static TimedActivityStatus GetStatus(this TimedActivity? activity, DateTime time)
    {
        if (activity is not { } times) return TimedActivityStatus.Invalid;
        if (!times.HasActivated(time)) return TimedActivityStatus.WaitingForActivation;
        if (!times.HasStarted(time)) return TimedActivityStatus.Activating;
        if (!times.HasEnded(time)) return TimedActivityStatus.Running;
        return times.HasExpired(time) ? TimedActivityStatus.Expired : TimedActivityStatus.Expiring;
    }

    public static bool HasEnded(this TimedActivityStatus status) =>
        status is TimedActivityStatus.Invalid or TimedActivityStatus.Expiring or TimedActivityStatus.Expired;
}
