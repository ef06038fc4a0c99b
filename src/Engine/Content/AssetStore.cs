using System.Diagnostics;

namespace Engine;

/// <summary>The assets of a game that are in memory, and those on their way.</summary>
sealed class AssetStore : IDisposable
{
    static readonly TimeSpan FrameShare = TimeSpan.FromMilliseconds(2);

    readonly Dictionary<(AssetKind Kind, string Address), AssetEntry> _entries = [];
    readonly Dictionary<Type, AssetKind?> _kinds = [];
    readonly Queue<Action> _finishing = new();
    readonly Templates _templates = Host.Current.Get<Templates>();
    readonly ContentFiles _files = Host.Current.Get<ContentFiles>();
    readonly RemoteContent _remote = Host.Current.Get<RemoteContent>();
    readonly LoopState _loop = Host.Current.Loop;
    Addresses? _addresses;

    public AssetStore()
    {
        _loop.Input += FinishSome;
        _remote.Changed += Forget;
    }

    /// <summary>All that can be read.</summary>
    public IReadOnlyList<AssetKind> Kinds { get; } =
    [
        .. ClassNames.Of(typeof(AssetKind)).SelectMany(group => group)
            .Select(type => (AssetKind)Activator.CreateInstance(type, nonPublic: true)!),
    ];

    public void Dispose() => _loop.Input -= FinishSome;

    public bool Exists(Type type, string address)
    {
        address = Translated(address);
        if (IsTemplate(type)) return _templates.Has(Path.GetFileName(address));
        return KindOf(type) is { } kind && (FileOf(kind, address) != null || kind.MakeWithout(address) != null);
    }

    public EngineObject? Find(Type type, string address, out string problem)
    {
        problem = "";
        if (IsTemplate(type)) return FindTemplate(type, address, out problem);
        address = Translated(address);
        if (KindOf(type) is not { } kind)
        {
            problem = $"nothing reads files as {type.Name}";
            return null;
        }
        var entry = EntryOf(kind, address);
        entry.Keep();
        if (entry.Asset == null) Read(kind, type, address, entry);
        if (entry.Asset != null && type.IsInstanceOfType(entry.Asset)) return entry.Asset;
        problem = entry.Asset != null ? $"'{address}' is a {entry.Asset.GetType().Name}, not a {type.Name}" : entry.Problem;
        return null;
    }

    public AssetRequest<T> Request<T>(string address) where T : EngineObject
    {
        address = Translated(address);
        if (_remote.Missing(address) is { } way) return After<T>(way, address);
        var kind = IsTemplate(typeof(T)) ? null : KindOf(typeof(T));
        if (kind is not { InBackground: true } || FileOf(kind, address) is not { } file) return Later<T>(address);
        var entry = EntryOf(kind, address);
        if (entry.Asset == null) entry.Reading ??= Task.Run(() => kind.ReadFile(file, typeof(T)));
        var request = new AssetRequest<T>(() => Release(kind, address, entry));
        entry.Uses++;
        if (entry.Reading == null) request.Finish(entry.Asset as T, entry.Asset is T ? null : WrongKind<T>());
        else entry.Reading.ContinueWith(read => Enqueue(() => Finish(kind, entry, read, request)), TaskScheduler.Default);
        return request;
    }

    public IEnumerable<string> AddressesIn(Type type, string folder)
    {
        folder = Translated(folder).TrimEnd('/');
        string start = folder == "" ? "" : folder + "/";
        if (IsTemplate(type))
            return [.. _files.Templates.Where(one => one.Value.StartsWith(start, StringComparison.Ordinal)).Select(one => one.Key)];
        if (KindOf(type) is not { } kind) return [];
        return [.. from root in kind.Folders
                   from file in _files.All.Keys
                   where file.StartsWith($"{root}/", StringComparison.Ordinal) && kind.Endings.Contains(Path.GetExtension(file))
                   let address = file[(kind.ByName ? 0 : root.Length + 1)..^Path.GetExtension(file).Length]
                   where address.StartsWith(start, StringComparison.Ordinal)
                   select kind.ByName ? Path.GetFileName(address) : address];
    }

    /// <summary>Code may know a folder by another name. The file that says so is found without asking it.</summary>
    string Translated(string address)
    {
        _addresses ??= _files.Find("settings/addresses.xml") == null ? new Addresses() : null;
        if (_addresses != null) return _addresses.Translate(address);
        _addresses = new Addresses();
        return (_addresses = Assets.Find<Addresses>("addresses") ?? _addresses).Translate(address);
    }

