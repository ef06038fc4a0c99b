namespace Engine;

/// <summary>A file of the content folder, or of the cache in its place.</summary>
public sealed record AssetFile(string Address, string Path)
{
    public string Extension => System.IO.Path.GetExtension(Path);
}

/// <summary>What the store of assets needs to know of each type.</summary>
public abstract class AssetKind
{
    /// <summary>The class that this kind reads, with all that derive from it.</summary>
    internal abstract Type Type { get; }

    /// <summary>Folders below the content folder. An address is searched in each of them.</summary>
    public abstract IReadOnlyList<string> Folders { get; }
    public virtual IReadOnlyList<string> Extensions => [".xml"];

    /// <summary>Whether the address is the file's name alone, whatever folder the file is in.</summary>
    public virtual bool ByName => false;

    /// <summary>
    /// Whether files may be read on a worker thread, where the static classes of the engine (Clock, Scenes, Assets …) don't work.
    /// </summary>
    public virtual bool InBackground => true;

    internal abstract EngineObject ReadFile(AssetFile file, Type asked);
    internal abstract EngineObject? MakeWithoutFile(string address);
    internal abstract void FinishAny(EngineObject asset);
}

/// <summary>How the files of one type become assets. Derive from it next to the type; the store finds all such classes by itself.</summary>
public abstract class AssetKind<T> : AssetKind where T : EngineObject
{
    internal override Type Type => typeof(T);

    protected abstract T Read(AssetFile file);

    /// <summary>Returns the asset for an address without a file, or null if there is none.</summary>
    protected virtual T? Make(string address) => null;

    /// <summary>Does the rest of the work on the game's thread. All assets together have two milliseconds a frame for it.</summary>
    protected virtual void Finish(T asset) { }

    internal override EngineObject ReadFile(AssetFile file, Type asked) => Read(file);
    internal override EngineObject? MakeWithoutFile(string address) => Make(address);
    internal override void FinishAny(EngineObject asset) => Finish((T)asset);
}

/// <summary>Assets that are written like settings: one element with fields.</summary>
public abstract class XmlAssetKind<T> : AssetKind<T> where T : EngineObject
{
    public override bool InBackground => false;

    protected override T Read(AssetFile file) => (T)ReadFile(file, typeof(T));

    internal override EngineObject ReadFile(AssetFile file, Type asked)
    {
        var templates = Host.Current.Get<Templates>();
        string relative = $"{Folders[0]}/{file.Address}.xml";
        var root = templates.Open(relative) ?? throw new ContentException($"{relative} cannot be read.");
        var type = asked.IsAbstract || !asked.Name.Equals(root.Name.LocalName, StringComparison.Ordinal)
            ? ClassNames.Find(typeof(T), root.Name.LocalName, out _) ?? (asked.IsAbstract ? null : asked) : asked;
        if (type == null) throw new ContentException($"{relative}: no class is called {root.Name.LocalName}.");
        var asset = (EngineObject)Activator.CreateInstance(type, nonPublic: true)!;
        asset.Name = file.Address;
        new Reader(templates, relative).ReadAsset(root, asset);
        return asset;
    }
}

sealed class SettingsKind : XmlAssetKind<DataAsset>
{
    public override IReadOnlyList<string> Folders => ["settings"];
}
