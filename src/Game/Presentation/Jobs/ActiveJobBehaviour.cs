namespace Hollowmere.Presentation;

/// <summary>Raises an event when the player can no longer see a job, and congratulates them when a new round of jobs begins.</summary>
public sealed class ActiveJobBehaviour : ManagerBehaviourBase<ActiveJobManager>
{
    const int BeforeOthers = -1;

    readonly List<IJob> _activeJobs = [];

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _activeJobs.AddRange(Context.GetModel<IJobModel>().GetActiveJobs());
        RegisterEvent<JobEvents.OnJobAdded>(OnJobAdded, BeforeOthers);
        RegisterEvent<JobContractEvents.OnJobContractAdded>(OnJobContractAdded, BeforeOthers);
        RegisterEvent<JobEvents.OnJobReceived>(OnJobReceived, BeforeOthers);
    }

    protected override void EveryFrame()
    {
        if (!UpdateState.HighPriorityPrimeUpdate) return;
        for (int i = _activeJobs.Count - 1; i >= 0; i--)
        {
            var job = _activeJobs[i];
            if (job.IsVisible(Context.GameModel)) continue;
            _activeJobs.RemoveAt(i);
            TriggerEvent(new ActiveJobManager.OnJobExpiredEvent(job));
        }
    }

    void Add(IJob job)
    {
        if (job.IsVisible(Context.GameModel) && !_activeJobs.Contains(job)) _activeJobs.Add(job);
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
            Context.EnqueueAction(() => Context.Popups.Open(CelebrationParameters.NewRound(job, Context)));
    }
}
