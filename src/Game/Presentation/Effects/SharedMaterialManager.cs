namespace Hollowmere.Presentation;

public enum Saturation { Desaturated, Saturated }

/// <summary>Draws the player's eye to something: the world around it loses its colours.</summary>
public sealed class SharedMaterialManager : ManagerBase
{
    const string Property = "_Saturation";
    const float Untouched = 2, FadeTime = 0.35f;

    Tween? _fade;

    /// <summary>The last game may have ended in grey.</summary>
    public override void Init() => Ambience.Saturation = 1;

    /// <param name="value">With colours, or without.</param>
    /// <param name="instant">For a place that the player leaves.</param>
    public void SetGlobalSaturation(Saturation value, bool instant = false)
    {
        _fade?.Kill();
        if (instant) Ambience.Saturation = (float)value;
        else _fade = Tween.Value(Ambience.Saturation, (float)value, FadeTime, static share => Ambience.Saturation = share);
    }

    /// <summary>What stands there keeps its colours whatever becomes of the world's.</summary>
    public void HighlightHierarchy(Transform hierarchy, bool highlight)
    {
        using var loan = ListPool<Model>.Get(out var models);
        hierarchy.Object.GetAllInChildren(models);
        foreach (IShaded model in models) model.SetSetting(Property, new(highlight ? Untouched : 1, 0, 0, 0));
    }
}

public sealed partial class PresentationContext
{
    public SharedMaterialManager SharedMaterials => GetManager<SharedMaterialManager>()!;
}
