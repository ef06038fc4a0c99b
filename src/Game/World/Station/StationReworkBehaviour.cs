/*
 * Holds the references to the buildings of the new station, so that
 * StationReworkWorldScreenBehaviour can pass them on to the rest of the game. When it starts, it
 * gives the city its building points and then initializes the factories; the other buildings get
 * no call from here.
 */
namespace Hollowmere.World;

/// <summary>Everything that the player builds at the station: the factories, the city, and the company's buildings.</summary>
public sealed class StationReworkBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] CityBuildingPointsBehaviour _cityBuildingPoints = null!;

    [Wire] public FactoriesManager FactoriesManager { get; private set; } = null!;
    [Wire] public CityPresenterBehaviour CityManager { get; private set; } = null!;
    [Wire] public DockBuilding DockBuilding { get; private set; } = null!;
    [Wire] public StationBuilding StationBuilding { get; private set; } = null!;
    [Wire] public InnovationCentreBuilding BoostShopBuilding { get; private set; } = null!;
    [Wire] public LogisticsCenterBuilding LogisticsCenterBuilding { get; private set; } = null!;
    [Wire] public LuckyWheelBuilding LuckyWheelBuilding { get; private set; } = null!;

    protected override void WhenStarted()
    {
        CityManager.Init(_cityBuildingPoints.Points);
        FactoriesManager.Init();
    }
}
