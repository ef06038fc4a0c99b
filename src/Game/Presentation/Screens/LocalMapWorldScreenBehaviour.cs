using Corvane.Common.AssetProvider;

namespace Hollowmere.Presentation;

/// <summary>Shows one region at a time. Of the regions that were loaded for a visit, the last two are kept.</summary>
public sealed class LocalMapWorldScreenBehaviour : ScreenBaseBehaviour, IWorldScreen
{
    const int DefaultRegion = 1, KeptRegions = 2;

    readonly Dictionary<int, LocalMapRegionHandler> _regionHandlers = [];

    /// <summary>0 before the first visit.</summary>
    public int ActiveRegionId { get; private set; }

    public LocalMapRegionHandler? ActiveRegionHandler => ActiveRegionId == 0 ? null : HandlerOf(ActiveRegionId);
    public CameraBehaviour? MainCamera => ActiveRegion?.MainCamera;

    /// <summary>The regions that were loaded, oldest first. The default region is never among them, so it is never unloaded.</summary>
    Queue<int> RegionHistory { get; } = [];

    LocalMapRegionBehaviour? ActiveRegion => ActiveRegionHandler?.Behaviour;

    public override void Show(ScreenInitParameters? parameters) => Show((parameters as LocalMapInitParameters)?.Region ?? DefaultRegion);

    /// <summary>Changes to a region. It becomes visible as soon as it is loaded.</summary>
    public void Show(int regionId)
    {
        ActiveRegionHandler?.SetActive(false);
        ActiveRegionId = regionId;
        ActiveRegionHandler?.SetActive(true);
    }

    public bool IsRegionLoaded(int regionId) => regionId != 0 && HandlerOf(regionId).IsLoaded();

    public IAssetInstanceHandle LoadRegion(int regionId)
    {
        if (regionId > DefaultRegion) RegionHistory.Enqueue(regionId);
        return HandlerOf(regionId).LoadAsync(Transform);
    }

    public void UnloadUnusedRegions()
    {
        while (RegionHistory.Count > KeptRegions) UnloadRegion(RegionHistory.Dequeue());
    }

    public void SetLocationsInteractionMask(IReadOnlyCollection<int>? locationIds)
    {
        foreach (var handler in _regionHandlers.Values) handler.Behaviour?.SetLocationsInteractionMask(locationIds);
    }

    public void SetStationBuildingInteractable(bool value)
    {
        foreach (var handler in _regionHandlers.Values) handler.Behaviour?.SetStationBuildingInteractable(value);
    }

    public LocalMapLocationBehaviour? GetLocationByLocationIdInActiveRegion(int locationId) =>
        ActiveRegion?.Locations.FirstOrDefault(location => location.LocationId == locationId);

    public Transform? GetTransformOfStationBuildingInActiveRegion() => ActiveRegion?.StationBuilding?.Transform;

    void UnloadRegion(int regionId)
    {
        if (regionId != ActiveRegionId && !RegionHistory.Contains(regionId)) HandlerOf(regionId).Unload();
    }

    LocalMapRegionHandler HandlerOf(int regionId)
    {
        if (!_regionHandlers.TryGetValue(regionId, out var handler))
            _regionHandlers[regionId] = handler = new(Context, Context.Definitions.Get<RegionDefinition>(regionId));
        return handler;
    }
}
