namespace Engine;

/// <summary>Sky, haze and season of a scene. If several are enabled, the one that was enabled last applies.</summary>
public sealed class Ambience : Behaviour
{
    [Wire]
    public Color Sky { get; set; } = new(0.42f, 0.52f, 0.70f);

    /// <summary>The light that the ground reflects.</summary>
    [Wire]
    public Color Bounce { get; set; } = new(0.34f, 0.30f, 0.24f);

    [Wire]
    public Color FogColor { get; set; } = new(0.62f, 0.82f, 0.95f);

    [Wire]
    public float FogAmount { get; set; } = 0.9f;

    /// <summary>The material of the sky, with the shader "sky". Without it, the sky has the colour of the haze.</summary>
    [Wire]
    public Material? Skybox { get; set; }

    /// <summary>How far the view reaches beyond the point that the camera looks at, as a multiple of the distance to that point.</summary>
    [Wire]
    public float Clearness { get; set; } = 1.2f;

    /// <summary>The radius of the map around the world's origin, in metres. Beyond it the land disappears in haze.</summary>
    [Wire]
    public float MapRadius { get; set; } = 1e6f;

    /// <summary>The square of ground whose corners are darkened, by its middle (x, z) and width.</summary>
    [Wire]
    public Vector3 MapArea { get; set; } = new(0, 0, 400);

    /// <summary>The greatest distance from the point looked at within which shadows are drawn, in metres. 0 switches them off.</summary>
    public float ShadowDistance { get; set; } = 1500;

    /// <summary>
    /// How far before and behind the camera's subject things are sharp, in metres; 0 if everything is. Machines without a graphics chip
    /// show everything sharp.
    /// </summary>
    [Wire]
    public float FocusRange { get; set; }

    /// <summary>The distance to the camera's subject; 0 for the distance to the ground in the middle of the picture.</summary>
    public float FocusDistance { get; set; }

    /// <summary>"summer", "autumn" or "winter"; empty keeps the present one.</summary>
    [Wire]
    public string Season { get; set; } = "";

    /// <summary>
    /// Returns the colour of the haze where nothing else is seen, with the same colour grading as everything that the shaders draw.
    /// </summary>
    internal Color Horizon(float saturation)
    {
        float r = Shown(FogColor.R), g = Shown(FogColor.G), b = Shown(FogColor.B), grey = 0.3f * r + 0.55f * g + 0.15f * b;
        return new(Mix(r), Mix(g), Mix(b));

        static float Shown(float light) => MathF.Sqrt(light / (1 + MathF.Max(light - 0.75f, 0) * 0.45f));
        float Mix(float part) => Math.Clamp(grey + (part - grey) * 1.1f * saturation, 0, 1);
    }

    /// <summary>The ambience that applies now.</summary>
    public static Ambience Current =>
        Host.Current.Get<WorldState>() is { Ambiences: [.., var last] } ? last : Host.Current.Get<WorldState>().Plain;

    protected internal override void WhenEnabled()
    {
        Host.Current.Get<WorldState>().Ambiences.Add(this);
        if (Season != "") Host.Current.Get<Meshes>().Season = Season;
    }

    protected internal override void WhenDisabled() => Host.Current.Get<WorldState>().Ambiences.Remove(this);
}
