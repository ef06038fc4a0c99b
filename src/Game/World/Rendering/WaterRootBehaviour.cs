namespace Hollowmere.World;

/// <summary>Chooses for all water whether it is clear at its banks and has foam there.</summary>
public sealed class WaterRootBehaviour : Behaviour
{
    const string On = "WATER_EDGEBLEND_ON", Off = "WATER_EDGEBLEND_OFF";

    public static Material WaterMaterial => Host.Current.Get<WorldDefaults>().Water;

    [Wire]
    public bool EdgeBlend { get; set; } = true;

    /// <summary>Chooses the variant of the shader. To be called after a change.</summary>
    public void UpdateShader() => WaterMaterial.Keywords = EdgeBlend ? On : Off;
}
