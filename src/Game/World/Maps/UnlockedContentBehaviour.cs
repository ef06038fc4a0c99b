namespace Hollowmere.World;

/// <summary>Something on the map that looks different once it has been opened: its first look is the one before.</summary>
public sealed class UnlockedContentBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>0: all of the list.</summary>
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
