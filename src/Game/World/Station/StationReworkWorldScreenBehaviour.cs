/*
 * Answers the questions that StationScreen asks about places by forwarding them to the buildings
 * wired into StationReworkBehaviour. It keeps no state of its own, so a building that isn't wired
 * there can't be found here either. Factories are looked up by id through their manager.
 */
namespace Hollowmere.World;

/// <summary>The new station. It is built like a region, whose places are its buildings.</summary>
public sealed class StationReworkWorldScreenBehaviour : StationScreen
{
    [Wire] StationReworkBehaviour _station = null!;

    public FactoriesManager FactoriesManager => _station.FactoriesManager;
    public CityPresenterBehaviour CityManager => _station.CityManager;
    public DockBuilding DockBuilding => _station.DockBuilding;
    public StationBuilding MainStationBuilding => _station.StationBuilding;
    public InnovationCentreBuilding BoostShopBuilding => _station.BoostShopBuilding;
    public LogisticsCenterBuilding LogisticsCenterBuilding => _station.LogisticsCenterBuilding;

    public override Transform Dock => DockBuilding.Transform;

    /// <summary>The whole building, not only the wing that is clicked.</summary>
    public override Transform MainBuilding => MainStationBuilding.GetInParents<LocalMapLocationBehaviour>()!.Transform;
    /// <summary>
    /// For the buildings with a marker, the marker's place is returned, not the building's own
    /// transform.
    /// </summary>
    public override Transform BoostShop => BoostShopBuilding.MarkerLocation;
    public override Transform LogisticsCenter => LogisticsCenterBuilding.MarkerLocation;
    public override Transform LuckyWheel => _station.LuckyWheelBuilding.MarkerLocation;

    public override Transform? GetFactory(int factoryId) => FactoriesManager.GetTransform(factoryId);
    /// <summary>
    /// Replaces the 0 of the base class, since factories here can be built by the job of a place.
    /// </summary>
    public override int GetFactoryLocationId(int factoryId) => FactoriesManager.GetLocationId(factoryId);
}
