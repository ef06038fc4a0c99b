/*
 * Carries out the changes to single buildings: adding, moving, rotating, stashing and upgrading
 * them. A method typically finds the building by its instance id, changes its state, recalculates
 * the population if placement or level changed, and only then raises an event, so that listeners
 * read the finished state. Upgrade tasks pass through here too: they are set, completed, or
 * removed, and removal can start a waiting time. Prices are not charged and rewards are not paid
 * here.
 */
namespace Hollowmere.Models.City;

/// <summary>Changes buildings. Calls for an unknown building do nothing.</summary>
public sealed partial class CityLoopModel
{

    /// <summary>Returns the upgrade task of a building if it is available now, otherwise null.</summary>
    public CityBuildingUpgradeTask? GetAvailableTask(int buildingInstanceId) =>
        GetBuildingByInstanceId(buildingInstanceId) is { } building && building.IsUpgradeTaskAvailable(Context.ServerTime)
            ? building.UpgradeTask
            : null;

    /// <summary>Whether no other building stands there.</summary>
    public bool IsFree(int parcelNumber, int buildingInstanceId) =>
        GetBuildingInstanceId(parcelNumber) is var occupant && (occupant == NoBuilding || occupant == buildingInstanceId);

    /// <summary>
    /// With sendEvent off the population is not recalculated either. Init relies on this: it adds
    /// the saved buildings silently and recalculates once at the end. A caller that passes false
    /// has to do the same.
    /// </summary>
    public void AddBuilding(CityLoopBuildingSessionData data, bool markAsNew, bool sendEvent)
    {
        // Checked first because the constructor below fetches the same definition with Get. An
        // entry with an unknown definition is logged and left out of the city.
        if (Context.Definitions.Find<CityLoopBuildingDefinition>(data.DefinitionId) is null)
        {
            Log.Error($"Failed to find building with id:{data.DefinitionId}", LogTag);
            return;
        }

        var building = new CityLoopBuildingData(data, Context.Definitions);
        building.SetNew(markAsNew);
        _buildings.Add(building);
        if (!sendEvent) return;

        RecalculatePopulation();
        TriggerEventAsync(new CityModelEvents.OnBuildingAdded(building.InstanceId));
    }

    /// <summary>
    /// Stores the parcel number as given; IsFree is the method that tells whether another building
    /// stands there. The old number is read before it is overwritten, because the event reports it.
    /// </summary>
    public void ChangeBuildingPosition(int buildingInstanceId, int parcelNumber)
    {
        if (GetBuildingByInstanceId(buildingInstanceId) is not { } building) return;

        var previous = building.ParcelNumber;
        building.ParcelNumber = parcelNumber;
        RecalculatePopulation();
        TriggerEvent(new CityModelEvents.OnBuildingChangedPosition(buildingInstanceId, previous));
    }

    public void ChangeBuildingRotation(int buildingInstanceId, int rotation)
    {
        if (GetBuildingByInstanceId(buildingInstanceId) is not { } building) return;

        building.Rotation = rotation;
        TriggerEvent(new CityModelEvents.OnBuildingChangedRotation(buildingInstanceId));
    }

    /// <summary>
    /// Takes the building itself, so there is no lookup. The stash number makes IsPlaced false, and
    /// the recalculation then drops its residents, while its level and upgrade task stay.
    /// </summary>
    public void MoveToInventory(CityLoopBuildingData building)
    {
        var previous = building.ParcelNumber;
        building.SetNew(false);
        building.ParcelNumber = CityLoopBuildingSessionData.Stash;
        RecalculatePopulation();
        TriggerEventAsync(new CityModelEvents.OnBuildingMovedToInventory(building.InstanceId, previous));
    }

    public void MoveBuildingFromInventoryToParcel(CityLoopBuildingData building, int parcel)
    {
        building.ParcelNumber = parcel;
        RecalculatePopulation();
        TriggerEventAsync(new CityModelEvents.OnBuildingMovedFromInventory(building.InstanceId));
    }

    /// <summary>
    /// Neither the task nor its start time is checked here; GetAvailableTask does that.
    /// </summary>
    public void CompleteUpgradeTask(int buildingInstanceId)
    {
        if (GetBuildingByInstanceId(buildingInstanceId) is not { } building) return;

        // Must be read before the level rises. If level 2 has visual 1 and level 3 has visual 2,
        // completing at level 2 compares 1 with 2 and the look changes; after the increment it
        // would compare levels 3 and 4 instead.
        var changesLook = building.ChangesLookAfter(building.Level);
        building.UpgradeTask = null;
        building.Level++;
        RecalculatePopulation();
        TriggerEventAsync(new CityModelEvents.OnBuildingUpgradeTaskChanged(buildingInstanceId));
        TriggerEventAsync(changesLook
            ? new CityModelEvents.OnBuildingLeveledUp(buildingInstanceId)
            : new CityModelEvents.OnBuildingUpgraded(buildingInstanceId));
    }

    /// <summary>
    /// Null clears the task. A new task replaces an existing one, with a warning in the log.
    /// </summary>
    public void SetUpgradeTask(int buildingInstanceId, CityBuildingUpgradeTask? upgradeTask)
    {
        if (GetBuildingByInstanceId(buildingInstanceId) is not { } building) return;

        if (building.UpgradeTask is not null && upgradeTask is not null)
            Log.Warning($"City building {buildingInstanceId} already has an upgrade task but it was replaced by new.", LogTag);
        building.UpgradeTask = upgradeTask;
        TriggerEventAsync(new CityModelEvents.OnBuildingUpgradeTaskChanged(buildingInstanceId));
    }

    /// <summary>Removes an upgrade task free of charge. The player has to wait until the next free replacement.</summary>
    public void ReplaceUpgradeTask(int buildingInstanceId, DateTime serverTime)
    {
        // The delay is in seconds: 3600 at 12:00 blocks free replacements until 13:00. It is set
        // before the task is removed, so listeners of the task event already see the new waiting
        // time.
        _upgradeTaskNextReplaceAt = serverTime.AddSeconds(
            Context.Definitions.Get<ReplacementDefinition>(ReplacementCategory.BuildingTask).DelayAfterReplaced);
        RemoveUpgradeTask(buildingInstanceId);
    }

    /// <summary>Removes an upgrade task for gems or a video. Only after a video the player has to wait until the next one.</summary>
    public void ReplaceUpgradeTaskInstantly(int buildingInstanceId, DateTime serverTime, int replaceForArticles)
    {
        // Other payments leave both waiting times as they are.
        if (replaceForArticles == Articles.VideoReward)
            NextVideoReplaceAt = serverTime.AddSeconds(Context.Definitions.Get<VideoRewardDefinition>(VideoRewardCategory.BuildingTaskReplacement).CooldownDuration);
        RemoveUpgradeTask(buildingInstanceId);
    }

    public void RemoveUpgradeTask(int buildingInstanceId)
    {
        if (GetBuildingByInstanceId(buildingInstanceId) is not { } building) return;

        building.UpgradeTask = null;
        TriggerEventAsync(new CityModelEvents.OnBuildingUpgradeTaskChanged(buildingInstanceId));
    }

    void RecalculatePopulation()
    {
        var population = GetPlacedBuildings().Sum(building => building.GetLevelDefinition().Population);
        // An unchanged sum ends here without an event, so moving a building between two parcels
        // does not announce a population change.
        if (population == Population) return;

        Population = population;
        TriggerEventAsync(new CityModelEvents.OnPopulationChanged());
    }
}
