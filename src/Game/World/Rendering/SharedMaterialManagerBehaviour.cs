namespace Hollowmere.World;

/// <summary>
/// The materials that the whole world wears. A highlighted model wears a copy in full colour instead, until the others have got
/// their colours back.
/// </summary>
public sealed class SharedMaterialManagerBehaviour : ManagerBehaviourBase<SharedMaterialManager>
{
    readonly Dictionary<Model, Material> _originalMaterials = [];
    readonly Dictionary<Material, Material> _copies = [];
    readonly List<Model> _models = [];

    /// <summary>Seconds from colour to grey.</summary>
    [Wire] float _fadeTime = 0.25f;

    /// <summary>How much colour the others keep.</summary>
    [Wire] float _desaturated;

    Material[] _globalMaterials = [];
    float _saturation = 1, _wanted = 1;

    public void HighlightHierarchy(Transform hierarchy, bool highlight)
    {
        if (_wanted >= 1) Restore();
        hierarchy.Object.GetAllInChildren(_models);
        if (_models.Count == 0) Log.Warning($"Trying to highlight object '{hierarchy.Name}' without graphical children.", LogTag);
        else if (highlight) _models.ForEach(Highlight);
        else _models.ForEach(Restore);
        if (_models.Count > 0 && highlight) _wanted = _desaturated;
        _models.Clear();
    }

    public void ClearHighlights() => _wanted = 1;

    public void SetGlobalSaturation(Saturation value, bool instant)
    {
        _wanted = value == Saturation.Saturated ? 1 : _desaturated;
        if (instant) SetSaturation(_wanted);
    }

    static string LogTag => nameof(SharedMaterialManager);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _globalMaterials = SharedMaterialManager.Materials;
    }

    protected override void EveryFrame()
    {
        if (_saturation == _wanted) return;
        float step = Clock.Delta / _fadeTime;
        SetSaturation(_saturation + Math.Clamp(_wanted - _saturation, -step, step));
        if (_saturation >= 1) Restore();
    }

    protected override void WhenDestroyed()
    {
        Restore();
        SetSaturation(1);
    }

    void SetSaturation(float value)
    {
        _saturation = value;
        foreach (var material in _globalMaterials) material.SetFloat(SharedMaterialManager.SaturationProperty, value);
    }

    void Highlight(Model model)
    {
        if (_originalMaterials.ContainsKey(model) || !_globalMaterials.Contains(model.SharedMaterial)) return;
        var original = _originalMaterials[model] = model.SharedMaterial;
        if (!_copies.TryGetValue(original, out var copy))
        {
            _copies[original] = copy = original.Clone();
            copy.SetFloat(SharedMaterialManager.SaturationProperty, 1);
        }
        copy.Look = original.Look;
        model.SharedMaterial = copy;
    }

    void Restore(Model model)
    {
        if (_originalMaterials.Remove(model, out var original) && model.Alive()) model.SharedMaterial = original;
    }

    void Restore()
    {
        foreach (var (model, original) in _originalMaterials)
            if (model.Alive()) model.SharedMaterial = original;
        _originalMaterials.Clear();
    }
}
