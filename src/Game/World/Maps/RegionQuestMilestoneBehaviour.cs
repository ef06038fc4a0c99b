namespace Hollowmere.World;

/// <summary>Something at a place that grows with each milestone of its quest. If the player is there, the camera shows it.</summary>
public sealed class RegionQuestMilestoneBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] public CinematicPoint CinematicPoint { get; private set; } = null!;

    /// <summary>Decides on the look once the quest is done.</summary>
    [Wire] BuildingStateHandler? _stateHandler;

    int _lastMilestone;

    /// <summary>The id of the quest; by default, that of the place to which the object belongs.</summary>
    [Wire]
    public int JobLocationId { get; set; }

    RegionQuestData? Quest => Context.GetModel<IRegionModel>().GetQuest(JobLocationId);

    protected override void WhenCreated()
    {
        if (JobLocationId == 0) JobLocationId = GetInParents<LocalMapLocationBehaviour>()?.LocationId ?? 0;
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<RegionEvents.IRegionQuestEvent>(OnRegionQuest);
        if (_stateHandler != null) _stateHandler.OnStateChanged += Show;
        _lastMilestone = Quest?.Milestone ?? 0;
        Show();
    }

    protected override void WhenDisabled()
    {
        if (_stateHandler != null) _stateHandler.OnStateChanged -= Show;
    }

    void Show() => Show(waitForCamera: false);

    void Show(bool waitForCamera)
    {
        if (Quest is { } quest)
            CinematicPoint.Play(quest.IsClaimed && _stateHandler != null ? _stateHandler.GetStateIndex() : quest.Milestone, waitForCamera);
    }

    void OnRegionQuest(RegionEvents.IRegionQuestEvent e)
    {
        if (e.QuestId != JobLocationId) return;
        if (e.Milestone != _lastMilestone) Show(waitForCamera: true);
        _lastMilestone = e.Milestone;
    }
}
