namespace Hollowmere.World.OldStation;

/// <summary>The older station.</summary>
public sealed class StationWorldScreenBehaviour : StationScreen
{
    [Wire]
    public StationBehaviour DefaultStation { get; private set; } = null!;

    public override Transform Dock => DefaultStation.DockBuilding.MarkerLocation;
    public override Transform MainBuilding => DefaultStation.MainStationBuilding.MarkerLocation;
    public override Transform BoostShop => DefaultStation.BoostShopBuilding.MarkerLocation;
    public override Transform LogisticsCenter => DefaultStation.LogisticsCenterBuilding.MarkerLocation;
    public override Transform LuckyWheel => DefaultStation.LuckyWheelBuilding.MarkerLocation;

    /// <summary>Returns the transform of a place. For a place at which a factory is built, this is the plot of the factory.</summary>
    public override Transform? GetTransform(int locationId, out Transform? cameraTarget)
    {
        var place = base.GetTransform(locationId, out cameraTarget);
        return DefaultStation.FactoriesManager.FactoryParcels.Find(plot => plot.Transform.Position == place?.Position)?.Transform ?? place;
    }

    public override Transform? GetFactory(int factoryId) => DefaultStation.FactoriesManager.GetTransform(factoryId);
}
