namespace Engine;

/// <summary>What models, water and smoke wear when content says nothing else.</summary>
sealed class WorldDefaults
{
    public Material Material { get; } = new("world", "world");
    public Material Water { get; } = new("water", "water");
    public Material Smoke { get; } = new("particle", "particle");
}
