using Definitions;

namespace Hollowmere.Models.City;

/// <summary>A building as the world shows it.</summary>
public interface IBuildingData
{
    int InstanceId { get; }
    int ParcelNumber { get; }
    int Rotation { get; }
    CityBuildingUpgradeTask? UpgradeTask { get; }
    bool IsUpgradeTaskAvailable(DateTime serverTime);
}

public sealed class CityLoopBuildingData(CityLoopBuildingSessionData data, IDefinitions definitions) : IBuildingData
{
    /// <summary>The parcel number of a building that stands nowhere.</summary>
    public const int Stash = -1;

    public CityLoopBuildingDefinition Definition { get; } = definitions.Get<CityLoopBuildingDefinition>(data.DefinitionId);

    /// <summary>It came in this run and has not been shown yet.</summary>
    public bool IsNew { get; private set; }

    public int InstanceId { get; } = data.InstanceId;
    public int ParcelNumber { get; set; } = data.ParcelNumber;
    public int Rotation { get; set; } = data.Rotation;
    public CityBuildingUpgradeTask? UpgradeTask { get; set; } = data.UpgradeTask?.Clone();
    public int Level { get; set; } = data.Level;

    public bool IsBuilt => ParcelNumber != Stash;
    public bool IsInInventory => !IsBuilt;

    public void SetNew(bool value) => IsNew = value;
    public CityLoopPopulationIncomeDefinition GetLevelDefinition() => definitions.Get<CityLoopPopulationIncomeDefinition>(Level);
    public bool IsUpgradeTaskAvailable(DateTime serverTime) => UpgradeTask?.AvailableFrom <= serverTime;

    public void SpeedUpUpgradeTask(DateTime serverTime)
    {
        if (UpgradeTask is { } task) task.AvailableFrom = serverTime;
    }

    public CityLoopBuildingSessionData Export() => new()
    {
        InstanceId = InstanceId,
        DefinitionId = Definition.Id,
        ParcelNumber = ParcelNumber,
        Rotation = Rotation,
        Level = Level,
        UpgradeTask = UpgradeTask?.Clone()
    };
}
