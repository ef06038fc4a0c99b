namespace Hollowmere.World;

/// <summary>The root of a region's world.</summary>
public sealed partial class LocalMapRegionBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<LocalMapLocationBehaviour> _locations = [];

    /// <summary>All places, including hidden ones, in the order of the scene tree.</summary>
    public IReadOnlyList<LocalMapLocationBehaviour> Locations
    {
        get
        {
            if (_locations.Count == 0) GetAllInChildren(_locations, inactive: true);
            return _locations;
        }
    }

    public LocalMapStationBuildingBehaviour? StationBuilding => field ??= GetInChildren<LocalMapStationBuildingBehaviour>(inactive: true);
    public CameraBehaviour? MainCamera => field ??= GetInChildren<CameraBehaviour>(inactive: true);

    public TreesRenderingBehaviour? GetTreesRenderingBehaviour() => MainCamera?.Get<TreesRenderingBehaviour>();

    /// <summary>Restricts clicks to these places; null allows all of them.</summary>
    public void SetLocationsInteractionMask(IReadOnlyCollection<int>? locationIds)
    {
        foreach (var location in Locations) location.SetClickInteraction(locationIds == null || locationIds.Contains(location.LocationId));
    }

    public void SetStationBuildingInteractable(bool value)
    {
        if (StationBuilding is { } building) building.Interactable = value;
    }

    /// <summary>Refreshes all places, since their content may have changed while the region was hidden.</summary>
    protected override void WhenEnabled()
    {
        foreach (var location in Locations) location.Init();
    }
}
