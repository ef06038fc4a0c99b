namespace Hollowmere.World;

/// <summary>The new station. It is built like a region, whose places are its buildings.</summary>
public sealed class StationReworkWorldScreenBehaviour : StationScreen
{
    [Wire] StationReworkBehaviour _station = null!;

    public override Transform Dock => _station.DockBuilding.Transform;
    public override Transform MainBuilding => _station.StationBuilding;
    public override Transform BoostShop => _station.BoostShopBuilding.MarkerLocation;
    public override Transform LogisticsCenter => _station.LogisticsCenterBuilding.MarkerLocation;
    public override Transform LuckyWheel => _station.LuckyWheelBuilding.MarkerLocation;

    public override Transform? GetFactory(int factoryId) => _station.FactoriesManager.GetTransform(factoryId);
    public override int GetFactoryLocationId(int factoryId) => _station.FactoriesManager.GetLocationId(factoryId);
}
