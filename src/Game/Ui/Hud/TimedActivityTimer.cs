namespace Hollowmere.Ui;

/// <summary>Shows when a timed activity starts, when it ends, or how long its results stay.</summary>
public sealed class TimedActivityTimer : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _phaseText = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire, LocaKey] string _startsInLocaKey = "GUI439", _endsInLocaKey = "GUI943", _finishedLocaKey = "GUI022";

    /// <summary>Whether a countdown stands below the heading: before the start, until the end, and while the results stay.</summary>
    [Wire] bool _showStartsInTime = true, _showEndsInTime = true, _showFinishedTime = true;

    ITimedActivity? _activity;
    DateTime _end;

    /// <summary>Shows the current phase, and follows the activity until it expires.</summary>
    public void Init(ITimedActivity followed)
    {
        _activity = followed;
        UpdateText();
    }

    public void Clear()
    {
        _activity = null;
        _phaseText.Value = " ";
        _countdown.Stop();
    }

    protected override void EveryFrame()
    {
        if (_activity != null && Context.ServerTime >= _end) UpdateText();
    }

    void UpdateText()
    {
        var (activity, now) = (_activity!.Activity, Context.ServerTime);
        if (activity.HasExpired(now))
        {
            Clear();
            return;
        }
        var (phase, end, showsTime) = activity.HasEnded(now) ? (_finishedLocaKey, activity.ExpiresAt, _showFinishedTime)
            : activity.HasStarted(now) ? (_endsInLocaKey, activity.EndsAt, _showEndsInTime)
            : (_startsInLocaKey, activity.StartsAt, _showStartsInTime);
        _end = end;
        _phaseText.Value = phase.Translate();
        _countdown.Init(end, "");
        _countdown.SetActive(showsTime);
    }
}
