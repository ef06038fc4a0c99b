namespace Hollowmere.Presentation;

/// <summary>A building of the station in which something is made.</summary>
public interface IFactoryBuilding
{
    int FactoryId { get; }
    Transform Transform { get; }
}

/// <summary>The station's view of the world. What the ways lead to is found in its scene.</summary>
public sealed class StationWorldScreenBehaviour : ScreenBaseBehaviour, IStationScreen
{
    readonly List<IMapLocation> _locations = [];
    readonly List<IFactoryBuilding> _factories = [];

    [Wire] Transform? _dock, _mainBuilding, _boostShop, _logisticsCenter;

    public CameraBehaviour? MainCamera => field ??= GetInChildren<CameraBehaviour>(inactive: true);
    public Transform? Dock => _dock;
    public Transform? MainBuilding => _mainBuilding;
    public Transform? BoostShop => _boostShop;
    public Transform? LogisticsCenter => _logisticsCenter;

    public Transform? GetFactory(int factoryId) => _factories.Find(one => one.FactoryId == factoryId)?.Transform;
    public IMapLocation? GetLocation(int locationId) => _locations.Find(one => one.LocationId == locationId);

    protected override void WhenCreated()
    {
        GetAllInChildren(_locations, inactive: true);
        GetAllInChildren(_factories, inactive: true);
    }
}
