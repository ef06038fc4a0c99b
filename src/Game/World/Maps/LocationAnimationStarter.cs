namespace Hollowmere.World;

/// <summary>Plays a celebration at a place when everything that its job needed has arrived, as soon as no popup covers it.</summary>
public sealed class LocationAnimationStarter : OrvelKestraBehavior<PresentationContext>
{
    [Wire]
    public SimpleAnimationHandler AnimationHandler { get; private set; } = null!;

    public int LocationId { get; private set; }

    /// <summary>A finished job whose last train is still on its way; null if there is none.</summary>
    JobData? _awaited;

    protected override void WhenCreated() => LocationId = GetInParents<LocalMapLocationBehaviour>()!.LocationId;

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
        if (Context.GetModel<IJobModel>().GetJobById(job.UniqueId) != null) Context.EnqueueAction(PlayAnimation);
    }

    void Await(JobData job)
    {
        if (job.LocationId == LocationId) _awaited = job;
    }

    void PlayAnimation()
    {
        if (Object.ActiveInTree && !AnimationHandler.IsAnimating) AnimationHandler.RestartAnimation();
    }
}
