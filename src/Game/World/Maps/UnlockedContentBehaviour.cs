namespace Hollowmere.World;

/// <summary>Something on the map that changes its look when it has been unlocked. The first look is the one before the unlock.</summary>
public sealed class UnlockedContentBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The unlock that is needed; 0 for all of <see cref="UnlockedContentIds"/>.</summary>
    [Wire] public int UnlockedContentId { get; private set; }
    [Wire] public List<int> UnlockedContentIds { get; private set; } = [];
    [Wire] public CinematicPoint CinematicPoint { get; private set; } = null!;

    List<int> Ids => UnlockedContentId == 0 ? UnlockedContentIds : [UnlockedContentId];
    bool IsUnlocked => Context.GetModel<IUnlockedContentModel>().AreClaimed(Ids, out _);

    protected override void WhenEnabled()
    {
        if (GetInParents<LocalMapLocationBehaviour>() is { } place) CinematicPoint.CameraTarget = place.CameraTarget;
        CinematicPoint.Play(IsUnlocked ? 1 : 0, waitForCamera: false);
        if (!IsUnlocked) RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(OnUnlockClaimed);
    }

    void OnUnlockClaimed(UnlockedContentEvents.OnUnlockClaimed e)
    {
        if (Ids.Contains(e.UnlockId) && IsUnlocked) CinematicPoint.Play(1, waitForCamera: true);
    }
}
