namespace Hollowmere.World;

/// <summary>The player's station. It is built like a region, whose places are its buildings.</summary>
public sealed class StationReworkWorldScreenBehaviour : ScreenBaseBehaviour, IWorldScreen
{
    [Wire] StationReworkBehaviour _station = null!;
    [Wire] LocalMapRegionBehaviour _stationRegion = null!;

    public CameraBehaviour? MainCamera => _stationRegion.MainCamera;

    public Transform Dock => _station.DockBuilding.Transform;
    public Transform MainBuilding => _station.StationBuilding;
    public Transform BoostShop => _station.BoostShopBuilding.MarkerLocation;
    public Transform LogisticsCenter => _station.LogisticsCenterBuilding.MarkerLocation;
    public Transform LuckyWheel => _station.LuckyWheelBuilding.MarkerLocation;

    public Transform? GetFactory(int factoryId) => _station.FactoriesManager.GetTransform(factoryId);

    /// <summary>Returns the place whose job builds the factory; 0 for a factory that isn't in the scene.</summary>
    public int GetFactoryLocationId(int factoryId) => _station.FactoriesManager.GetLocationId(factoryId);

    public LocalMapLocationBehaviour? GetLocation(int locationId) =>
        _stationRegion.Locations.FirstOrDefault(location => location.LocationId == locationId);
}
