namespace Engine;

/// <summary>
/// Every file of the content folder by its address: its path below the folder of its kind, without the ending. Case counts on
/// every machine, so that what works here works everywhere.
/// </summary>
public sealed class ContentFiles
{
    static readonly string[] TemplateFolders = ["ui", "world", "scenes"];

    readonly Dictionary<string, string> _paths = [];
    readonly Dictionary<string, string> _templates = [];
    readonly Dictionary<string, Dictionary<string, string>> _named = [];

    public ContentFiles()
    {
        Root = Host.Current.Content;
        if (!Directory.Exists(Root)) return;
        foreach (string path in Directory.EnumerateFiles(Root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            Add(Path.GetRelativePath(Root, path).Replace('\\', '/'), path);
    }

    public string Root { get; }

    /// <summary>Template names that occur twice, each with the second file.</summary>
    public List<(string Name, string File)> Twins { get; } = [];

    /// <summary>Template names with their files.</summary>
    public IReadOnlyDictionary<string, string> Templates => _templates;

    /// <summary>All files, as <c>folder/address.ending</c>.</summary>
    public IReadOnlyDictionary<string, string> All => _paths;

    /// <summary>Returns the full path of the file, or null.</summary>
    public string? Find(string relative) => _paths.GetValueOrDefault(relative);

    public string? Find(string folder, string address, IEnumerable<string> endings)
    {
        foreach (string ending in endings)
        {
            if (Find($"{folder}/{address}{ending}") is { } path) return path;
        }
        return null;
    }

    /// <summary>Returns a file by its name alone, wherever it is below one of the folders.</summary>
    public string? FindNamed(string name, IEnumerable<string> folders, IReadOnlyList<string> endings)
    {
        foreach (string folder in folders)
        {
            if (NamesBelow(folder, endings).TryGetValue(name, out string? relative)) return _paths[relative];
        }
        return null;
    }

    Dictionary<string, string> NamesBelow(string folder, IReadOnlyList<string> endings)
    {
        if (_named.TryGetValue(folder, out var names)) return names;
        _named[folder] = names = [];
        foreach (string relative in _paths.Keys)
        {
            if (relative.StartsWith(folder + "/", StringComparison.Ordinal) && endings.Contains(Path.GetExtension(relative)))
                names.TryAdd(Path.GetFileNameWithoutExtension(relative), relative);
        }
        return names;
    }

    /// <summary>Returns the path that error messages show.</summary>
    public string Shown(string relative) => $"{Path.GetFileName(Path.TrimEndingDirectorySeparator(Root))}/{relative}";

    /// <summary>Uses a file that was downloaded from a remote catalog in place of the one that shipped with the game.</summary>
    public void Replace(string relative, string path)
    {
        _templates.Remove(Path.GetFileNameWithoutExtension(relative));
        Add(relative, path);
    }

    /// <summary>Uses the file that shipped with the game again, if there is one.</summary>
    public void Restore(string relative)
    {
        if (!_paths.Remove(relative)) return;
        _templates.Remove(Path.GetFileNameWithoutExtension(relative));
        _named.Clear();
        string shipped = Path.Combine(Root, relative);
        if (File.Exists(shipped)) Add(relative, shipped);
    }

    void Add(string relative, string path)
    {
        _paths[relative] = path;
        _named.Clear();
        if (!relative.EndsWith(".xml", StringComparison.Ordinal) || !TemplateFolders.Contains(relative.Split('/')[0])) return;
        string name = Path.GetFileNameWithoutExtension(relative);
        if (!_templates.TryAdd(name, relative)) Twins.Add((name, relative));
    }
}
