using System.Numerics;

namespace Engine;

/// <summary>What can be drawn by one call: the same triangles in the same material.</summary>
readonly record struct BatchKey(Mesh Mesh, Material Material, MaterialValues? Overrides, int Layer, bool Shadows, bool Moves);

/// <summary>A mesh with all its copies on the map: tested against the view here, drawn by one call.</summary>
public sealed class Batch
{
    const float Flat = 0.3f;                                             // roads, sleepers: nobody misses their shadow

    readonly BatchKey _key;
    readonly List<Model> _members = [];
    Instance[] _instances = [], _visible = [];
    Vector4[] _spheres = [];
    int _count, _meshVersion;

    internal Batch(in BatchKey key) => _key = key;

    internal BatchKey Key => _key;
    public Mesh Mesh => _key.Mesh;
    public Material Material => _key.Material;
    public MaterialValues? Overrides => _key.Overrides;
    public int Layer => _key.Layer;
    public bool Moves => _key.Moves;
    public bool CastsShadow => _key.Shadows && _key.Mesh.Bounds.Size.Y > Flat;
    internal bool Empty => _count == 0;

    /// <summary>What the last test against a view left over.</summary>
    public ReadOnlySpan<Instance> Visible => _visible.AsSpan(0, VisibleCount);
    public int VisibleCount { get; private set; }

    public int Cull(in Frustum view)
    {
        if (_visible.Length < _instances.Length) _visible = new Instance[_instances.Length];
        int count = 0;
        for (int i = 0; i < _count; i++)
        {
            var sphere = _spheres[i];
            if (view.Sees(sphere.AsVector3(), sphere.W)) _visible[count++] = _instances[i];
        }
        return VisibleCount = count;
    }

    internal void Add(Model member)
    {
        member.Slot = _count;
        _members.Add(member);
        Set(_count, default);
    }

    internal void Remove(Model member)
    {
        int last = --_count, at = member.Slot;
        var moved = _members[last];
        (_members[at], _instances[at], _spheres[at]) = (moved, _instances[last], _spheres[last]);
        moved.Slot = at;
        _members.RemoveAt(last);
    }

    internal void Clear() => _count = 0;
    internal void Add(in Instance instance) => Set(_count, instance);

    internal void Set(int at, in Instance instance)
    {
        if (at >= _instances.Length) Grow(Math.Max(4, at * 2));
        _instances[at] = instance;
        _spheres[at] = Sphere(instance);
        _count = Math.Max(_count, at + 1);
    }

    /// <summary>
    /// Takes over where the members stand now; says whether a still one changed. One that was drawn before and has moved since
    /// belongs to the moving ones.
    /// </summary>
    internal bool Follow(List<Model> started)
    {
        bool rebuilt = _meshVersion != Mesh.Version, changed = rebuilt;
        _meshVersion = Mesh.Version;
        foreach (var member in _members)
        {
            int version = member.Transform.Version;
            if (member.PlacedVersion == version && !rebuilt && !member.Repainted) continue;
            if (!Moves && member.PlacedVersion >= 0 && member.PlacedVersion != version) started.Add(member);
            changed |= member.PlacedVersion != version;
            Place(member);
        }
        if (rebuilt && _members.Count == 0) Measure();
        return changed;
    }

    internal void Place(Model member)
    {
        member.PlacedVersion = member.Transform.Version;
        member.Repainted = false;
        Set(member.Slot, member.Instance());
    }

    void Measure()
    {
        for (int i = 0; i < _count; i++) _spheres[i] = Sphere(_instances[i]);
    }

    Vector4 Sphere(in Instance instance)
    {
        var bounds = Mesh.Bounds;
        return new(instance.ToWorld(bounds.Center), bounds.Extent.Length() * instance.Scale);
    }

    void Grow(int size)
    {
        Array.Resize(ref _instances, size);
        Array.Resize(ref _spheres, size);
    }
}
