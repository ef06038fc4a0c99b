namespace Engine;

/// <summary>A model file: its first line, the lines of the model itself under the name "", and those of its parts.</summary>
sealed record ModelFile(MeshHead Head, Dictionary<string, List<ModelLine>> Parts);

/// <summary>All models of a folder, by the names of their files, in the colours of one season.</summary>
public sealed class ModelFiles
{
    /// <summary>The files are right-handed, the game is left-handed: x and z change places, so vehicles look along z.</summary>
    public static readonly Matrix4x4 Axes = new(0, 0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1);

    static readonly Vector2 VehicleView = new(34, 16);

    /// <summary>The files by their names. Each is read when it is first needed, since the station shows few of the models.</summary>
    readonly Dictionary<string, Lazy<ModelFile>> _files = [];

    public ModelFiles(string folder, string season = "summer")
    {
        Season = season;
        Colors = new(Path.Combine(folder, "palette.txt"), season);
        foreach (string path in Directory.EnumerateFiles(folder, "*.model", SearchOption.AllDirectories))
        {
            if (!_files.TryAdd(Path.GetFileNameWithoutExtension(path), new(() => TryRead(path))))
                Host.Problem($"Two files are called {Path.GetFileName(path)}.", null);
        }
    }

    public MapColors Colors { get; }
    public string Season { get; }
    public IEnumerable<string> Names => _files.Keys;

    public bool Has(string name) => _files.ContainsKey(name.Split(':')[0]);

    /// <summary>Makes the triangles of a model; "flats:3" is the third stage of the flats.</summary>
    public MeshBuilder Build(string name)
    {
        string[] words = name.Split(':');
        int stage = 1;
        bool known = words.Length == 1 || int.TryParse(words[1], CultureInfo.InvariantCulture, out stage);
        if (!known || Find(words[0]) is not { } file) throw new ModelException($"There is no model '{name}'.");
        var mesh = new MeshBuilder { Frame = Axes };
        new ModelBuilder(this, mesh, stage).Build(file);
        mesh.Frame = Matrix4x4.Identity;
        return mesh;
    }

    public MeshHead Head(string name) => (Find(name.Split(':')[0]) ?? throw new ModelException($"There is no model '{name}'.")).Head;

    internal ModelFile? Find(string name) => _files.GetValueOrDefault(name)?.Value;

    /// <summary>Reads a file. A broken one is reported once, and becomes an empty model.</summary>
    ModelFile TryRead(string path)
    {
        try
        {
            return Read(path);
        }
        catch (ModelException mistake)
        {
            Host.Problem(mistake.Message, null);
            return new(MeshHead.None, new() { [""] = [] });
        }
    }

    ModelFile Read(string path)
    {
        var head = MeshHead.None;
        List<ModelLine> current = [];
        var parts = new Dictionary<string, List<ModelLine>> { [""] = current };
        foreach (var line in ModelLine.ReadFile(path))
        {
            if (line.Word == "model") head = ReadHead(line);
            else if (line.Word != "part") current.Add(line);
            else if (!parts.TryAdd(line.Name, current = [])) throw line.Error($"a part '{line.Name}' exists already");
        }
        return new(head, parts);
    }

    MeshHead ReadHead(ModelLine line)
    {
        var smoke = Array.ConvertAll(Enum.GetNames<SmokeKind>(), kind => Places(kind.ToLowerInvariant()));
        float length = line.Number("length", 0);
        var view = line.Words("view").Length > 0 ? line.Pair("view", 0) : length > 0 ? VehicleView : MeshHead.None.View;
        var head = new MeshHead(Paint("paint1"), Paint("paint2"), length, smoke, view, line.Number("bogies", 0));
        line.CheckSettings();
        return head;

        Vector3[] Places(string key) => Array.ConvertAll(line.Places(key), static place => Vector3.Transform(place, Axes));

        Color Paint(string key)
        {
            string name = line.Text(key, "white");
            var ink = Colors.Find(name) ?? throw line.Error($"no colour is called '{name}'");
            return ink.Color with { A = 255 };
        }
    }
}
