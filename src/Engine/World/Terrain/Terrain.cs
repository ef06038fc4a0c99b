namespace Engine;

/// <summary>Something that exists once and follows the map: its triangles are made by code, anew in every season.</summary>
public abstract class Terrain : Behaviour
{
    readonly List<(Mesh Mesh, Material Material, bool Shadows)> _meshes = [];
    readonly List<Batch> _shown = [];
    int _builtFor;

    protected static MapColors Colors => Host.Current.Get<Meshes>().Files.Colors;

    /// <summary>Makes the meshes by <see cref="Show"/>.</summary>
    protected abstract void Build();

    protected void Show(MeshBuilder mesh, bool shadows = false, Material? material = null)
    {
        if (mesh.Indices.Length > 0) _meshes.Add((new Mesh(Name, mesh), material ?? Host.Current.Get<WorldDefaults>().Material, shadows));
    }

    protected internal override void WhenEnabled()
    {
        if (_builtFor == 0) Rebuild(); else Join();
    }

    protected internal override void WhenDisabled() => Quit();
    protected internal override void WhenDestroyed() => Forget();

    protected internal override void EveryFrame()
    {
        if (_builtFor != Host.Current.Get<Meshes>().Version) Rebuild();
    }

    /// <summary>Call when the fields changed.</summary>
    protected void Rebuild()
    {
        _builtFor = Host.Current.Get<Meshes>().Version;
        Quit();
        Forget();
        Build();
        Join();
    }

    void Join()
    {
        var scenery = Host.Current.Get<Scenery>();
        foreach (var (mesh, material, shadows) in _meshes)
        {
            var batch = scenery.Join(new(mesh, material, null, Object.Layer, shadows, false));
            batch.Add(new Instance(Transform.World, Color.White, Color.White));
            scenery.Changed(batch);
            _shown.Add(batch);
        }
    }

    void Quit()
    {
        foreach (var batch in _shown) Host.Current.Get<Scenery>().Quit(batch);
        _shown.Clear();
    }

    void Forget()
    {
        foreach (var (mesh, _, _) in _meshes) mesh.Leave();
        _meshes.Clear();
    }
}
