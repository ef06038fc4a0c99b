namespace Hollowmere.World;

/// <summary>Something on the map that changes to its second look once everything in a region is done.</summary>
public sealed class RegionCompleteBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] int _regionId;
    [Wire] public CinematicPoint CinematicPoint { get; private set; } = null!;

    int _lastIndex;

    protected override void WhenEnabled()
    {
        RegisterEvent<RegionEvents.OnRegionProgressionUpdated>(OnProgress);
        _lastIndex = -1;  // the player may have left before the camera tour showed the change
        TryPlay(waitForCamera: false);
    }

    void OnProgress(RegionEvents.OnRegionProgressionUpdated e)
    {
        if (e.RegionId == _regionId) TryPlay(waitForCamera: true);
    }

    void TryPlay(bool waitForCamera)
    {
        int index = Context.GetModel<IRegionModel>().IsCompleted(_regionId, out _) ? 1 : 0;
        if (index != _lastIndex) CinematicPoint.Play(_lastIndex = index, waitForCamera);
    }
}
