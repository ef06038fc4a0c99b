namespace Hollowmere.World;

/// <summary>Shows at a place whether there is a job.</summary>
public sealed class RegionJobLocationBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The id of the job's place; by default, that of the place to which the object belongs.</summary>
    [Wire] int _jobLocationId;

    [Wire] SceneObject? _showWithJob, _showWithoutJob;

    protected override void WhenCreated()
    {
        if (_jobLocationId == 0) _jobLocationId = GetInParents<LocalMapLocationBehaviour>()?.LocationId ?? 0;
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<JobEvents.OnJobAdded>(_ => Refresh());
        RegisterEvent<JobEvents.OnJobRemoved>(_ => Refresh());
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => Refresh());
        Refresh();
    }

    void Refresh()
    {
        var job = Context.GetModel<IJobModel>().GetJobByJobLocationId(_jobLocationId);
        bool isOpen = job?.IsLocked(Context.ServerTime) == false;
        Show(_showWithJob, isOpen);
        Show(_showWithoutJob, !isOpen);
        if (job != null && !isOpen) ScheduleOnce(Refresh, job.UnlocksAt - Context.ServerTime);
    }

    static void Show(SceneObject? thing, bool value)
    {
        if (thing?.Get<Growing>() is { } growing) growing.Show(value);
        else thing?.Active = value;
    }
}
