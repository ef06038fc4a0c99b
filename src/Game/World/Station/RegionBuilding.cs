using Hollowmere.Models.Regions;

namespace Hollowmere.World;

/// <summary>A building that is built by the quest of its place: it stands from a certain milestone on.</summary>
public abstract class RegionBuilding : BuildingBaseBehaviour
{
    [Wire] int _unlockingMilestone = 1;

    /// <summary>The place on the map at which it stands.</summary>
    protected LocalMapLocationBehaviour Location => field ??= GetInParents<LocalMapLocationBehaviour>()
        ?? throw new InvalidOperationException($"{Object.Path} stands at no place.");

    protected RegionQuestData? Quest => Context.GetModel<IRegionModel>().GetQuest(Location.LocationId);

    /// <summary>Whether it stands there.</summary>
    protected virtual bool IsUnlocked() => Quest?.Milestone >= _unlockingMilestone;

    /// <summary>Until it stands, a tap leads to the job that builds it.</summary>
    protected override void BuildingClickAction()
    {
        if (IsUnlocked()) OnClick();
        else Location.OpenLocation();
    }

    protected abstract void OnClick();

    protected override void WhenEnabled() => RegisterEvent<RegionEvents.IRegionQuestEvent>(OnRegionQuest);
    protected override void WhenDisabled() => UnregisterEvent<RegionEvents.IRegionQuestEvent>(OnRegionQuest);

    /// <summary>Its quest has moved on.</summary>
    protected virtual void OnRegionQuest() { }

    void OnRegionQuest(RegionEvents.IRegionQuestEvent e)
    {
        if (e.QuestId == Location.LocationId) OnRegionQuest();
    }
}
