/*
 * Keeps assets by kind and translated address, so that a file is read once and then shared. Find
 * reads at once on the calling thread and turns failures into a problem text; requests use the
 * same entries but read in the background. Scene objects, components and interfaces take another
 * path: they are looked up in the templates and get no entry here. When a remote file changes,
 * Forget removes what was read from the old one.
 */
namespace Engine;

/// <summary>The assets of a game that are in memory or being read.</summary>
sealed partial class AssetStore : IDisposable
{
    readonly Dictionary<(AssetKind Kind, string Address), AssetEntry> _entries = [];
    /// <summary>
    /// Also remembers null, so a type that no kind reads is searched for once.
    /// </summary>
    readonly Dictionary<Type, AssetKind?> _kinds = [];
    readonly Templates _templates = Host.Current.Get<Templates>();
    readonly ContentFiles _files = Host.Current.Get<ContentFiles>();
    readonly RemoteContent _remote = Host.Current.Get<RemoteContent>();
    readonly LoopState _loop = Host.Current.Loop;
    /// <summary>
    /// Null until the first call of Translated, which looks for the file.
    /// </summary>
    Addresses? _addresses;

    public AssetStore()
    {
        _loop.Input += FinishSome;
        _loop.BetweenFrames += FinishSome;
        _remote.Changed += Forget;
    }

    /// <summary>All kinds of assets that can be read.</summary>
    public IReadOnlyList<AssetKind> Kinds { get; } =
    [
        .. ClassNames.Of(typeof(AssetKind)).SelectMany(group => group)
            .Select(type => (AssetKind)Activator.CreateInstance(type, nonPublic: true)!),
    ];

    public void Dispose()
    {
        _loop.Input -= FinishSome;
        _loop.BetweenFrames -= FinishSome;
    }

    /// <summary>
    /// Doesn't read the file, so true is no promise that Find can read it.
    /// </summary>
    public bool Exists(Type type, string address)
    {
        address = Translated(address);
        if (IsTemplate(type)) return _templates.Has(Path.GetFileName(address));
        return KindOf(type) is { } kind && (FileOf(kind, address) != null || kind.MakeWithoutFile(address) != null);
    }

    /// <param name="problem">Why there is no asset.</param>
    /// <param name="explains">Whether the problem is needed. Its search for similar names takes milliseconds.</param>
    public EngineObject? Find(Type type, string address, out string problem, bool explains = true)
    {
        problem = "";
        // The address goes on untranslated, because FindTemplate needs it as the code wrote it.
        if (IsTemplate(type)) return FindTemplate(type, address, out problem, explains);
        address = Translated(address);
        if (KindOf(type) is not { } kind)
        {
            problem = $"nothing reads files as {type.Name}";
            return null;
        }
        var entry = EntryOf(kind, address);
        // The caller gets no request to release, so the entry must outlast the requests that share
        // it.
        entry.Keep();
        // An entry without an asset is read again at each call, and a read in the background isn't
        // waited for.
        if (entry.Asset == null) Read(kind, type, address, entry, explains);
        // One kind can read many classes, so the shared entry may hold another class than the one
        // asked for.
        if (entry.Asset != null && type.IsInstanceOfType(entry.Asset)) return entry.Asset;
        problem = entry.Asset != null ? $"'{address}' is a {entry.Asset.GetType().Name}, not a {type.Name}" : entry.Problem;
        return null;
    }

    public IEnumerable<string> AddressesIn(Type type, string folder)
    {
        folder = Translated(folder).TrimEnd('/');
        // The slash keeps "ui" from matching "ui2/main". An empty folder matches everything.
        string start = folder == "" ? "" : folder + "/";
        if (IsTemplate(type))
            return [.. _files.Templates.Where(one => one.Value.StartsWith(start, StringComparison.Ordinal)).Select(one => one.Key)];
        if (KindOf(type) is not { } kind) return [];
        // With the root "settings", "settings/ui/main.xml" loses 9 characters in front and 4 at
        // the end, which leaves "ui/main". For kinds that go by name, the folder is compared with
        // the whole path, root included, and only the file's name is returned.
        return [.. from root in kind.Folders
                   from file in _files.All.Keys
                   where file.StartsWith($"{root}/", StringComparison.Ordinal) && kind.Extensions.Contains(Path.GetExtension(file))
                   let address = file[(kind.ByName ? 0 : root.Length + 1)..^Path.GetExtension(file).Length]
                   where address.StartsWith(start, StringComparison.Ordinal)
                   select kind.ByName ? Path.GetFileName(address) : address];
    }

