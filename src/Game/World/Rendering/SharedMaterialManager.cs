namespace Hollowmere.Presentation;

public enum Saturation { Desaturated, Saturated }

/// <summary>Highlights something in the world: it keeps its colours, and everything else loses them.</summary>
public sealed class SharedMaterialManager : ManagerBase<SharedMaterialManagerBehaviour>
{
    public const string SaturationProperty = "_Saturation";

    /// <summary>The materials of everything that is solid, and of all water.</summary>
    public static Material[] Materials => [Host.Current.Get<WorldDefaults>().Material, Host.Current.Get<WorldDefaults>().Water];

    public void HighlightHierarchy(Transform hierarchy, bool highlight) => ActiveBehaviour?.HighlightHierarchy(hierarchy, highlight);

    /// <summary>Gives everything its colours back.</summary>
    public void ClearHighlights() => ActiveBehaviour?.ClearHighlights();

    /// <summary>Takes the colours from everything, or gives them back.</summary>
    /// <param name="value">Whether everything has its colours.</param>
    /// <param name="instant">Whether the change is immediate. To be set if a still picture of the world is taken right after it.</param>
    public void SetGlobalSaturation(Saturation value, bool instant = false) => ActiveBehaviour?.SetGlobalSaturation(value, instant);
}

public sealed partial class PresentationContext
{
    public SharedMaterialManager SharedMaterials => GetManager<SharedMaterialManager>()!;
}
