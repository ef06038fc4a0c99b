namespace Hollowmere.Presentation;

public enum Saturation { Desaturated, Saturated }

/// <summary>Highlights something in the world: it keeps its colours, and everything else loses them.</summary>
public sealed class SharedMaterialManager : ManagerBase<SharedMaterialManagerBehaviour>
{
    public const string SaturationProperty = "_Saturation";

    const string LogTag = nameof(SharedMaterialManager);

    /// <summary>The materials of everything that is solid, and of all water.</summary>
    public static Material[] Materials => [Host.Current.Get<WorldDefaults>().Material, Host.Current.Get<WorldDefaults>().Water];

    /// <summary>The colours of single words within a text, for <see cref="GradientUtils"/>.</summary>
    public static ColorGradient PositiveTextGradient => Assets.Load<ColorGradient>(nameof(PositiveTextGradient));
    public static ColorGradient BoostsTextGradient => Assets.Load<ColorGradient>(nameof(BoostsTextGradient));

    /// <summary>Highlights a place of the region that is shown, or ends that. Returns false if it isn't there.</summary>
    public bool HighlightLocation(int locationId, bool highlight)
    {
        var region = Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>();
        return Highlight(region?.GetLocationByLocationIdInActiveRegion(locationId)?.Transform, highlight, locationId, region?.ActiveRegionId ?? 0);
    }

    /// <summary>Highlights a place of the station, or ends that. Returns false if it isn't there.</summary>
    public bool HighlightStationLocation(int locationId, bool highlight) =>
        Highlight(Context.Screens.GetSpecificScreen<StationScreen>()?.GetTransform(locationId, out _), highlight, locationId, Regions.Station);

    /// <summary>Highlights an object with all that stands below it. Without highlights, the world has its colours back.</summary>
    public void HighlightHierarchy(Transform hierarchy, bool highlight) => ActiveBehaviour?.HighlightHierarchy(hierarchy, highlight);

    /// <summary>Gives everything its colours back.</summary>
    public void ClearHighlights() => ActiveBehaviour?.ClearHighlights();

    /// <summary>Takes the colours from everything, or gives them back.</summary>
    /// <param name="value">Whether everything has its colours.</param>
    /// <param name="instant">Whether the change is immediate. To be set if a still picture of the world is taken right after it.</param>
    public void SetGlobalSaturation(Saturation value, bool instant = false) => ActiveBehaviour?.SetGlobalSaturation(value, instant);

    bool Highlight(Transform? location, bool highlight, int locationId, int region)
    {
        if (location == null) Log.Error($"Location {locationId} is not in active region {region}", LogTag);
        else HighlightHierarchy(location, highlight);
        return location != null;
    }
}

public sealed partial class PresentationContext
{
    public SharedMaterialManager SharedMaterials => GetManager<SharedMaterialManager>()!;
}
