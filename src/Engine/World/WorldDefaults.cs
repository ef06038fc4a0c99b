namespace Engine;

/// <summary>What models, water and smoke wear when content says nothing else: a change to one is seen everywhere.</summary>
public sealed class WorldDefaults
{
    public Material Material { get; } = new("world", "world");
    public Material Water { get; } = new("water", "water");
    public Material Smoke { get; } = new("particle", "particle");

    /// <summary>For pictures of models, which keep their colours whatever the world wears.</summary>
    internal Material Pictures { get; } = new("picture", "world");
}
