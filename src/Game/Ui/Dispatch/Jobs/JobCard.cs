namespace Hollowmere.Ui;

/// <summary>Shows one job. The template decides what is shown: each module handles one area.</summary>
public sealed class JobCard : JobListEntry, IPoolable, ILayoutElementInitiator<JobData>
{
    readonly List<JobCardModule> _modules = [];

    [Wire] Button? _backgroundButton;

    /// <summary>In the job list: whether this is the card for jobs that can be collected, or the one for all others.</summary>
    [Wire] bool _isReadyCard;

    /// <summary>
    /// In the job list: the size for which the card is made. If there are only few jobs, the same card is used for all, also for those that
    /// can be collected.
    /// </summary>
    [Wire] JobCardSize _cardSize;

    /// <summary>Whether the card is part of a popup that refreshes it together with the rest.</summary>
    [Wire] bool _isPart;

    public JobData? Job { get; private set; }

    public override bool IsHandled(JobListEntryData data) => data.Job is JobData && data.Size == _cardSize
        && (_cardSize > JobCardSize.AloneInBand || data.IsReady == _isReadyCard);
    protected override void Show(JobListEntryData data) => Init((JobData)data.Job!);

    public void Init(JobData job)
    {
        Job = job;
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(job);
        if (_isPart) return;
        _backgroundButton?.SetOnClickListener(OnClick);
        RegisterEvent<JobEvents.OnJobActivated>(OnJobActivated);
        RegisterEvent<JobEvents.OnJobUpdated>(OnJobUpdated);
        if (NextChange(job, Context.ServerTime) is { } next) ScheduleOnce(Refresh, next - Context.ServerTime);
    }

    public void Refresh()
    {
        if (Job != null) Init(Job);
    }

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool()
    {
        foreach (var module in _modules) module.OnReturnToPool();
    }

    protected override void WhenDestroyed() => OnReturnToPool();

    /// <summary>
    /// Returns when the job can be collected or, as long as goods are missing, when its bonus is lost; null if neither is still to come.
    /// </summary>
    internal static DateTime? NextChange(JobData job, DateTime now)
    {
        var missedAt = job.HasBonus() ? job.Bonus!.ExpiresAt + TimeSpan.FromSeconds(1) : default;
        return job.CollectableFrom > now ? job.CollectableFrom : missedAt > now && !job.IsFinished() ? missedAt : null;
    }

    void OnJobActivated(JobEvents.OnJobActivated e)
    {
        if (e.Job == Job) Refresh();
    }

    /// <summary>
    /// Compares the ids of the jobs, since for a guild's job, the card has the guild's copy, but the event has the player's copy.
    /// </summary>
    void OnJobUpdated(JobEvents.OnJobUpdated e)
    {
        if (e.Job.UniqueId == Job?.UniqueId) Refresh();
    }

    void OnClick() => Context.ScreenNavigator.ToLocation(
        Job!, LocationParameters.OpenAndZoomIn, InterstitialPlacement.JobToRegion,
        createReturnHandler: Context.Popups.Get(PopupIds.JobList, 0) == null);
}
