namespace Hollowmere.World;

/// <summary>The haze in the distance.</summary>
[Wire]
public sealed class FogParameters
{
    public Color Color { get; set; } = Color.White;

    /// <summary>How dense the haze is, from 0 to 1.</summary>
    public float Density { get; set; } = 0.9f;
}

/// <summary>Changes the haze of every place while it is enabled.</summary>
public sealed class SceneLightingEnvironmentOverrideBehaviour : Behaviour
{
    readonly FogParameters _fogStored = new();

    /// <summary>How much of this haze is mixed into the haze of a place, from 0 to 1.</summary>
    [Wire] float _share = 1;

    /// <summary>Whether the place gets its own haze back when this is disabled.</summary>
    [Wire] bool _restoreOnDisable = true;

    Ambience? _overridden;

    [Wire]
    public FogParameters Fog { get; private set; } = new();

    /// <summary>Applies the haze to the place where the player is now, because each place has an ambience of its own.</summary>
    protected override void EveryFrame()
    {
        if (Ambience.Current == _overridden) return;
        Restore();
        _overridden = Ambience.Current;
        (_fogStored.Color, _fogStored.Density) = (_overridden.FogColor, _overridden.FogAmount);
        _overridden.FogColor = Color.Lerp(_fogStored.Color, Fog.Color, _share);
        _overridden.FogAmount = _fogStored.Density + (Fog.Density - _fogStored.Density) * _share;
    }

    protected override void WhenDisabled()
    {
        if (_restoreOnDisable) Restore();
    }

    void Restore()
    {
        if (_overridden != null) (_overridden.FogColor, _overridden.FogAmount) = (_fogStored.Color, _fogStored.Density);
        _overridden = null;
    }
}
