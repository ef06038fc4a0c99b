namespace Hollowmere.World;

/// <summary>A building that is built by the quest of its place: it stands from a certain milestone on.</summary>
public abstract class RegionBuilding : BuildingBaseBehaviour
{
    [Wire] int _unlockingMilestone = 1;

    /// <summary>The object to which the building's own marker is attached. The marker of a job at its place is elsewhere.</summary>
    [Wire]
    public Transform MarkerLocation { get; private set; } = null!;

    /// <summary>The place on the map where the building stands.</summary>
    public LocalMapLocationBehaviour Location => field ??= GetInParents<LocalMapLocationBehaviour>()
        ?? throw new InvalidOperationException($"{Object.Path} stands at no place.");

    public int CurrentMilestone => Quest?.Milestone ?? 0;

    protected RegionQuestData? Quest => Context.GetModel<IRegionModel>().GetQuest(Location.LocationId);

    /// <summary>Whether the building has been built.</summary>
    protected virtual bool IsUnlocked() => CurrentMilestone >= _unlockingMilestone;

    /// <summary>Handles a click, unless a building of the city is being placed.</summary>
    protected override void BuildingClickAction()
    {
        if (Context.City.Panel is not { ShouldBlockUi: true }) OnBuildingClicked();
    }

    protected abstract void OnBuildingClicked();
    protected abstract void OnEnabled();
    protected virtual void OnDisabled() { }

    /// <summary>Called when the building's quest has made progress.</summary>
    protected virtual void OnRegionQuest() { }

    protected sealed override void WhenEnabled()
    {
        RegisterEvent<RegionEvents.IRegionQuestEvent>(OnRegionQuest);
        OnEnabled();
    }

    protected sealed override void WhenDisabled()
    {
        Context.Markers.Remove(MarkerLocation);
        OnDisabled();
    }

    void OnRegionQuest(RegionEvents.IRegionQuestEvent e)
    {
        if (e.QuestId == Location.LocationId) OnRegionQuest();
    }
}
