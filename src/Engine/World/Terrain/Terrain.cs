namespace Engine;

/// <summary>
/// A part of the map that is built by code from a few numbers, before it is first seen and again in every season. The land is built first,
/// then what runs over it, then what grows between.
/// </summary>
public abstract class Terrain : Behaviour
{
    readonly List<(BatchKey Key, Instance Copy)> _parts = [];
    readonly List<Seat> _seats = [];
    readonly List<Mesh> _made = [];
    int _builtFor;

    protected static MapColors Colors => Host.Current.Get<Meshes>().Files.Colors;

    /// <summary>Terrains with a lower rank are built earlier.</summary>
    protected internal virtual int Rank => 0;

    /// <summary>Makes its parts by <see cref="Show(MeshBuilder, bool, Material)"/> and <see cref="Show(Mesh, in Instance)"/>.</summary>
    protected abstract void Build();

    /// <summary>Adds a mesh that exists only once.</summary>
    protected void Show(MeshBuilder mesh, bool shadows = false, Material? material = null)
    {
        if (mesh.Indices.Length == 0) return;
        _made.Add(new(Name, mesh));
        material ??= Host.Current.Get<WorldDefaults>().Material;
        _parts.Add((new(_made[^1], material, null, Object.Layer, shadows, false), new(Transform.World, Color.White, Color.White)));
    }

    /// <summary>A copy of a model, placed in the world.</summary>
    protected void Show(Mesh mesh, in Instance copy) =>
        _parts.Add((new(mesh.Shape, Host.Current.Get<WorldDefaults>().Material, null, Object.Layer, true, false), copy));

    protected internal override void WhenEnabled()
    {
        var state = Host.Current.Get<WorldState>();
        int at = state.Terrains.FindIndex(other => other.Rank > Rank);
        state.Terrains.Insert(at < 0 ? state.Terrains.Count : at, this);
        state.TerrainVersion = 0;
        if (_builtFor != 0) Join();
    }

    protected internal override void WhenDisabled()
    {
        Host.Current.Get<WorldState>().Terrains.Remove(this);
        Quit();
    }

    protected internal override void WhenDestroyed() => Forget();

    /// <summary>Builds all enabled terrains now, without waiting for a camera.</summary>
    public static void BuildAll()
    {
        var state = Host.Current.Get<WorldState>();
        if (state.Terrains.Count > 0) state.RebuildIfOutdated(Host.Current.Get<Meshes>().Version);
    }

    /// <summary>Builds the terrain again. To be called when its fields have changed.</summary>
    public void Rebuild() => _builtFor = Host.Current.Get<WorldState>().TerrainVersion = 0;

    internal void RebuildIfOutdated(int meshVersion)
    {
        if (_builtFor == meshVersion) return;
        _builtFor = meshVersion;
        Quit();
        Forget();
        Build();
        Join();
    }

    void Join()
    {
        var scenery = Host.Current.Get<Scenery>();
        foreach (var (key, copy) in _parts) _seats.Add(scenery.Add(key, copy));
    }

    void Quit()
    {
        foreach (var seat in _seats) Host.Current.Get<Scenery>().Remove(seat);
        _seats.Clear();
    }

    void Forget()
    {
        foreach (var mesh in _made) mesh.Leave();
        _made.Clear();
        _parts.Clear();
    }
}
