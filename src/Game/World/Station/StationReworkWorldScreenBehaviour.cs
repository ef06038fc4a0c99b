using Hollowmere.Presentation;

namespace Hollowmere.World;

/// <summary>The player's home. It is built like a region, whose places are its buildings.</summary>
public sealed class StationReworkWorldScreenBehaviour : ScreenBaseBehaviour, IStationScreen
{
    [Wire] StationReworkBehaviour _station = null!;
    [Wire] LocalMapRegionBehaviour _stationRegion = null!;

    public CameraBehaviour? MainCamera => _stationRegion.MainCamera;
    public FactoriesManager FactoriesManager => _station.FactoriesManager;
    public CityPresenterBehaviour CityManager => _station.CityManager;
    public DockBuilding DockBuilding => _station.DockBuilding;
    public Transform MainStationBuilding => _station.StationBuilding;
    public InnovationCentreBuilding BoostShopBuilding => _station.BoostShopBuilding;
    public LogisticsCenterBuilding LogisticsCenterBuilding => _station.LogisticsCenterBuilding;

    Transform IStationScreen.Dock => DockBuilding.Transform;
    Transform IStationScreen.MainBuilding => MainStationBuilding;
    Transform IStationScreen.BoostShop => BoostShopBuilding.MarkerLocation;
    Transform IStationScreen.LogisticsCenter => LogisticsCenterBuilding.MarkerLocation;
    Transform IStationScreen.LuckyWheel => _station.LuckyWheelBuilding.MarkerLocation;

    public Transform? GetFactory(int factoryId) => FactoriesManager.GetTransform(factoryId);
    public int GetFactoryLocationId(int factoryId) => FactoriesManager.GetLocationId(factoryId);

    public IMapLocation? GetLocation(int locationId) =>
        _stationRegion.Locations.FirstOrDefault(location => location.LocationId == locationId);
}
