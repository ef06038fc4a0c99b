namespace Hollowmere.Ui;

/// <summary>How long a train is away, or when the last one is back.</summary>
public sealed class JobCardTravelModule : JobCardModule
{
    [Wire] StylizedText _travelTimeText = null!;
    [Wire] CountdownBehaviour _travelCountdown = null!;
    [Wire] UiRect _timeHolder = null!, _countdownHolder = null!;

    public override void Init(JobData job)
    {
        var now = Context.ServerTime;
        bool isHidden = IsProductLocked(job) || job.IsCollectable(now);
        _timeHolder.SetActive(!isHidden && !job.IsFinished() && !job.IsTrainLocked(Context));
        _countdownHolder.SetActive(!isHidden && job.IsFinished());
        if (isHidden) return;
        if (job.IsFinished()) _travelCountdown.Init(job.CollectableFrom, "");
        _travelTimeText.ShowTravelTime(job, Context);
    }
}
