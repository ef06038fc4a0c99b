using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The one format of everything solid: alpha of the colour tells the paint, the surface is gloss, sway, glow.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct MeshVertex(Vector3 Position, Vector3 Normal, Color32 Color, Color32 Surface);

/// <summary>What a model's file tells about the whole: its usual paints, a vehicle's length, where smoke rises.</summary>
public sealed record MeshHead(Color Paint1, Color Paint2, float Length, IReadOnlyList<Vector3> Smoke)
{
    public static MeshHead None { get; } = new(Color.White, Color.White, 0, []);
}

/// <summary>
/// The triangles of a thing. A mesh of content/models is made when it is first shown, and anew when the season changes;
/// others are filled by code.
/// </summary>
public sealed class Mesh : EngineObject
{
    readonly string? _file;
    MeshVertex[] _vertices = [];
    ushort[] _indices = [];
    Bounds _bounds;
    MeshHead _head = MeshHead.None;
    int _builtFor, _version;

    public Mesh(string name, MeshBuilder build)
    {
        Name = name;
        Fill(build);
    }

    internal Mesh(string file) => Name = _file = file;

    /// <summary>A model by its name; "flats:3" is the third stage of the flats.</summary>
    public static Mesh Find(string name) => Host.Current.Get<Meshes>().Find(name);

    public ReadOnlySpan<MeshVertex> Vertices => Fresh()._vertices;
    public ReadOnlySpan<ushort> Indices => Fresh()._indices;
    public Bounds Bounds => Fresh()._bounds;
    public MeshHead Head => Fresh()._head;
    public int Triangles => Fresh()._indices.Length / 3;

    /// <summary>Grows when the triangles change.</summary>
    public int Version => Fresh()._version;

    /// <summary>What the device keeps for this mesh.</summary>
    public IDisposable? Uploaded { get; set; }

    public void Fill(MeshBuilder build)
    {
        _vertices = build.Vertices.ToArray();
        _indices = build.Indices.ToArray();
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var vertex in _vertices) (low, high) = (Vector3.Min(low, vertex.Position), Vector3.Max(high, vertex.Position));
        _bounds = _vertices.Length == 0 ? default : Bounds.MinMax(low, high);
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
        if (_file == null) return this;
        var meshes = Host.Current.Get<Meshes>();
        if (_builtFor == meshes.Version) return this;
        _builtFor = meshes.Version;
        _head = meshes.Files.Head(_file);
        Fill(meshes.Files.Build(_file));
        return this;
    }
}

/// <summary>The meshes of content/models in the colours of the present season.</summary>
public sealed class Meshes : IDisposable
{
    readonly Dictionary<string, Mesh> _meshes = [];
    readonly Dictionary<string, ModelFiles> _seasons = [];
    readonly string _folder = Path.Combine(Host.Current.Content, "models");

    public ModelFiles Files { get; private set; }
    public int Version { get; private set; } = 1;

    public Meshes() => Files = _seasons["summer"] = new(_folder);

    /// <summary>"summer" or "winter": all that stands on the map changes its colours.</summary>
    public string Season
    {
        get => Files.Season;
        set
        {
            if (value == Files.Season) return;
            if (!_seasons.TryGetValue(value, out var files)) _seasons[value] = files = new(_folder, value);
            Files = files;
            Version++;
        }
    }

    public Mesh Find(string name)
    {
        if (_meshes.TryGetValue(name, out var mesh)) return mesh;
        if (!Files.Has(name)) throw new ModelException($"There is no model '{name}'.");
        return _meshes[name] = new Mesh(name);
    }

    public void Dispose()
    {
        foreach (var mesh in _meshes.Values) mesh.Leave();
    }
}

/// <summary>Content names meshes by their model file, with a stage where it has several: "flats:2".</summary>
sealed class MeshKind : AssetKind<Mesh>
{
    public override IReadOnlyList<string> Folders => ["models"];
    public override IReadOnlyList<string> Endings => [".model"];
    public override bool ByName => true;
    public override bool InBackground => false;

    protected override Mesh Read(AssetFile file) => Mesh.Find(file.Address);

    protected override Mesh? Make(string address)
    {
        var meshes = Host.Current.Get<Meshes>();
        return meshes.Files.Has(address) ? meshes.Find(address) : null;
    }
}
