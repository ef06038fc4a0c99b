namespace Engine;

/// <summary>Shows a mesh where its object stands. Models with the same mesh and material are drawn by one call.</summary>
public sealed class Model : Behaviour, IShaded
{
    [Wire] Mesh? _mesh;
    [Wire] Material[] _materials = [];
    [Wire] Paint? _paint1, _paint2;
    [Wire] bool _shadows = true;

    Material? _shared;
    MaterialValues? _overrides;
    Color _tint = Color.White;

    Seat? _seat;

    /// <summary>
    /// Whether the model moves. The shadows of still models are cached. A model that begins to move is marked by itself, but then all
    /// cached shadows have to be drawn again.
    /// </summary>
    [Wire]
    internal bool Moves { get; set { field = value; Rejoin(); } }
    internal bool ColorsChanged { get; set; }

    public Mesh? Mesh { get => _mesh; set { _mesh = value; Rejoin(); } }
    public bool Shadows { get => _shadows; set { _shadows = value; Rejoin(); } }

    /// <summary>The two colours that the mesh leaves open; by default those of the model's file.</summary>
    public Color Paint1 { get => _paint1?.Color ?? _mesh?.Head.Paint1 ?? Color.White; set { _paint1 = value; ColorsChanged = true; } }
    public Color Paint2 { get => _paint2?.Color ?? _mesh?.Head.Paint2 ?? Color.White; set { _paint2 = value; ColorsChanged = true; } }

    /// <summary>Multiplies all colours of this model.</summary>
    public Color Tint { get => _tint; set { _tint = value; ColorsChanged = true; } }

    /// <summary>The material, which this model shares with all others that use it.</summary>
    public Material SharedMaterial
    {
        get => _shared ??= _materials.FirstOrDefault(static material => material.Alive()) ?? Host.Current.Get<WorldDefaults>().Material;
        set { _shared = value; _materials = [value]; Rejoin(); }
    }

    /// <summary>A copy of the material that belongs to this model alone; asking for it makes it.</summary>
    public Material Material
    {
        get
        {
            if (_own == null || _own != _shared) SharedMaterial = _own = SharedMaterial.Clone();
            return _own;
        }
        set => SharedMaterial = _own = value;
    }

    Material? _own;

    /// <summary>Values with which this model alone differs from its material.</summary>
    public MaterialValues? Overrides
    {
        get => _overrides;
        set
        {
            _overrides = value;
            Tint = value?.Find(MaterialValues.TintName) is { } v ? new(v.X, v.Y, v.Z, v.W) : Color.White;
            Rejoin();
        }
    }

    /// <summary>
    /// The overrides for which the model needs a draw call of its own. If only the colour differs, it is stored in the instance instead.
    /// </summary>
    internal MaterialValues? BatchOverrides => _overrides is { OnlyTint: false } ? _overrides : null;

    Vector4 IShaded.GetSetting(string name) => _overrides?.Find(name) ?? SharedMaterial.GetVector(name);

    /// <summary>
    /// Sets a property for this model alone. The first value may move the model to another batch; later ones
    /// only change what that batch reads.
    /// </summary>
    void IShaded.SetSetting(string name, Vector4 value)
    {
        bool known = _overrides?.Find(name) != null;
        var own = _overrides ?? new();
        own.Set(name, value);
        if (!known) Overrides = own;
        else if (name == MaterialValues.TintName) Tint = new(value.X, value.Y, value.Z, value.W);
    }

    /// <summary>The box around the mesh, in the world's coordinates.</summary>
    public Bounds Bounds => _mesh == null ? new(Transform.Position, default) : Boxes.Around(_mesh.Bounds, Transform.World);

    internal Instance Instance() => new(Transform.World, Paint1, Paint2, _tint);

    /// <summary>
    /// Leaves its batch first: if the mesh was set before the model was enabled, the model has joined already, and would be drawn twice.
    /// </summary>
    protected internal override void WhenEnabled() => Rejoin();
    protected internal override void WhenDisabled() => Quit();

    void Rejoin()
    {
        Quit();
        if (ActiveAndEnabled) Join();
    }

    void Join()
    {
        if (_mesh == null) return;
        var key = new BatchKey(_mesh.Shape, SharedMaterial, BatchOverrides, Object.Layer, Shadows, Moves);
        _seat = Host.Current.Get<Scenery>().Add(key, Instance(), this);
    }

    void Quit()
    {
        if (_seat != null) Host.Current.Get<Scenery>().Remove(_seat);
        _seat = null;
    }
}
