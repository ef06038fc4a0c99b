namespace Hollowmere.Presentation;

/// <summary>Raises an event when the player can no longer see a job, and congratulates them when a new round of jobs begins.</summary>
public sealed class ActiveJobBehaviour : ManagerBehaviourBase<ActiveJobManager>
{
    const int BeforeOthers = -1;

    readonly List<IJob> _expired = [];

    /// <summary>The jobs that the player can see.</summary>
    public HashSet<IJob> ActiveJobs { get; } = [];

    public void Add(IJob job)
    {
        if (!IsJobExpired(job)) ActiveJobs.Add(job);
    }

    /// <summary>Removes the jobs that the player can no longer see, and reports each.</summary>
    public void Purge()
    {
        foreach (var job in ActiveJobs)
            if (IsJobExpired(job)) _expired.Add(job);
        if (_expired.Count == 0) return;
        ActiveJobs.ExceptWith(_expired);
        _expired.ForEach(DispatchJobExpiredEvent);
        _expired.Clear();
    }

    public bool IsJobExpired(IJob job) => !job.IsVisible(Context.GameModel);
    public void DispatchJobExpiredEvent(IJob job) => TriggerEvent(new ActiveJobManager.OnJobExpiredEvent(job));
    public void ShowCelebrationPopup(JobData job) => Context.Popups.Open(new CelebrationParameters(job, Context));

    protected override void WhenCreated()
    {
        base.WhenCreated();
        ActiveJobs.UnionWith(Context.GetModel<IJobModel>().GetActiveJobs());
        RegisterEvent<JobEvents.OnJobAdded>(OnJobAdded, BeforeOthers);
        RegisterEvent<JobContractEvents.OnJobContractAdded>(OnJobContractAdded, BeforeOthers);
        RegisterEvent<JobEvents.OnJobReceived>(OnJobReceived, BeforeOthers);
    }

    protected override void EveryFrame()
    {
        if (UpdateState.HighPriorityPrimeUpdate) Purge();
    }

    void OnJobAdded(JobEvents.OnJobAdded e) => Add(e.Job);

    void OnJobContractAdded(JobContractEvents.OnJobContractAdded e)
    {
        if (Context.GetModel<IContractModel>().TryGetJob(e.ContractId, out var job)) Add(job);
    }

    void OnJobReceived(JobEvents.OnJobReceived e)
    {
        if (e.Job is not { JobType: { Repeatable: true, HasLine: true } } job
            || job.GetLine(Context.GameModel) is not { Sequence: > 0, Level: 1 })
            return;
        if (Context.Popups.Has(PopupIds.Celebration))
            Context.EnqueueAction(() => ShowCelebrationPopup(job));
    }
}
