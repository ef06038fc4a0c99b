namespace Hollowmere.World.OldStation;

/// <summary>The older station.</summary>
public sealed class StationWorldScreenBehaviour : StationScreen
{
    [Wire]
    public StationBehaviour DefaultStation { get; private set; } = null!;

    public override Transform Dock => DefaultStation.DockBuilding.Transform;
    public override Transform MainBuilding => DefaultStation.MainStationBuilding.MarkerLocation;
    public override Transform BoostShop => DefaultStation.BoostShopBuilding.MarkerLocation;
    public override Transform LogisticsCenter => DefaultStation.LogisticsCenterBuilding.MarkerLocation;
    public override Transform LuckyWheel => DefaultStation.LuckyWheelBuilding.MarkerLocation;

    public override Transform? GetFactory(int factoryId) => DefaultStation.FactoriesManager.GetTransform(factoryId);
}
