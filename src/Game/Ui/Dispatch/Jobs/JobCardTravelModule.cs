namespace Hollowmere.Ui;

/// <summary>Shows how long it takes to get the job's goods and to deliver them by train, or when the last train is back.</summary>
public sealed class JobCardTravelModule : JobCardModule
{
    [Wire] StylizedText _travelTimeText = null!;
    [Wire] CountdownBehaviour _travelCountdown = null!;
    [Wire] UiRect _timeHolder = null!, _countdownHolder = null!;

    /// <summary>
    /// The time until the goods are there, only shown while the warehouse lacks some. A small card shows both times as one.
    /// </summary>
    [Wire] UiRect? _supplyHolder;
    [Wire] Text? _supplyTimeText;
    [Wire] Text? _tripText;

    CanvasGroup _group = null!;
    JobData? _job;
    bool _wasFinished;

    protected override void WhenCreated() => _group = Object.Add<CanvasGroup>();

    /// <summary>Updates the times while the card is open, since factories and trains make progress meanwhile.</summary>
    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate && _job is { } job && (_supplyHolder ?? _timeHolder).Object.Active) Init(job);
    }

    public override void Init(JobData job)
    {
        var now = Context.ServerTime;
        bool isHidden = IsProductLocked(job) || job.IsCollectable(now);
        _timeHolder.SetActive(!isHidden && !job.IsFinished() && !job.IsTrainLocked(Context));
        _countdownHolder.SetActive(!isHidden && job.IsFinished());
        if (_job == job && _wasFinished != job.IsFinished()) _group.CrossFade();         // the job's last train has just been sent
        (_job, _wasFinished) = (job, job.IsFinished());
        if (isHidden) return;
        if (job.IsFinished()) _travelCountdown.Init(job.CollectableFrom, "");
        var supply = job.GetSupplyTime(Context);
        _travelTimeText.ShowTravelTime(job, Context, inAll: _supplyTimeText == null ? job.GetTimeToFinish(Context) : null);
        _supplyHolder.SetActiveSafe(supply > TimeSpan.Zero);
        _tripText?.Value = (job.JobType.IsDepletable ? "dispatch.trip" : "dispatch.delivery").Translate();
        _supplyTimeText?.Value = supply.Format(TimeSpanFormat.HighestNonZero);
    }
}
