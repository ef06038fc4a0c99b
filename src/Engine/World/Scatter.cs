namespace Engine;

/// <summary>Many copies of one mesh without an object for each: trees, stones, flowers.</summary>
public sealed class Scatter : Behaviour
{
    readonly List<Instance> _instances = [];
    readonly List<Seat> _seats = [];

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
        if (ActiveAndEnabled) Join(instance);
    }

    public void Clear()
    {
        _instances.Clear();
        Quit();
    }

    /// <summary>Draws copies in this frame only. The list is read when it is first seen, and again when its length changes.</summary>
    public static void Draw(Mesh mesh, Material material, List<Matrix4x4> places, bool shadows = true) =>
        Host.Current.Get<Scenery>().DrawOnce(new(mesh.Shape, material, null, 0, shadows, false), places);

    protected internal override void WhenEnabled()
    {
        foreach (var instance in _instances) Join(instance);
    }

    protected internal override void WhenDisabled() => Quit();

    void Join(in Instance instance)
    {
        var material = Material ?? Host.Current.Get<WorldDefaults>().Material;
        _seats.Add(Host.Current.Get<Scenery>().Add(new(Mesh!.Shape, material, null, Object.Layer, Shadows, false), instance));
    }

    void Quit()
    {
        foreach (var seat in _seats) Host.Current.Get<Scenery>().Remove(seat);
        _seats.Clear();
    }
}
