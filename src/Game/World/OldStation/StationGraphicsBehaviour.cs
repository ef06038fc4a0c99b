namespace Hollowmere.World.OldStation;

/// <summary>A look of the older station: its land, and where everything stands there.</summary>
public sealed class StationGraphicsBehaviour : Behaviour
{
    [Wire] CityBuildingPointsBehaviour _buildings = null!;

    /// <summary>The parcels of the city.</summary>
    public List<WorldPoint> Buildings => _buildings.Points;

    /// <summary>The plots of the factories. The number of each plot is the id of its factory.</summary>
    [Wire] public List<WorldPoint> Factories { get; private set; } = [];

    /// <summary>The plots for the factories of events, in their order.</summary>
    [Wire] public List<WorldPoint> EventFactories { get; private set; } = [];

    /// <summary>What is beside the tracks, which changes with the number of tracks.</summary>
    [Wire] public MeshSwitcherBehaviour Rails { get; private set; } = null!;

    /// <summary>The lanes of the city, which grow with it.</summary>
    [Wire] public MeshSwitcherBehaviour Roads { get; private set; } = null!;
}
