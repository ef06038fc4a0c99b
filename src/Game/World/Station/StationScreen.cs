namespace Hollowmere.World;

/// <summary>The screen of the player's station. There are two stations, of which the player has one.</summary>
public abstract class StationScreen : ScreenBaseBehaviour, IWorldScreen
{
    [Wire] LocalMapRegionBehaviour _stationRegion = null!;

    public CameraBehaviour? MainCamera => _stationRegion.MainCamera;

    public abstract Transform Dock { get; }
    public abstract Transform MainBuilding { get; }
    public abstract Transform BoostShop { get; }
    public abstract Transform LogisticsCenter { get; }
    public abstract Transform LuckyWheel { get; }

    public abstract Transform? GetFactory(int factoryId);

    /// <summary>Returns the place whose job builds the factory; 0 if it needs no job.</summary>
    public virtual int GetFactoryLocationId(int factoryId) => 0;

    /// <summary>Returns the transform of a place, and what the camera follows to show it.</summary>
    public virtual Transform? GetTransform(int locationId, out Transform? cameraTarget)
    {
        var location = GetLocation(locationId);
        cameraTarget = location?.CameraTarget;
        return location?.Transform;
    }

    public LocalMapLocationBehaviour? GetLocation(int locationId) =>
        _stationRegion.Locations.FirstOrDefault(location => location.LocationId == locationId);
}
