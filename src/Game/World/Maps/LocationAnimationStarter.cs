namespace Hollowmere.World;

/// <summary>Plays a celebration at a place when everything that its job needed has arrived, as soon as no popup covers it.</summary>
public sealed class LocationAnimationStarter : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ParticlePlayerBehaviour _feast = null!;

    int _locationId;

    /// <summary>A finished job whose last train is still on its way; null if there is none.</summary>
    JobData? _awaited;

    protected override void WhenCreated() => _locationId = GetInParents<LocalMapLocationBehaviour>()!.LocationId;

    protected override void WhenEnabled()
    {
        RegisterEvent<JobEvents.OnJobCollectionTimeChanged>(e => Await(e.Job));
        foreach (var job in Context.GetModel<IJobModel>().GetActiveJobs())
            if (job.IsFinished() && !job.IsCollectable(Context.ServerTime)) Await(job);
    }

    /// <summary>Celebrates when the last train has arrived, unless the player has already collected the reward from elsewhere.</summary>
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
