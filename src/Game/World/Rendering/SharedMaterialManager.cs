namespace Hollowmere.Presentation;

public enum Saturation { Desaturated, Saturated }

/// <summary>Draws the eye to one thing in the world: that keeps its colours, and all others lose theirs.</summary>
public sealed class SharedMaterialManager : ManagerBase<SharedMaterialManagerBehaviour>
{
    public const string SaturationProperty = "_Saturation";

    /// <summary>Those of all that is solid and of all water.</summary>
    public static Material[] Materials => [Host.Current.Get<WorldDefaults>().Material, Host.Current.Get<WorldDefaults>().Water];

    public void HighlightHierarchy(Transform hierarchy, bool highlight) => ActiveBehaviour?.HighlightHierarchy(hierarchy, highlight);

    /// <summary>All have their colours again.</summary>
    public void ClearHighlights() => ActiveBehaviour?.ClearHighlights();

    /// <summary>Nothing is highlighted, or everything.</summary>
    /// <param name="value">For all of them.</param>
    /// <param name="instant">Before a still picture of the world is taken.</param>
    public void SetGlobalSaturation(Saturation value, bool instant = false) => ActiveBehaviour?.SetGlobalSaturation(value, instant);
}

public sealed partial class PresentationContext
{
    public SharedMaterialManager SharedMaterials => GetManager<SharedMaterialManager>()!;
}
