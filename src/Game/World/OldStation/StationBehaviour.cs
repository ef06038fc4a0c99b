namespace Hollowmere.World.OldStation;

/// <summary>Everything at the older station that the player uses. Its factories and its city stand at the points of the present look.</summary>
public sealed class StationBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] StationGeometrySwitcher _stationGeometrySwitcher = null!;
    [Wire] CityPresenterBehaviour _cityLoopManager = null!;
    [Wire] PlayerStationRailsManagerBehaviour _railsManager = null!;
    [Wire] CityLoopRoadsManagerBehaviour _cityLoopRoadsManager = null!;

    [Wire] public FactoriesManagerBehaviour FactoriesManager { get; private set; } = null!;
    [Wire] public StationDockBehaviour DockBuilding { get; private set; } = null!;
    [Wire] public PassengerStationBuilding MainStationBuilding { get; private set; } = null!;
    [Wire] public BoostShopBuilding BoostShopBuilding { get; private set; } = null!;
    [Wire] public LogisticsCenterBuilding LogisticsCenterBuilding { get; private set; } = null!;
    [Wire] public LuckyWheelBuildingBehaviour LuckyWheelBuilding { get; private set; } = null!;

    /// <summary>Moves everything to the points of another look.</summary>
    public void Reinitialize(StationGraphicsBehaviour stationGraphics)
    {
        FactoriesManager.Init(stationGraphics.Factories, stationGraphics.EventFactories);
        _cityLoopManager.Init(stationGraphics.Buildings);
        _cityLoopRoadsManager.Init(stationGraphics.Roads);
        _railsManager.Init(stationGraphics.Rails);
    }

    protected override void WhenStarted() => _stationGeometrySwitcher.Init(Reinitialize);
}
