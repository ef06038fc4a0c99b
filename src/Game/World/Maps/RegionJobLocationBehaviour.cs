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
        bool available = job?.IsLocked(Context.ServerTime) == false
            && Context.GetModel<IPlayerModel>().Level >= job.JobLocation.LevelFrom && job.IsVisible(Context.GameModel);
        Show(_showWithJob, available);
        Show(_showWithoutJob, !available);
        if (job?.IsLocked(Context.ServerTime) == true) ScheduleOnce(Refresh, (job.UnlocksAt - Context.ServerTime).TotalSeconds);
    }

    static void Show(SceneObject? thing, bool value)
    {
        if (thing?.Get<Growing>() is { } growing) growing.Show(value);
        else thing?.Active = value;
    }
}
