namespace Engine;

/// <summary>
/// Copies of a mesh that never move. They are drawn by the same call as everything else of their shape, and can be left out of the picture
/// all at once. Their shadows stay, since those may reach into the picture.
/// </summary>
public sealed class StandingCopies
{
    readonly BatchKey _key;
    Batch? _batch;

    public StandingCopies(Mesh mesh, Material material, bool castShadows, IReadOnlyList<Matrix4x4> places)
    {
        _key = new(mesh.Shape, material, null, 0, castShadows, false);
        Instances = new Instance[places.Count];
        for (int i = 0; i < Instances.Length; i++) Instances[i] = new(places[i], mesh.Head.Paint1, mesh.Head.Paint2);
        Spheres = new Vector4[Instances.Length];
    }

    internal Instance[] Instances { get; }
    internal Vector4[] Spheres { get; }

    /// <summary>Whether the copies are looked at one by one, to find those in view.</summary>
    public bool IsVisible
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _batch?.Changed();
        }
    }

    public void Join() => _batch ??= Host.Current.Get<Scenery>().Add(_key, this);

    public void Leave()
    {
        if (_batch != null) Host.Current.Get<Scenery>().Remove(_batch, this);
        _batch = null;
    }
}
