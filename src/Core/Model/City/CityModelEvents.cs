namespace Hollowmere.Models.City;

public static class CityModelEvents
{
    /// <summary>A reward holds a building, which the server will send into the stash.</summary>
    public readonly record struct OnBuildingExpectedToInventory : IEvent;

    /// <summary>It has been paid, and is on its way.</summary>
    public readonly record struct OnBuildingBought(int OfferId) : IEvent;

    public readonly record struct OnBuildingAdded(int BuildingInstanceId) : IEvent;

    /// <summary>It has a new level and with it a new look.</summary>
    public readonly record struct OnBuildingLeveledUp(int BuildingInstanceId) : IEvent;

    /// <summary>It has a new level and looks as before.</summary>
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