    /// <summary>
    /// Returns the address in the content folder, for code that uses another name for a folder (see <see cref="Addresses"/>).
    /// </summary>
    string Translated(string address)
    {
        if (_addresses != null) return _addresses.Translate(address);
        _addresses = new Addresses();                                    // set first, since finding the file calls this method again
        // Finding the file leads back here with the empty Addresses, which changes no address.
        // That one also stays in use if the file is missing or can't be read.
        if (_files.Find("settings/addresses.xml") != null) _addresses = Assets.Find<Addresses>("addresses") ?? _addresses;
        return _addresses.Translate(address);
    }

    static bool IsTemplate(Type type) => type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type) || type.IsInterface;

    EngineObject? FindTemplate(Type type, string address, out string problem, bool explains)
    {
        string asked = address;
        address = Path.GetFileName(Translated(address));
        // A template of its own comes first, then the one its folder shares. If "props/" has the
        // template "prop", then "props/barrel" without a template becomes "prop" with the model
        // "barrel". TemplateFor gets the address as asked, since it compares the names that code
        // uses; Translated has already set _addresses.
        var root = (_templates.Find(address) ?? _templates.WithModel(_addresses!.TemplateFor(asked), address))?.Root;
        var part = root == null ? null : (EngineObject?)Node.Part(root, type);
        problem = part != null || !explains ? "" : root != null ? $"the template '{address}' has no {type.Name}"
            : $"no template is called '{address}'.{Suggestion.For(address, _templates.Names)}";
        return part;
    }

    /// <summary>
    /// A kind for exactly this type wins; otherwise the first in Kinds that reads a base class of
    /// it, which needn't be the nearest. A class derived from DataAsset without a kind of its own
    /// can thus be read by SettingsKind.
    /// </summary>
    AssetKind? KindOf(Type type)
    {
        if (_kinds.TryGetValue(type, out var known)) return known;
        return _kinds[type] = Kinds.Where(kind => kind.Type.IsAssignableFrom(type))
            .OrderBy(kind => kind.Type == type ? 0 : 1).FirstOrDefault();
    }

    /// <summary>
    /// Adds an entry even if no asset turns up later. The address must be translated already, or
    /// the same asset would get two entries.
    /// </summary>
    AssetEntry EntryOf(AssetKind kind, string address)
    {
        if (!_entries.TryGetValue((kind, address), out var entry)) _entries[(kind, address)] = entry = new AssetEntry();
        return entry;
    }

    /// <summary>
    /// Folders are tried in their order and the first match wins. Null isn't final: the kind may
    /// still make the asset without a file.
    /// </summary>
    AssetFile? FileOf(AssetKind kind, string address)
    {
        string? path = kind.ByName ? _files.FindNamed(Path.GetFileName(address), kind.Folders, kind.Extensions)
            : kind.Folders.Select(folder => _files.Find(folder, address, kind.Extensions)).FirstOrDefault(found => found != null);
        return path == null ? null : new AssetFile(address, path);
    }

    void Read(AssetKind kind, Type type, string address, AssetEntry entry, bool explains)
    {
        try
        {
            // Any exception from here on becomes the entry's problem, so one broken file doesn't
            // stop the caller.
            entry.Asset = FileOf(kind, address) is { } file ? kind.ReadFile(file, type) : kind.MakeWithoutFile(address);
            if (entry.Asset != null) kind.FinishAny(entry.Asset);
            else if (explains)
                entry.Problem = $"{kind.Folders[0]} has no '{address}'.{Suggestion.For(address, AddressesIn(kind.Type, ""))}";
        }
        catch (Exception broken)
        {
            entry.Problem = $"'{address}' of {kind.Folders[0]} cannot be read: {broken.Message}";
        }
    }

    /// <summary>Drops the asset of a file that was replaced, so that the next call reads the new file.</summary>
    void Forget(string file)
    {
        _templates.Forget(Path.GetFileNameWithoutExtension(file));
        // The dot ends the address: "settings/ui.xml" drops "ui", but "settings/ui2.xml" doesn't.
        var stale = _entries.Keys
            .Where(key => key.Kind.Folders.Any(folder => file.StartsWith($"{folder}/{key.Address}.", StringComparison.Ordinal)));
        // The query is lazy, so the keys are copied before any is removed. Code that holds the old
        // asset keeps it, since Leave isn't called.
        foreach (var key in stale.ToArray()) _entries.Remove(key);
    }
}
