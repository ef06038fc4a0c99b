namespace Engine;

/// <summary>The parts of the scene that are enabled.</summary>
sealed class WorldState
{
    public List<Camera> Cameras { get; } = [];

    /// <summary>Whether something else fills the whole window, so that no camera draws.</summary>
    public bool IsHidden { get; set; }

    /// <summary>The last main camera that was switched off.</summary>
    public Camera? Covered { get; set; }

    public List<Light> Suns { get; } = [];
    public List<Ambience> Ambiences { get; } = [];
    public List<Smoke> Smokes { get; } = [];
    public List<Terrain> Terrains { get; } = [];
    public List<Clearing> Clearings { get; } = [];

    /// <summary>Tracks and roads, with their width and the level ground on both sides.</summary>
    public List<(MapLine Line, float Width, float Verge)> Ways { get; } = [];
    public List<Land> Lands { get; } = [];
    public List<VirtualCamera> Virtual { get; } = [];

    /// <summary>The ambience of a scene that sets none.</summary>
    public Ambience Plain { get; } = new();

    /// <summary>The version of the meshes for which all terrains are built, or 0 when one has to be built anew.</summary>
    public int TerrainVersion { get; set; }

    public void RebuildIfOutdated(int meshVersion)
    {
        if (TerrainVersion == meshVersion) return;
        TerrainVersion = meshVersion;
        for (int i = 0; i < Terrains.Count; i++) Terrains[i].RebuildIfOutdated(meshVersion);
    }
}
