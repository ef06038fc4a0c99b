namespace Engine;

/// <summary>The materials of models, water and smoke for which content sets no other. A change to one of them is seen everywhere.</summary>
public sealed class WorldDefaults
{
    public Material Material { get; } = new("world", "world");
    public Material Water { get; } = new("water", "water");
    public Material Smoke { get; } = new("particle", "particle");

    /// <summary>The material for pictures of models, which keep their colours when the world's material changes.</summary>
    internal Material Pictures { get; } = new("picture", "world");
}
