using System.Numerics;

namespace Engine;

/// <summary>Many copies of one mesh without an object for each: trees, stones, flowers.</summary>
public sealed class Scatter : Behaviour
{
    readonly List<Instance> _instances = [];
    Batch? _batch;

    [Wire]
    public Mesh? Mesh { get; set; }

    [Wire]
    public Material? Material { get; set; }

    [Wire]
    public bool Shadows { get; set; } = true;

    public int Count => _instances.Count;

    /// <summary>Places are those of the world.</summary>
    public void Add(in Matrix4x4 place, Color? paint1 = null, Color? paint2 = null)
    {
        var instance = new Instance(place, paint1 ?? Mesh!.Head.Paint1, paint2 ?? Mesh!.Head.Paint2);
        _instances.Add(instance);
        _batch?.Add(instance);
    }

    public void Clear()
    {
        _instances.Clear();
        _batch?.Clear();
    }

    /// <summary>Draws copies in this frame only. The list is read when it is first seen, and again when its length changes.</summary>
    public static void Draw(Mesh mesh, Material material, List<Matrix4x4> places, bool shadows = true) =>
        Host.Current.Get<Scenery>().DrawOnce(new(mesh.Shape, material, null, 0, shadows, false), places);

    protected internal override void WhenEnabled()
    {
        if (Mesh == null) return;
        var material = Material ?? Host.Current.Get<WorldDefaults>().Material;
        _batch = Host.Current.Get<Scenery>().Join(new(Mesh.Shape, material, null, Object.Layer, Shadows, false));
        foreach (var instance in _instances) _batch.Add(instance);
    }

    protected internal override void WhenDisabled()
    {
        if (_batch != null) Host.Current.Get<Scenery>().Quit(_batch);
        _batch = null;
    }
}
