namespace Hollowmere.World;

/// <summary>Something that the player can launch when all jobs of a place are done, such as a rocket.</summary>
public sealed class RegionQuestButtonBehaviour : EventBuildingCustomAnimationBehaviour
{
    [Wire]
    public int JobLocationId { get; private set; }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (Context.GetModel<IRegionModel>().GetQuest(JobLocationId)?.IsClaimed == true) PrepareAnimation();
    }
}

/// <summary>Lets the player start the animation of its object when the quest of a place has reached a milestone.</summary>
public sealed class RegionQuestAnimationBehaviour : RefreshingView
{
    [Wire] int _jobLocationId;

    /// <summary>How many jobs of the quest have to be done.</summary>
    [Wire] int _milestone;

    protected override void WhenCreated() => RefreshOn<RegionEvents.IRegionQuestEvent>(e => e.QuestId == _jobLocationId);

    protected override void Refresh()
    {
        if (Context.GetModel<IRegionModel>().GetQuest(_jobLocationId)?.Milestone >= _milestone)
            Get<EventBuildingCustomAnimationBehaviour>()!.PrepareAnimation();
    }
}

/// <summary>Lets the player start the animation of its object when a region has reached a certain progress.</summary>
public sealed class RegionProgressionAnimationBehaviour : RefreshingView
{
    [Wire] int _regionId;

    /// <summary>The progress that the region needs, in percent.</summary>
    [Wire] int _progress = 100;

    protected override void WhenCreated() => RefreshOn<RegionEvents.OnRegionProgressionUpdated>(e => e.RegionId == _regionId);

    protected override void Refresh()
    {
        if (MathF.Ceiling(100 * Context.GetModel<IRegionModel>().GetProgress(_regionId) ?? 0) >= _progress)
            Get<EventBuildingCustomAnimationBehaviour>()!.PrepareAnimation();
    }
}
