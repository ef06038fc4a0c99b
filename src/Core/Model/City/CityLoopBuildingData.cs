/*
 * Holds the live state of one city building and the purchase count of one shop offer. A building
 * is created from a saved session entry, changed by CityLoopModel through internal setters, and
 * turned back into a session entry by Export. Its parcel number alone decides whether it is
 * stashed or placed. Nothing here raises events, so listeners learn of a change only when the
 * model announces it.
 */
namespace Hollowmere.Models.City;

/// <summary>The data of a building that the world needs.</summary>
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
    public CityLoopBuildingDefinition Definition { get; } = definitions.Get<CityLoopBuildingDefinition>(data.DefinitionId);

    /// <summary>Whether the building was added and the player has not seen it yet.</summary>
    public bool IsNew { get; private set; }

    public int InstanceId { get; } = data.InstanceId;
    public int ParcelNumber { get; internal set; } = data.ParcelNumber;
    public int Rotation { get; internal set; } = data.Rotation;
    /// <summary>
    /// The task is cloned here and again in Export, so speeding it up later does not alter the
    /// session object on either side.
    /// </summary>
    public CityBuildingUpgradeTask? UpgradeTask { get; internal set; } = data.UpgradeTask?.Clone();
    public int Level { get; internal set; } = data.Level;

    public bool IsBuilt => !IsInInventory;
    public bool IsInInventory => ParcelNumber == CityLoopBuildingSessionData.Stash;
    /// <summary>
    /// Stricter than IsBuilt: parcel 0 is not the stash (-1), but it is not above 0 either, so a
    /// building there adds no population.
    /// </summary>
    internal bool IsPlaced => ParcelNumber > 0;

    public void SetNew(bool isNew) => IsNew = isNew;
    public CityLoopPopulationIncomeDefinition GetLevelDefinition() => definitions.Get<CityLoopPopulationIncomeDefinition>(Level);
    /// <summary>
    /// Without a task the comparison with null gives false. The start time itself counts as
    /// available, which is why SpeedUpUpgradeTask only has to set it to the current time.
    /// </summary>
    public bool IsUpgradeTaskAvailable(DateTime serverTime) => UpgradeTask?.AvailableFrom <= serverTime;

    public void SpeedUpUpgradeTask(DateTime serverTime)
    {
        if (UpgradeTask is { } task) task.AvailableFrom = serverTime;
    }

    /// <summary>Whether the building looks different at the level after this one.</summary>
    internal bool ChangesLookAfter(int level) =>
        Definition.HasVisualUpgrades && Definition.GetVisualLevel(level) < Definition.GetVisualLevel(level + 1);

    /// <summary>
    /// IsNew is not exported, so a building loaded from the session starts as already seen.
    /// </summary>
    internal CityLoopBuildingSessionData Export() => new()
    {
        InstanceId = InstanceId,
        DefinitionId = Definition.Id,
        ParcelNumber = ParcelNumber,
        Rotation = Rotation,
        Level = Level,
        UpgradeTask = UpgradeTask?.Clone(),
    };
}

public sealed class CityLoopShopOfferData(
    CityLoopBuildingOfferDefinition offerDefinition, CityLoopBuildingDefinition buildingDefinition, int boughtCount)
{
    public CityLoopBuildingOfferDefinition OfferDefinition { get; } = offerDefinition;
    public CityLoopBuildingDefinition BuildingDefinition { get; } = buildingDefinition;
    public int BoughtCount { get; set; } = boughtCount;

    public int OfferId => OfferDefinition.Id;
    public int Region => OfferDefinition.Region;
    public int UnlockLevel => OfferDefinition.LevelFrom;
    public IReadOnlyList<Article> Price => OfferDefinition.PriceArticles;
    public int AvailableCount => OfferDefinition.AvailabilityCount - BoughtCount;
    public int InitialBuildingLevel => OfferDefinition.InitialLevel;

    public void IncrementBoughtCount() => BoughtCount++;
}
