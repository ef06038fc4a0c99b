using Corvane.Common.Utils;
using Hollowmere.Models.Jobs;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Shows one job. Its template says what of it: each module sees to one area.</summary>
public sealed class JobCard : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    readonly List<JobCardModule> _modules = [];

    [Wire] Button? _backgroundButton;

    public JobData? Job { get; private set; }

    public void Init(JobData job)
    {
        Job = job;
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(job);
        _backgroundButton?.SetOnClickListener(Visit);
        RegisterEvent<JobEvents.OnJobActivated>(OnJobActivated);
        RegisterEvent<JobEvents.OnJobUpdated>(OnJobUpdated);
        if (job.CollectableFrom > Context.ServerTime) ScheduleOnce(Refresh, job.CollectableFrom - Context.ServerTime);
    }

    public void Refresh()
    {
        if (Job != null) Init(Job);
    }

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool()
    {
        Unschedule(Refresh);
        UnregisterEvent<JobEvents.OnJobActivated>(OnJobActivated);
        UnregisterEvent<JobEvents.OnJobUpdated>(OnJobUpdated);
        foreach (var module in _modules) module.OnReturnToPool();
    }

    protected override void WhenDestroyed() => OnReturnToPool();

    void OnJobActivated(JobEvents.OnJobActivated e)
    {
        if (e.Job == Job) Refresh();
    }

    void OnJobUpdated(JobEvents.OnJobUpdated e)
    {
        if (e.Job == Job) Refresh();
    }

    void Visit() => Context.ScreenNavigator.ToLocation(
        Job!, LocationParameters.OpenAndZoomIn, "int_job_to_region", createReturnHandler: Context.Popups.Get(PopupIds.JobList, 0) == null);
}
