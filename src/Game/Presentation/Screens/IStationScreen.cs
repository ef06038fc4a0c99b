namespace Hollowmere.Presentation;

/// <summary>A view of the world whose camera features may lead.</summary>
public interface IWorldScreen
{
    /// <summary>None while the world is not there.</summary>
    CameraBehaviour? MainCamera { get; }
}

/// <summary>What can be found on the station's view of the world. It is a region of its own kind.</summary>
public interface IStationScreen : IWorldScreen
{
    Transform? Dock { get; }
    Transform? MainBuilding { get; }
    Transform? BoostShop { get; }
    Transform? LogisticsCenter { get; }
    Transform? LuckyWheel { get; }

    Transform? GetFactory(int factoryId);
    /// <summary>The place whose job builds the factory; 0 for one that stands nowhere.</summary>
    int GetFactoryLocationId(int factoryId);

    IMapLocation? GetLocation(int locationId);
}
