namespace Engine;

/// <summary>What can be drawn by one call: the same triangles in the same material.</summary>
readonly record struct BatchKey(Mesh Mesh, Material Material, MaterialValues? Overrides, int Layer, bool Shadows, bool Moves);

/// <summary>The place of one copy in its batch. A copy that belongs to a model follows it; any other stays where it was put.</summary>
sealed class Seat(Batch batch, Model? model)
{
    public Batch Batch => batch;
    public Model? Model => model;
    public int Slot { get; set; }
    public int PlacedVersion { get; set; } = -1;
}

/// <summary>A mesh with all its copies on the map. They are drawn by one call, after those out of view have been sorted out here.</summary>
public sealed class Batch
{
    const float MinShadowHeight = 0.3f;                                  // in metres: nobody misses the shadows of roads and sleepers

    readonly BatchKey _key;
    readonly List<Seat> _seats = [];
    readonly List<StandingCopies> _standing = [];
    Instance[] _instances = [], _visible = [];
    Vector4[] _spheres = [];
    Frustum _view;
    bool _culled;
    int _count, _standingCount, _models, _meshVersion;

    internal Batch(in BatchKey key) => _key = key;

    internal BatchKey Key => _key;
    public Mesh Mesh => _key.Mesh;
    public Material Material => _key.Material;
    public MaterialValues? Overrides => _key.Overrides;
    public int Layer => _key.Layer;
    public bool Moves => _key.Moves;
    public bool CastsShadow => _key.Shadows && _key.Mesh.Bounds.Size.Y > MinShadowHeight;
    internal bool Empty => _count + _standingCount == 0;

    /// <summary>The copies that were in view at the last <see cref="Cull"/>.</summary>
    public ReadOnlySpan<Instance> Visible => _visible.AsSpan(0, VisibleCount);
    public int VisibleCount { get; private set; }

    /// <summary>Finds the copies in view and returns their number.</summary>
    /// <param name="forShadows">Whether those are included that their owner has left out of the picture.</param>
    public int Cull(in Frustum view, bool forShadows = false)
    {
        if (Mesh.Hidden) return VisibleCount = 0;
        if (_culled && _view.IsSame(view)) return VisibleCount;          // neither the copies nor the camera moved
        (_view, _culled) = (view, true);
        if (_visible.Length < _instances.Length + _standingCount) _visible = new Instance[_instances.Length + _standingCount];
        VisibleCount = 0;
        Collect(view, _instances.AsSpan(0, _count), _spheres);
        foreach (var copies in _standing)
        {
            if (forShadows || copies.IsVisible) Collect(view, copies.Instances, copies.Spheres);
        }
        return VisibleCount;
    }

    void Collect(in Frustum view, ReadOnlySpan<Instance> instances, ReadOnlySpan<Vector4> spheres)
    {
        int count = VisibleCount;
        for (int i = 0; i < instances.Length; i++)
        {
            var sphere = spheres[i];
            if (view.Sees(sphere.AsVector3(), sphere.W)) _visible[count++] = instances[i];
        }
        VisibleCount = count;
    }

    internal void Add(StandingCopies copies)
    {
        _standing.Add(copies);
        _standingCount += copies.Instances.Length;
        Measure(copies);
    }

    internal void Remove(StandingCopies copies)
    {
        _standing.Remove(copies);
        _standingCount -= copies.Instances.Length;
        Changed();
    }

    /// <summary>To be called when other copies may be in view although neither they nor the camera have moved.</summary>
    internal void Changed() => _culled = false;

    internal Seat Add(in Instance instance, Model? model = null)
    {
        var seat = new Seat(this, model) { Slot = _count };
        _seats.Add(seat);
        if (model != null) _models++;
        Put(instance);
        return seat;
    }

    /// <summary>Adds a copy without a seat, for an owner that clears and refills the whole batch.</summary>
    internal void Put(in Instance instance)
    {
        if (_count == _instances.Length) Grow(Math.Max(4, _count * 2));
        Set(_count++, instance);
    }

    internal void Remove(Seat seat)
    {
        int last = --_count, at = seat.Slot;
        (_seats[at], _instances[at], _spheres[at]) = (_seats[last], _instances[last], _spheres[last]);
        _seats[at].Slot = at;
        _culled = false;
        _seats.RemoveAt(last);
        if (seat.Model != null) _models--;
    }

    internal void Clear() => (_count, _culled) = (0, false);

    /// <summary>
    /// Updates the copies whose models have moved or were repainted. Returns whether one of them has moved or the mesh was rebuilt. Still
    /// models that were drawn before and have moved since are added to <paramref name="started"/>: they belong to the moving ones.
    /// </summary>
    internal bool Follow(List<Model> started)
    {
        bool rebuilt = _meshVersion != Mesh.Version, changed = rebuilt;
        if (_models == 0 && !rebuilt) return false;
        _meshVersion = Mesh.Version;
        foreach (var seat in _seats)
        {
            if (seat.Model is not { } model) continue;
            int version = model.Transform.Version;
            if (seat.PlacedVersion == version && !rebuilt && !model.ColorsChanged) continue;
            if (!Moves && seat.PlacedVersion >= 0 && seat.PlacedVersion != version) started.Add(model);
            changed |= seat.PlacedVersion != version;
            Place(seat);
        }
        if (rebuilt) Measure();
        return changed;
    }

    internal void Place(Seat seat)
    {
        var model = seat.Model!;
        seat.PlacedVersion = model.Transform.Version;
        model.ColorsChanged = false;
        Set(seat.Slot, model.Instance());
    }

    void Set(int at, in Instance instance)
    {
        _instances[at] = instance;
        _spheres[at] = Sphere(instance);
        _culled = false;
    }

    void Measure()
    {
        for (int i = 0; i < _count; i++) _spheres[i] = Sphere(_instances[i]);
        foreach (var copies in _standing) Measure(copies);
        _culled = false;
    }

    void Measure(StandingCopies copies)
    {
        for (int i = 0; i < copies.Instances.Length; i++) copies.Spheres[i] = Sphere(copies.Instances[i]);
        _culled = false;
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
