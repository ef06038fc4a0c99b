using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The vertex format of all meshes. The colour's alpha selects the paint; the surface holds gloss, sway and glow.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct MeshVertex(Vector3 Position, Vector3 Normal, Color32 Color, Color32 Surface);

/// <summary>
/// What a model's file tells about the whole: its usual paints, a vehicle's length, the places where each <see cref="SmokeKind"/> rises,
/// from where its picture is taken (degrees about it, and above it), and how far a vehicle's bogies are from its middle, if it has any.
/// </summary>
public sealed record MeshHead(Color Paint1, Color Paint2, float Length, IReadOnlyList<Vector3[]> Smoke, Vector2 View, float Bogies)
{
    public static MeshHead None { get; } = new(Color.White, Color.White, 0, [[], [], []], new(32, 22), 0);
}

/// <summary>
/// The triangles of a thing. A mesh of content/models is made when it is first shown, and anew when the season changes;
/// others are filled by code.
/// </summary>
public sealed class Mesh : EngineObject
{
    readonly string? _file;
    readonly Mesh? _shape;
    MeshVertex[] _vertices = [];
    ushort[] _indices = [];
    Bounds _bounds;
    MeshHead _head = MeshHead.None;
    int _readFor, _builtFor, _version;
    (int Version, Task<MeshBuilder> Triangles)? _ahead;

    public Mesh(string name, MeshBuilder build)
    {
        Name = name;
        Fill(build);
    }

    internal Mesh(string file) => Name = _file = file;

    /// <summary>Creates a mesh that shares the triangles of another one, under its own name and with its own two paints.</summary>
    internal Mesh(string name, Mesh shape, Color? paint1, Color? paint2)
    {
        (Name, _shape) = (name, shape);
        _head = shape.Head with { Paint1 = paint1 ?? shape.Head.Paint1, Paint2 = paint2 ?? shape.Head.Paint2 };
    }

    /// <summary>A model by its name; "flats:3" is the third stage of the flats.</summary>
    public static Mesh Find(string name) => Host.Current.Get<Meshes>().Find(name);

    /// <summary>Returns a mesh with the same triangles and other paints, which are part of its name.</summary>
    public Mesh Painted(Color paint1, Color paint2)
    {
        return new($"{Name} {Hex(paint1)} {Hex(paint2)}", Shape, paint1, paint2);
        static string Hex(Color32 color) => $"{color.R:X2}{color.G:X2}{color.B:X2}";
    }

    /// <summary>Whether the mesh was made by code, and not from a file.</summary>
    internal bool IsBuilt => _file == null && _shape == null;

    /// <summary>The mesh that has the triangles. Meshes that differ only in their paints share it, and are drawn together.</summary>
    public Mesh Shape => _shape ?? this;

    public ReadOnlySpan<MeshVertex> Vertices => Fresh()._vertices;
    public ReadOnlySpan<ushort> Indices => Fresh()._indices;
    public Bounds Bounds => Fresh()._bounds;

    /// <summary>What the model's file tells about the whole. Reading it takes far less time than building the triangles.</summary>
    public MeshHead Head
    {
        get
        {
            if (_file != null && Host.Current.Get<Meshes>() is var meshes && _readFor != meshes.Version)
                (_readFor, _head) = (meshes.Version, meshes.Files.Head(_file));
            return _head;
        }
    }

    public int Triangles => Fresh()._indices.Length / 3;

    /// <summary>Grows when the triangles change.</summary>
    public int Version => Fresh()._version;

    /// <summary>Whether all copies of the mesh are left out when the world is drawn.</summary>
    public bool Hidden
    {
        get => _shape?.Hidden ?? field;
        set
        {
            if (_shape != null) _shape.Hidden = value;
            else if (value != field) (field, _version) = (value, _version + 1);
        }
    }

    /// <summary>The copy in the graphics memory, which the device keeps here.</summary>
    public IDisposable? Uploaded { get; set; }

    /// <summary>Starts to build the triangles of a model on another thread. Returns true once they can be used without waiting.</summary>
    public bool Prepare()
    {
        if (_shape != null) return _shape.Prepare();
        var meshes = Host.Current.Get<Meshes>();
        if (_file == null || _builtFor == meshes.Version) return true;
        if (_ahead?.Version != meshes.Version)
        {
            var (files, file) = (meshes.Files, _file);
            _ahead = (meshes.Version, Task.Run(() => files.Build(file)));
        }
        return _ahead.Value.Triangles.IsCompleted;
    }

    public void Fill(MeshBuilder build)
    {
        _vertices = build.Vertices.ToArray();
        _indices = build.Indices.ToArray();
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var vertex in _vertices) (low, high) = (Vector3.Min(low, vertex.Position), Vector3.Max(high, vertex.Position));
        _bounds = _vertices.Length == 0 ? default : Bounds.MinMax(low, high);
        _version++;
    }

    /// <summary>
    /// Sets the colours of the single vertices, for a mesh that was made by code. In the shader "paint",
    /// their alpha is the amount of paint.
    /// </summary>
    public void SetColors(ReadOnlySpan<Color32> colors)
    {
        for (int i = 0; i < _vertices.Length; i++) _vertices[i] = _vertices[i] with { Color = colors[i] };
        _version++;
    }

    internal override void Leave()
    {
        Uploaded?.Dispose();
        Uploaded = null;
        base.Leave();
    }

    Mesh Fresh()
    {
        if (_shape != null) return _shape.Fresh();
        if (_file == null) return this;
        var meshes = Host.Current.Get<Meshes>();
        if (_builtFor == meshes.Version) return this;
        _builtFor = meshes.Version;
        try
        {
            Fill(_ahead is var (version, triangles) && version == meshes.Version
                ? triangles.GetAwaiter().GetResult()
                : meshes.Files.Build(_file));
        }
        catch (ModelException mistake)
        {
            Host.Problem(mistake.Message, null);                         // reported once, and everything else is still shown
        }
        _ahead = null;
        return this;
    }
}
