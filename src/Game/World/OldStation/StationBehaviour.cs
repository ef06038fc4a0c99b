namespace Hollowmere.World.OldStation;

/// <summary>
/// Everything at the older station that the player uses. The present look of the station decides where its factories and its city stand.
/// </summary>
public sealed class StationBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] public StationGeometrySwitcher StationGeometrySwitcher { get; private set; } = null!;
    [Wire] public CityPresenterBehaviour CityLoopManager { get; private set; } = null!;
    [Wire] public PlayerStationRailsManagerBehaviour RailsManager { get; private set; } = null!;
    [Wire] public CityLoopRoadsManagerBehaviour CityLoopRoadsManager { get; private set; } = null!;

    [Wire] public FactoriesManagerBehaviour FactoriesManager { get; private set; } = null!;
    [Wire] public StationDockBehaviour DockBuilding { get; private set; } = null!;
    [Wire] public PassengerStationBuilding MainStationBuilding { get; private set; } = null!;
    [Wire] public BoostShopBuilding BoostShopBuilding { get; private set; } = null!;
    [Wire] public LogisticsCenterBuilding LogisticsCenterBuilding { get; private set; } = null!;
    [Wire] public LuckyWheelBuildingBehaviour LuckyWheelBuilding { get; private set; } = null!;

    /// <summary>Moves everything to where another look of the station has it.</summary>
    public void Reinitialize(StationGraphicsBehaviour stationGraphics)
    {
        FactoriesManager.Init(stationGraphics.Factories, stationGraphics.EventFactories);
        CityLoopManager.Init(stationGraphics.Buildings);
        CityLoopRoadsManager.Init(stationGraphics.Roads);
        RailsManager.Init(stationGraphics.Rails);
    }

    protected override void WhenStarted() => StationGeometrySwitcher.Init(Reinitialize);
}
