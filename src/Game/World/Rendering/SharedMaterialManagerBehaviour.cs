namespace Hollowmere.World;

/// <summary>
/// Fades the colours of the materials that all models share. A highlighted model has a copy of its material instead, which keeps its
/// colours or gets them back. The copy is removed when the model is as grey, or as bright, as all the others again.
/// </summary>
public sealed class SharedMaterialManagerBehaviour : ManagerBehaviourBase<SharedMaterialManager>
{
    readonly Dictionary<Model, (Material Original, Material Copy)> _worn = [];
    readonly HashSet<Model> _highlighted = [];
    readonly List<Model> _models = [];

    /// <summary>Seconds from colour to grey.</summary>
    [Wire] float _fadeTime = 0.25f;

    /// <summary>How much colour the models that aren't highlighted keep, from 0 to 1.</summary>
    [Wire] float _desaturated;

    Material[] _globalMaterials = [];
    float _saturation = 1, _wanted = 1;

    public void HighlightHierarchy(Transform hierarchy, bool highlight)
    {
        hierarchy.Object.GetAllInChildren(_models);
        if (_models.Count == 0) Log.Warning($"Trying to highlight object '{hierarchy.Name}' without graphical children.", LogTag);
        else if (highlight) _models.ForEach(Highlight);
        else _highlighted.ExceptWith(_models);
        if (_models.Count > 0) _wanted = highlight ? _desaturated : 1;
        _models.Clear();
    }

    public void ClearHighlights() => SetGlobalSaturation(Saturation.Saturated, instant: false);

    public void SetGlobalSaturation(Saturation value, bool instant)
    {
        _wanted = value == Saturation.Saturated ? 1 : _desaturated;
        if (value == Saturation.Saturated) _highlighted.Clear();
        if (!instant) return;
        SetSaturation(_wanted);
        Restore();
    }

    static string LogTag => nameof(SharedMaterialManager);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _globalMaterials = SharedMaterialManager.Materials;
    }

    protected override void EveryFrame()
    {
        float step = Clock.Delta / _fadeTime;
        if (_saturation != _wanted) SetSaturation(Approach(_saturation, _wanted));
        foreach (var (model, (_, copy)) in _worn)
        {
            bool isHighlighted = _highlighted.Contains(model);
            float own = copy.GetFloat(SharedMaterialManager.SaturationProperty), wanted = isHighlighted ? 1 : _wanted;
            if (own != wanted) copy.SetFloat(SharedMaterialManager.SaturationProperty, own = Approach(own, wanted));
            if (!model.Alive() || !isHighlighted && own == _saturation) Restore(model);
        }

        float Approach(float from, float to) => from + Math.Clamp(to - from, -step, step);
    }

    protected override void WhenDestroyed()
    {
        Restore();
        SetSaturation(1);
    }

    /// <summary>
    /// Sets how much of its colours each material keeps. A material that keeps all has no value of its own, so that the look of the next
    /// place can set one.
    /// </summary>
    void SetSaturation(float value)
    {
        const string property = SharedMaterialManager.SaturationProperty;
        _saturation = value;
        foreach (var material in _globalMaterials)
        {
            material.Values.Clear(property);
            if (value != 1) material.SetFloat(property, value * material.GetFloat(property));
        }
    }

    void Highlight(Model model)
    {
        if (!_worn.ContainsKey(model))
        {
            var original = model.SharedMaterial;
            if (!_globalMaterials.Contains(original)) return;
            var copy = original.Clone();
            copy.Look = original.Look;
            _worn[model] = (original, model.SharedMaterial = copy);
        }
        _highlighted.Add(model);
    }

    void Restore(Model model)
    {
        _highlighted.Remove(model);
        if (_worn.Remove(model, out var worn) && model.Alive()) model.SharedMaterial = worn.Original;
    }

    void Restore()
    {
        foreach (var model in _worn.Keys) Restore(model);
    }
}
