namespace Engine;

/// <summary>The meshes of content/models in the colours of the present season.</summary>
public sealed class Meshes : IDisposable
{
    readonly Dictionary<string, Mesh> _meshes = [];
    readonly Dictionary<string, ModelFiles> _seasons = [];
    readonly string _folder = Path.Combine(Host.Current.Content, "models");
    readonly Liveries _liveries = new(Path.Combine(Host.Current.Content, "liveries.csv"));

    public ModelFiles Files { get; private set; }
    public int Version { get; private set; } = 1;

    public Meshes() => Files = _seasons["summer"] = new(_folder);

    /// <summary>"summer", "autumn" or "winter": all that stands on the map changes its colours.</summary>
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
        name = Plain(name);
        if (_meshes.TryGetValue(name, out var mesh)) return mesh;
        int stage = name.IndexOf(':') is >= 0 and var at ? at : name.Length;
        return _meshes[name] = _liveries.Find(name[..stage]) is var (model, paint1, paint2)
            ? new(name, Find(model + name[stage..]), paint1, paint2)
            : Files.Has(name) ? new(name) : throw new ModelException($"There is no model '{name}'.");
    }

    public bool Has(string name) => Files.Has(Plain(name)) || _liveries.Find(name) != null;

    /// <summary>Converts a name from the tables, which write the third stage of the flats as "flats_03" instead of "flats:3".</summary>
    static string Plain(string name) => name is [.. var model, '_', '0', var stage] ? $"{model}:{stage}" : name;

    public void Dispose()
    {
        foreach (var mesh in _meshes.Values) mesh.Leave();
    }
}

/// <summary>Content names meshes by their model file, with a stage where it has several: "flats:2".</summary>
sealed class MeshKind : AssetKind<Mesh>
{
    public override IReadOnlyList<string> Folders => ["models"];
    public override IReadOnlyList<string> Extensions => [".model"];
    public override bool ByName => true;
    public override bool InBackground => false;

    protected override Mesh Read(AssetFile file) => Mesh.Find(file.Address);

    protected override Mesh? Make(string address)
    {
        var meshes = Host.Current.Get<Meshes>();
        return meshes.Has(address) ? meshes.Find(address) : null;
    }
}
