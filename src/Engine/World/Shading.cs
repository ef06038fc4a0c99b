namespace Engine;

/// <summary>What can be left out of the light, to see what it is worth and what it costs.</summary>
public sealed class Shading
{
    public bool Shadows { get; set; } = true;

    /// <summary>Whether what rises around a point hides sky from it.</summary>
    public bool Occlusion { get; set; } = true;

    /// <summary>How dark that makes it, and from how far it does; 1 is usual for both.</summary>
    public float Intensity { get; set; } = 1;
    public float Radius { get; set; } = 1;
}
