namespace Hollowmere.Presentation;

/// <summary>What can be found on the station's view of the world. It is a region of its own kind.</summary>
public interface IStationScreen
{
    CameraBehaviour? MainCamera { get; }
    Transform? Dock { get; }
    Transform? MainBuilding { get; }
    Transform? BoostShop { get; }
    Transform? LogisticsCenter { get; }

    Transform? GetFactory(int factoryId);
    IMapLocation? GetLocation(int locationId);
}
