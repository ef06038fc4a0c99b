namespace Engine;

/// <summary>Parts of the lighting that can be switched off, to see what they are worth and what they cost.</summary>
public sealed class Shading
{
    public bool Shadows { get; set; } = true;

    /// <summary>Whether all copies of a model are drawn by one call. Without that, it can be seen what batches are worth.</summary>
    public bool Batching { get; set; } = true;

    /// <summary>Whether there is ambient occlusion: things that rise around a point hide the sky from it.</summary>
    public bool Occlusion { get; set; } = true;

    /// <summary>Whether the ambient occlusion is drawn at half the resolution, which costs less.</summary>
    public bool Downsample { get; set; } = true;

    /// <summary>How dark the ambient occlusion is, and from how far things have an effect; 1 is usual for both.</summary>
    public float Intensity { get; set; } = 1;
    public float Radius { get; set; } = 1;
}
