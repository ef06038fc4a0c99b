namespace Hollowmere.Ui;

/// <summary>Shows the time that is left of an activity, and hides its object before the start and after the end.</summary>
public sealed class TimedActivityPanelBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] CountdownBehaviour _countdown = null!;

    ITimedActivity? _timedActivity;

    /// <param name="timedActivity">The activity; null to hide the object.</param>
    public void Init(ITimedActivity? timedActivity)
    {
        _timedActivity = timedActivity;
        bool isPlayable = timedActivity?.Activity.IsPlayable(Context.ServerTime) == true;
        this.SetActive(isPlayable);
        if (isPlayable) _countdown.Init(timedActivity!.Activity.EndsAt, "");
    }

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate && _timedActivity?.Activity.HasEnded(Context.ServerTime) == true) Init(_timedActivity);
    }
}