    static bool IsTemplate(Type type) => type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type) || type.IsInterface;

    EngineObject? FindTemplate(Type type, string address, out string problem)
    {
        string asked = address;
        address = Path.GetFileName(Translated(address));
        var root = (_templates.Find(address) ?? _templates.Dress(_addresses!.TemplateFor(asked), address))?.Root;
        var part = root == null ? null : (EngineObject?)Node.Part(root, type);
        problem = part != null ? "" : root != null ? $"the template '{address}' has no {type.Name}"
            : $"no template is called '{address}'.{Suggestion.For(address, _templates.Names)}";
        return part;
    }

    AssetKind? KindOf(Type type)
    {
        if (_kinds.TryGetValue(type, out var known)) return known;
        return _kinds[type] = Kinds.Where(kind => kind.Type.IsAssignableFrom(type))
            .OrderBy(kind => kind.Type == type ? 0 : 1).FirstOrDefault();
    }

    AssetEntry EntryOf(AssetKind kind, string address)
    {
        if (!_entries.TryGetValue((kind, address), out var entry)) _entries[(kind, address)] = entry = new AssetEntry();
        return entry;
    }

    AssetFile? FileOf(AssetKind kind, string address)
    {
        string? path = kind.ByName ? _files.FindNamed(Path.GetFileName(address), kind.Folders, kind.Endings)
            : kind.Folders.Select(folder => _files.Find(folder, address, kind.Endings)).FirstOrDefault(found => found != null);
        return path == null ? null : new AssetFile(address, path);
    }

    void Read(AssetKind kind, Type type, string address, AssetEntry entry)
    {
        try
        {
            entry.Asset = FileOf(kind, address) is { } file ? kind.ReadFile(file, type) : kind.MakeWithout(address);
            if (entry.Asset != null) kind.FinishAny(entry.Asset);
            else entry.Problem = $"{kind.Folders[0]} has no '{address}'.{Suggestion.For(address, AddressesIn(kind.Type, ""))}";
        }
        catch (Exception broken)
        {
            entry.Problem = $"'{address}' of {kind.Folders[0]} cannot be read: {broken.Message}";
        }
    }

    /// <summary>What is quick to read, or needs the engine while it is read, is read whole in its share of a frame.</summary>
    AssetRequest<T> Later<T>(string address) where T : EngineObject
    {
        var request = new AssetRequest<T>(static () => { });
        Enqueue(() =>
        {
            var found = (T?)Find(typeof(T), address, out string problem);
            request.Finish(found, found == null ? new ContentException(problem) : null);
        });
        return request;
    }

    void Finish<T>(AssetKind kind, AssetEntry entry, Task<EngineObject> read, AssetRequest<T> request) where T : EngineObject
    {
        if (entry.Asset == null && read.IsCompletedSuccessfully)
        {
            entry.Asset = read.Result;
            kind.FinishAny(entry.Asset);
        }
        entry.Reading = null;
        request.Finish(entry.Asset as T, entry.Asset is T ? null : read.Exception?.InnerException ?? WrongKind<T>());
    }

    static ContentException WrongKind<T>() => new($"This is no {typeof(T).Name}.");

    /// <summary>What must be fetched first.</summary>
    AssetRequest<T> After<T>(Task way, string address) where T : EngineObject
    {
        AssetRequest<T>? inner = null;
        var request = new AssetRequest<T>(() => inner?.Release());
        Go();
        return request;

        async void Go()
        {
            try
            {
                await way;
                inner = Request<T>(address);
                request.Finish(await inner, null);
            }
            catch (Exception problem)
            {
                request.Finish(null, problem);
            }
        }
    }

    /// <summary>Its file is another one now: the next who asks gets that.</summary>
    void Forget(string file)
    {
        _templates.Forget(Path.GetFileNameWithoutExtension(file));
        var stale = _entries.Keys
            .Where(key => key.Kind.Folders.Any(folder => file.StartsWith($"{folder}/{key.Address}.", StringComparison.Ordinal)));
        foreach (var key in stale.ToArray()) _entries.Remove(key);
    }

    void Release(AssetKind kind, string address, AssetEntry entry)
    {
        if (--entry.Uses > 0 || entry.Kept) return;
        _entries.Remove((kind, address));
        entry.Asset?.Leave();
    }

    void Enqueue(Action work)
    {
        lock (_finishing) _finishing.Enqueue(work);
    }

    void FinishSome()
    {
        long start = Stopwatch.GetTimestamp();
        while (Next() is { } work)
        {
            work();
            if (Stopwatch.GetElapsedTime(start) > FrameShare) return;
        }
    }

    Action? Next()
    {
        lock (_finishing) return _finishing.TryDequeue(out var work) ? work : null;
    }
}

/// <summary>One asset with those who use it.</summary>
sealed class AssetEntry
{
    public EngineObject? Asset { get; set; }
    public Task<EngineObject>? Reading { get; set; }
    public string Problem { get; set; } = "";
    public int Uses { get; set; }

    /// <summary>Somebody holds it without counting.</summary>
    public bool Kept { get; private set; }

    public void Keep() => Kept = true;
}
