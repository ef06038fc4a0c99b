using Hollowmere.Models.Regions;
using Hollowmere.Presentation;

namespace Hollowmere.World;

public enum Saturation { Desaturated, Saturated }

/// <summary>Draws the eye to one thing in the world: that keeps its colours, and all others lose theirs.</summary>
public sealed class SharedMaterialManager : ManagerBase<SharedMaterialManagerBehaviour>
{
    public void HighlightHierarchy(Transform hierarchy, bool highlight) => ActiveBehaviour?.HighlightHierarchy(hierarchy, highlight);

    public void HighlightLocation(int locationId, bool highlight)
    {
        var map = Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>();
        Highlight(map?.GetLocationByLocationIdInActiveRegion(locationId), locationId, map?.ActiveRegionId ?? 0, highlight);
    }

    public void HighlightStationLocation(int locationId, bool highlight) =>
        Highlight(Context.Screens.GetSpecificScreen<IStationScreen>()?.GetLocation(locationId), locationId, Regions.Station, highlight);

    /// <param name="buildingId">That of the building itself, not of its kind.</param>
    public void HighlightCityBuilding(int buildingId, bool highlight)
    {
        if (Context.City.ActiveBehaviour?.GetCityBuildingBehaviourByInstanceId(buildingId) is { } building)
            HighlightHierarchy(building.Transform, highlight);
        else Log.Error($"Building {buildingId} is not on player station", nameof(SharedMaterialManager));
    }

    /// <summary>All have their colours again.</summary>
    public void ClearHighlights() => ActiveBehaviour?.ClearHighlights();

    /// <summary>Nothing is highlighted, or everything.</summary>
    public void SetGlobalSaturation(Saturation value) => ActiveBehaviour?.SetGlobalSaturation(value);

    void Highlight(IMapLocation? location, int locationId, int regionId, bool highlight)
    {
        if (location is Component place) HighlightHierarchy(place.Transform, highlight);
        else Log.Error($"Location {locationId} is not in active region {regionId}", nameof(SharedMaterialManager));
    }
}
