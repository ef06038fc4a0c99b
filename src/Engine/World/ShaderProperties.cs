namespace Engine;

/// <summary>The properties that content may set for each shader, with their default values.</summary>
public static class ShaderProperties
{
    static readonly Vector4 One = Vector4.One, None = Vector4.Zero;

    static readonly Dictionary<string, Vector4> World = new()
    {
        ["_WindIntensity"] = One, ["_WindFrequency"] = One,
        ["_AmbientLight"] = None, ["_TintLights"] = None, ["_TintShadows"] = None,
        ["_WorldSpaceColorTint_StartColor"] = None, ["_WorldSpaceColorTint_EndColor"] = None,
        ["_WorldSpaceColorTint_Direction"] = None, ["_WorldSpaceColorTint_Range"] = None,
        ["_PerInstanceColorTintFrom"] = One, ["_PerInstanceColorTintTo"] = One,
        ["_VertexColorMultiply"] = One, ["_Saturation"] = One, ["_ToneCorrection"] = None,
    };

    static readonly Dictionary<string, Vector4> Water = new()
    {
        ["_WaterColorShallow"] = new(0.42f, 0.86f, 0.84f, 1), ["_WaterColorDeep"] = new(0.13f, 0.52f, 0.76f, 1),
        ["_WaterColorEdge"] = new(0.98f, 0.98f, 0.98f, 1),
        ["_WaveAmplitude"] = One, ["_WaveLength"] = One, ["_WaveDirection"] = Vector4.UnitX,
        ["_WavesRotation"] = Vector4.UnitX, ["_WavesVScaleMultiplier"] = new(0.1f, 0, 0, 0),
        ["_WavesTextureUVScale"] = new(0.001f, 0, 0, 0), ["_WavesTextureUVScaleDetail"] = new(4, 0, 0, 0),
        ["_WavesAnimationSpeed"] = One, ["_WavesStrength"] = new(0.3f, 0, 0, 0), ["_WavesNoiseStrength"] = None,
        ["_WavesSpecularDirection"] = Vector4.UnitX, ["_WavesSpecularDirectionSlope"] = new(3, 0, 0, 0),
        ["_WavesSpecularSpread"] = new(4, 0, 0, 0), ["_WavesSpecularGlossiness"] = new(255, 0, 0, 0),
        ["_WavesSpecularColor"] = One, ["_FoamColor"] = new(0.98f, 0.98f, 0.98f, 1), ["_FoamUVScale"] = new(0.04f, 0, 0, 0),
        ["_Saturation"] = One,
    };

    static readonly Dictionary<string, Vector4> Sky = new()
    {
        ["_SkyColor"] = new(0.36f, 0.65f, 0.92f, 1), ["_CloudColor"] = One, ["_Rotation"] = None, ["_Saturation"] = One,
    };

    static readonly Dictionary<string, Vector4> Plain = new()
    {
        ["_Color"] = One, ["_MainTex"] = None, ["_DirtMask"] = None, ["_Saturation"] = One,
    };

    /// <summary>The smallest and the largest value of those properties that look broken beyond these limits.</summary>
    static readonly Dictionary<string, (float Min, float Max)> Limits = new()
    {
        ["_WindIntensity"] = (0, 30), ["_WindFrequency"] = (0, 10),
        ["_Saturation"] = (0, 3), ["_ToneCorrection"] = (0, 1), ["_WaveAmplitude"] = (0, 100), ["_WavesVScaleMultiplier"] = (0, 1),
        ["_WavesTextureUVScaleDetail"] = (2, 20), ["_WavesAnimationSpeed"] = (0, 10), ["_WavesStrength"] = (0, 1),
        ["_WavesNoiseStrength"] = (0, 2), ["_WavesSpecularSpread"] = (0, 100), ["_WavesSpecularGlossiness"] = (0.1f, 1000),
    };

    /// <summary>Returns what is wrong with a value of a property, or null.</summary>
    public static string? Complaint(string name, float value) =>
        Limits.TryGetValue(name, out var limit) && (value < limit.Min || value > limit.Max)
            ? $"'{name}' must be from {limit.Min} to {limit.Max}." : null;

    /// <summary>Returns the names of the textures that a shader reads. One that is not set is white.</summary>
    public static ReadOnlySpan<string> TexturesOf(string shader) => shader switch
    {
        "unlit" => Picture,
        "paint" => Mask,
        _ => default,
    };

    static readonly string[] Picture = ["_MainTex"], Mask = ["_DirtMask"];

    /// <summary>
    /// Returns the properties of a shader, which must not be changed. The type is no interface, so that a loop over them allocates nothing.
    /// </summary>
    public static Dictionary<string, Vector4> Of(string shader) => shader switch
    {
        "world" => World,
        "water" => Water,
        "sky" => Sky,
        _ => Plain,
    };
}
