using Definitions;

namespace Hollowmere.Models.City;

/// <summary>Changes of buildings and of the tasks that upgrade them.</summary>
public sealed partial class CityLoopModel
{
    public const int Replacement = 2;
    const int ReplacementVideo = 8;

    /// <summary>A building that content does not know is left out, with a line in the log.</summary>
    public void AddBuilding(CityLoopBuildingSessionData data, bool markAsNew, bool sendEvent)
    {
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

    public void ChangeBuildingPosition(CityLoopBuildingData building, int parcelNumber)
    {
        int before = building.ParcelNumber;
        building.ParcelNumber = parcelNumber;
        RecalculatePopulation();
        TriggerEvent(new CityModelEvents.OnBuildingChangedPosition(building.InstanceId, before));
    }

    public void ChangeBuildingRotation(CityLoopBuildingData building, int rotation)
    {
        building.Rotation = rotation;
        TriggerEvent(new CityModelEvents.OnBuildingChangedRotation(building.InstanceId));
    }

    public void MoveToInventory(CityLoopBuildingData building)
    {
        int before = building.ParcelNumber;
        building.SetNew(false);
        building.ParcelNumber = CityLoopBuildingData.Stash;
        RecalculatePopulation();
        TriggerEventAsync(new CityModelEvents.OnBuildingMovedToInventory(building.InstanceId, before));
    }

    public void MoveBuildingFromInventoryToParcel(CityLoopBuildingData building, int parcel)
    {
        building.ParcelNumber = parcel;
        RecalculatePopulation();
        TriggerEventAsync(new CityModelEvents.OnBuildingMovedFromInventory(building.InstanceId));
    }

    public void CompleteUpgradeTask(CityLoopBuildingData building)
    {
        int id = building.InstanceId;
        bool shows = building.Definition.IsVisualLevelUp(building.Level);
        building.Level++;
        RecalculatePopulation();
        RemoveUpgradeTask(building);
        TriggerEventAsync(shows ? new CityModelEvents.OnBuildingLeveledUp(id) : new CityModelEvents.OnBuildingUpgraded(id));
    }

    public void SetUpgradeTask(int buildingInstanceId, CityBuildingUpgradeTask upgradeTask)
    {
        if (GetBuildingByInstanceId(buildingInstanceId) is not { } building) return;
        if (building.UpgradeTask is not null)
            Log.Warning($"City building {buildingInstanceId} already has an upgrade task but it was replaced by new.", LogTag);
        building.UpgradeTask = upgradeTask;
        TriggerEventAsync(new CityModelEvents.OnBuildingUpgradeTaskChanged(buildingInstanceId));
    }

    /// <summary>The server sends another task.</summary>
    public void ReplaceUpgradeTask(CityLoopBuildingData building, DateTime serverTime)
    {
        _upgradeTaskNextReplaceAt = serverTime.AddSeconds(Context.Definitions.Get<ReplacementDefinition>(Replacement).DelayAfterReplaced);
        RemoveUpgradeTask(building);
    }

    /// <summary>Only a replacement for a video has to wait for the next one.</summary>
    public void ReplaceUpgradeTaskInstantly(CityLoopBuildingData building, DateTime serverTime, int replaceForArticles)
    {
        if (replaceForArticles == Articles.VideoReward)
            NextVideoReplaceAt = serverTime.AddSeconds(Context.Definitions.Get<VideoRewardDefinition>(ReplacementVideo).CooldownDuration);
        RemoveUpgradeTask(building);
    }

    void RemoveUpgradeTask(CityLoopBuildingData building)
    {
        building.UpgradeTask = null;
        TriggerEventAsync(new CityModelEvents.OnBuildingUpgradeTaskChanged(building.InstanceId));
    }
}
