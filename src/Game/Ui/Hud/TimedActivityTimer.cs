namespace Hollowmere.Ui;

/// <summary>Shows when a timed activity starts, when it ends, or how long its results stay.</summary>
public sealed class TimedActivityTimer : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _phaseText = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] string _startsInLocaKey = "GUI439", _endsInLocaKey = "GUI943", _finishedLocaKey = "GUI022";

    /// <summary>Shows the current phase. The owner calls this again when the phase changes.</summary>
    public void Init(ITimedActivity followed)
    {
        var (activity, now) = (followed.Activity, Context.ServerTime);
        var (phase, end) = activity.HasEnded(now) ? (_finishedLocaKey, activity.ExpiresAt)
            : activity.HasStarted(now) ? (_endsInLocaKey, activity.EndsAt)
            : (_startsInLocaKey, activity.StartsAt);
        _phaseText.Value = phase.Translate();
        _countdown.Init(end, "");
    }
}
