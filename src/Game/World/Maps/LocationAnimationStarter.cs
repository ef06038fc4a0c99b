namespace Hollowmere.World;

/// <summary>A place celebrates when all that was needed there has come, as soon as no window hides it.</summary>
public sealed class LocationAnimationStarter : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ParticlePlayerBehaviour _feast = null!;

    int _locationId;

    /// <summary>Its last train is on its way.</summary>
    JobData? _awaited;

    protected override void WhenCreated() => _locationId = GetInParents<LocalMapLocationBehaviour>()!.LocationId;

    protected override void WhenEnabled()
    {
        RegisterEvent<JobEvents.OnJobCollectionTimeChanged>(e => Await(e.Job));
        foreach (var job in Context.GetModel<IJobModel>().GetActiveJobs())
            if (job.IsFinished() && !job.IsCollectable(Context.ServerTime)) Await(job);
    }

    /// <summary>The player may have been paid while he was elsewhere.</summary>
    protected override void EveryFrame()
    {
        if (_awaited is not { } job || !job.IsCollectable(Context.ServerTime)) return;
        _awaited = null;
        if (Context.GetModel<IJobModel>().GetJobById(job.UniqueId) != null) Context.EnqueueAction(Celebrate);
    }

    void Await(JobData job)
    {
        if (job.LocationId == _locationId) _awaited = job;
    }

    void Celebrate()
    {
        if (Object.ActiveInTree) _feast.Play();
    }
}
