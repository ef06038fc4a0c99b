namespace Hollowmere.Models.City;

public static class CityModelEvents
{
    /// <summary>A reward holds a building, which the server will send into the stash.</summary>
    public readonly record struct OnBuildingExpectedToInventory : IEvent;

    /// <summary>A building has been paid for. The server will deliver it.</summary>
    public readonly record struct OnBuildingBought(int OfferId) : IEvent;

    public readonly record struct OnBuildingAdded(int BuildingInstanceId) : IEvent;

    /// <summary>The building has reached a level that changes its look.</summary>
    public readonly record struct OnBuildingLeveledUp(int BuildingInstanceId) : IEvent;

    /// <summary>The building has reached a level that does not change its look.</summary>
    public readonly record struct OnBuildingUpgraded(int BuildingInstanceId) : IEvent;

    public readonly record struct OnBuildingChangedPosition(int BuildingInstanceId, int PreviousParcelNumber) : IEvent;
    public readonly record struct OnBuildingChangedRotation(int BuildingInstanceId) : IEvent;
    public readonly record struct OnBuildingUpgradeTaskChanged(int BuildingInstanceId) : IEvent;
    public readonly record struct OnBuildingMovedToInventory(int BuildingInstanceId, int PreviousParcelNumber) : IEvent;
    public readonly record struct OnBuildingMovedFromInventory(int BuildingInstanceId) : IEvent;
    public readonly record struct OnPopulationChanged : IEvent;
}

public static class CityEvents
{
    public readonly record struct OnParcelPurchased(int ParcelId) : IEvent;
    public readonly record struct OnParcelWaveChanged(int CurrentParcelWave) : IEvent;
}
