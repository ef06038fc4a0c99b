namespace Hollowmere.World;

/// <summary>Leads the camera to a place of the region that has just opened.</summary>
public sealed class LocalMapCinematicBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string Header = "GUI1132";

    /// <summary>
    /// Above a higher marker than this, the camera looks up by a share of the rest: the tour's upper bar would hide the roof.
    /// </summary>
    const float UsualHeight = 16, Rise = 0.4f;

    public LocalMapRegionBehaviour? RegionBehaviour => field ??= Object.GetInParents<LocalMapRegionBehaviour>();

    [Wire]
    public CinematicPoint CinematicPointPrefab { get; private set; } = null!;

    IUnlockedContentModel Unlocks => Context.GetModel<IUnlockedContentModel>();

    protected override void WhenEnabled()
    {
        Context.Pool.ReturnChildren(CinematicPointPrefab, Transform);
        if (RegionBehaviour == null) return;
        RegisterEvent<JobEvents.OnJobRewarded>(OnJobRewarded);
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(OnUnlockClaimed);
    }

    void OnJobRewarded(JobEvents.OnJobRewarded e)
    {
        if (Context.Definitions.Find<JobTypeDefinition>(e.JobType) is not { HasLine: true }) return;
        if (Context.Definitions.Find<JobLocationDefinition>(e.JobLocationId) is { } place && Unlocks.AreClaimed(place.UnlockedBy, out _))
            CreatePointAndPlay(place);
    }

    /// <summary>Shows a place when the last unlock that it needs has been claimed, if there is a job at it.</summary>
    void OnUnlockClaimed(UnlockedContentEvents.OnUnlockClaimed e)
    {
        if (Context.Definitions.Find<UnlockedContentDefinition>(e.UnlockId)
            is not { ContentCategory: UnlockedContentCategory.JobLocation } unlock)
            return;
        if (Context.Definitions.Find<JobLocationDefinition>(unlock.ContentId) is not { UnlockedBy.Count: > 0 } place) return;
        if (Unlocks.AreClaimed(place.UnlockedBy, out _) && Context.GetModel<IJobModel>().GetJobByJobLocationId(place.Id) != null)
            CreatePointAndPlay(place);
    }

    void CreatePointAndPlay(JobLocationDefinition place)
    {
        if (RegionBehaviour!.Locations.FirstOrDefault(one => one.LocationId == place.LocationId) is not { } location) return;
        var point = Context.Pool.Retrieve(CinematicPointPrefab, Transform)!;
        point.SkipCamera = false;
        var aim = location.CameraTarget.Position;
        point.Transform.Position = aim with { Y = aim.Y + MathF.Max(0, location.MarkerPosition.Y - aim.Y - UsualHeight) * Rise };
        point.CameraTarget = point.Transform;
        point.SetLocaKeys(Header, place.NameLocaKey);
        point.Play(0, waitForCamera: true);
    }
}
