using System.Text.RegularExpressions;
using ContentBuilder.Reading;

namespace ContentBuilder.Checks;

/// <summary>
/// Pictures, models, sounds and tunes, and which of them are in use. A picture is a file of sprites/, or a model or livery called
/// like the part after the last "/".
/// </summary>
sealed partial class Art
{
    readonly string _root, _content;
    readonly Dictionary<string, HashSet<string>> _files;
    readonly Dictionary<string, HashSet<string>> _named = new() { ["sprites"] = [], ["models"] = [], ["sounds"] = [], ["music"] = [] };

    public Dictionary<string, WrittenRow> Liveries { get; }
    public Dictionary<string, WrittenRow> Index { get; }

    public Art(string root, Report report)
    {
        (_root, _content) = (root, Path.Combine(root, "content"));
        _files = new()
        {
            ["sprites"] = Names("sprites", ".png", ".jpg", ".svg"),
            ["sounds"] = Names("sounds", ".ogg"),
            ["music"] = Names("music", ".ogg"),
            ["models"] = [.. Names("models", ".model").Select(LastPart)],
        };
        Dictionary<string, WrittenRow> List(string file) =>
            CsvFile.Read(root, Path.Combine(_content, file), report)
                .GroupBy(row => row["name"]).ToDictionary(same => same.Key, same => same.First());
        (Liveries, Index) = (List("liveries.csv"), List("sprites/index.csv"));
    }

    public HashSet<string> this[string folder] => _files[folder];

    public static string LastPart(string name) => name[(name.LastIndexOf('/') + 1)..];

    /// <summary>Whether there is a picture, model, sound or tune of that name. From then on, it counts as in use.</summary>
    public bool Has(string folder, string name)
    {
        if (folder == "models" && Liveries.TryGetValue(name, out var livery)) name = livery["model"];
        _named[folder].Add(name);
        if (_files[folder].Contains(name) || File.Exists(Path.Combine(_content, folder, $"{name}.xml"))) return true;    // a drawn shape
        return folder == "sprites" && Has("models", Number().Replace(LastPart(name), ""));
    }

    public string Hint(string folder, string name) => Nearest.Hint(name, _files[folder]);

    /// <summary>
    /// Returns the art that no table, template, model or line of code names, with one line for each folder. It is no mistake, but material
    /// for later.
    /// </summary>
    public IEnumerable<string> Unused()
    {
        foreach (string path in Sources.Of(_root).Concat(Directory.EnumerateFiles(_content, "*.model", SearchOption.AllDirectories)))
            foreach (Match word in (path.EndsWith(".model") ? UsedModel() : AnyName()).Matches(File.ReadAllText(path)))
                foreach (var names in _named.Values) names.Add(word.Groups[1].Value);
        _named["models"].UnionWith(_files["models"].Select(engine => $"{engine}-rods"));               // an engine finds its rods by itself
        _named["models"].UnionWith(Index.Values.SelectMany(row => row["source"].Split(' ')));   // pictures are made of these models
        var fixedByCode = Index.Values.Where(row => row["for"].Contains("fixed by code")).Select(row => row["name"]);
        return from folder in _files
               from name in folder.Value.Except(_named[folder.Key]).Except(fixedByCode).Order(StringComparer.Ordinal)
               group LastPart(name) by Path.GetDirectoryName($"{folder.Key}/{name}") into names
               select $"{names.Key}: {string.Join(' ', names)}";
    }

    HashSet<string> Names(string folder, params string[] endings) =>
    [
        .. Directory.EnumerateFiles(Path.Combine(_content, folder), "*", SearchOption.AllDirectories)
            .Where(path => endings.Contains(Path.GetExtension(path)))
            .Select(path => Path.ChangeExtension(Path.GetRelativePath(Path.Combine(_content, folder), path), null).Replace('\\', '/')),
    ];

    /// <summary>Trains are drawn from several sides: wren_01, wren_02.</summary>
    [GeneratedRegex(@"_\d\d$")]
    private static partial Regex Number();

    [GeneratedRegex(@"([\w/-]+)")]
    private static partial Regex AnyName();

    [GeneratedRegex(@"(?:use |wheels=)([\w-]+)")]
    private static partial Regex UsedModel();
}
