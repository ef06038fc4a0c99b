namespace Hollowmere.Ui;

/// <summary>Shows one job. Its template says what of it: each module sees to one area.</summary>
public sealed class JobCard : JobListEntry, IPoolable
{
    readonly List<JobCardModule> _modules = [];

    [Wire] Button? _backgroundButton;

    /// <summary>In the job list: it is the card of jobs that can be collected, not that of the others.</summary>
    [Wire] bool _isReadyCard;

    /// <summary>In the job list: how many jobs it is made for. Where they are few, one card shows all, also those that can be collected.</summary>
    [Wire] JobCardSize _cardSize;

    /// <summary>In the job list: it has room for what a job pays on top when it is done in time.</summary>
    [Wire] bool _showsBonus;

    /// <summary>Its window refreshes it, together with what stands beside it.</summary>
    [Wire] bool _isPart;

    public JobData? Job { get; private set; }

    public override bool IsHandled(JobListEntryData data) => data.Job is JobData job && data.Size == _cardSize
        && (_cardSize > JobCardSize.AloneInBand || data.IsReady == _isReadyCard && (data.IsReady || job.HasBonus() == _showsBonus));
    protected override void Show(JobListEntryData data) => Init((JobData)data.Job!);

    public void Init(JobData job)
    {
        Job = job;
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(job);
        if (_isPart) return;
        _backgroundButton?.SetOnClickListener(Visit);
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

    /// <summary>It can be collected, or its bonus is missed.</summary>
    internal static DateTime? NextChange(JobData job, DateTime now)
    {
        var missedAt = job.HasBonus() ? job.Bonus!.ExpiresAt + TimeSpan.FromSeconds(1) : default;
        return job.CollectableFrom > now ? job.CollectableFrom : missedAt > now && !job.IsFinished() ? missedAt : null;
    }

    void OnJobActivated(JobEvents.OnJobActivated e)
    {
        if (e.Job == Job) Refresh();
    }

    /// <summary>By its id: of a guild's job the card has the guild's copy, the event the player's.</summary>
    void OnJobUpdated(JobEvents.OnJobUpdated e)
    {
        if (e.Job.UniqueId == Job?.UniqueId) Refresh();
    }

    void Visit() => Context.ScreenNavigator.ToLocation(
        Job!, LocationParameters.OpenAndZoomIn, InterstitialPlacement.JobToRegion, createReturnHandler: Context.Popups.Get(PopupIds.JobList, 0) == null);
}
