using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text.Json;

namespace Engine;

/// <summary>A file that a catalog offers.</summary>
/// <param name="Address">The address by which code asks for it.</param>
/// <param name="File">The file's path below the content folder. It is used in place of a file that shipped there.</param>
/// <param name="Sha256">64 hexadecimal digits.</param>
/// <param name="Size">In bytes.</param>
/// <param name="Needs">The addresses of the other files that are needed to show this one.</param>
public sealed record CatalogEntry(string Address, string File, string Sha256, long Size, string[]? Needs = null);

/// <summary>
/// Content that did not ship with the game. A catalog lists it; its files are downloaded when they are requested, checked against their
/// hash and kept in the player's folder.
/// </summary>
sealed class RemoteContent
{
    const string CatalogFile = "catalog.json";

    static readonly JsonSerializerOptions Lenient = new(JsonSerializerDefaults.Web);

    readonly string _cache = Path.Combine(Host.Current.DataFolder, "cache");
    readonly ContentFiles _files = Host.Current.Get<ContentFiles>();
    readonly Dictionary<string, Task> _coming = [];

    /// <summary>How much of each file has arrived, in bytes, by its hash.</summary>
    readonly ConcurrentDictionary<string, long> _arrived = [];

    Dictionary<string, CatalogEntry> _entries = [];
    byte[] _known = [], _offered = [];

    public RemoteContent()
    {
        string path = Path.Combine(_cache, CatalogFile);
        try
        {
            if (File.Exists(path)) Take(File.ReadAllBytes(path));
        }
        catch (Exception problem) when (problem is JsonException or ContentException or ArgumentException or IOException)
        {
            Host.Problem($"{path} is damaged: fetched content has to be fetched again.", null);
        }
    }

    /// <summary>
    /// Raised with the path of a file below the content folder, when a download has replaced it or the shipped one is used again.
    /// </summary>
    public event Action<string>? Changed;

    /// <summary>The folder of the catalog and its files; null if everything shipped with the game.</summary>
    public Uri? Address { get; set; }
    public HttpClient Client { get; set; } = new();

    /// <summary>Downloads the catalog, and returns whether it differs from the one in use.</summary>
    public async Task<bool> Check()
    {
        if (Address == null) return false;
        _offered = await Client.GetByteArrayAsync(new Uri(Address, CatalogFile));
        return !_offered.AsSpan().SequenceEqual(_known);
    }

    /// <summary>Uses the catalog that the last check has downloaded.</summary>
    public void Update()
    {
        if (_offered.Length == 0) return;
        Take(_offered);
        Directory.CreateDirectory(_cache);
        AtomicFile.Write(Path.Combine(_cache, CatalogFile), _known);
    }

    public bool Offers(string address) => _entries.ContainsKey(address);

    /// <summary>
    /// Downloads the file with those that it needs, if any of them is missing. Returns null if none is, or if
    /// the catalog doesn't have the file.
    /// </summary>
    public Task? Missing(string address) =>
        _entries.TryGetValue(address, out var entry) && All(entry, []).Any(one => !File.Exists(PathOf(one))) ? Download(address) : null;

    /// <summary>Returns how much of the file and of everything that it needs is here.</summary>
    public DownloadStatus StatusOf(string address)
    {
        if (!_entries.TryGetValue(address, out var asked)) return default;
        var all = All(asked, []).ToList();
        return new(all.Sum(one => File.Exists(PathOf(one)) ? one.Size : _arrived.GetValueOrDefault(one.Sha256)), all.Sum(static one => one.Size));
    }

    /// <summary>Downloads the file with everything that it needs.</summary>
    public async Task Download(string address)
    {
        if (!_entries.TryGetValue(address, out var asked)) throw new ContentException($"The catalog has no '{address}'.");
        foreach (var entry in All(asked, []))
        {
            if (!File.Exists(PathOf(entry))) await Fetch(entry);
            Replace(entry);
        }
    }

    public void Clear()
    {
        foreach (var entry in _entries.Values)
        {
            File.Delete(PathOf(entry));
            Restore(entry);
        }
    }

    /// <summary>Downloads one file. If that is already under way, it returns the same task.</summary>
    Task Fetch(CatalogEntry entry)
    {
        if (!_coming.TryGetValue(entry.Sha256, out var coming) || coming.IsFaulted) _coming[entry.Sha256] = coming = FetchNow(entry);
        return coming;
    }

    async Task FetchNow(CatalogEntry entry)
    {
        using var answer = await Client.GetAsync(new Uri(Address!, entry.File), HttpCompletionOption.ResponseHeadersRead);
        answer.EnsureSuccessStatusCode();
        using var stream = await answer.Content.ReadAsStreamAsync();
        // On a worker thread: the game's thread would read only a part in each frame.
        byte[] bytes = await Task.Run(() => Read(stream, entry));
        if (_arrived[entry.Sha256] < bytes.Length || stream.ReadByte() >= 0
            || !Convert.ToHexString(SHA256.HashData(bytes)).Equals(entry.Sha256, StringComparison.OrdinalIgnoreCase))
            throw new ContentException($"'{entry.File}' arrived damaged.");
        Directory.CreateDirectory(_cache);
        await Task.Run(() => AtomicFile.Write(PathOf(entry), bytes));
    }

    async Task<byte[]> Read(Stream stream, CatalogEntry entry)
    {
        byte[] bytes = new byte[entry.Size];
        int length = 0, read;
        do _arrived[entry.Sha256] = length += read = await stream.ReadAsync(bytes.AsMemory(length));
        while (read > 0 && length < bytes.Length);
        return bytes;
    }

    void Take(byte[] catalog)
    {
        var entries = JsonSerializer.Deserialize<CatalogEntry[]>(catalog, Lenient) ?? [];
        if (entries.FirstOrDefault(static entry => !IsHash(entry.Sha256)) is { } wrong)
            throw new ContentException($"The catalog says no hash for '{wrong.File}'.");
        foreach (var old in _entries.Values) Restore(old);
        _entries = entries.ToDictionary(entry => entry.Address);
        foreach (var entry in entries.Where(entry => File.Exists(PathOf(entry)))) Replace(entry);
        _known = catalog;
    }

    void Replace(CatalogEntry entry)
    {
        _files.Replace(entry.File, PathOf(entry));
        Changed?.Invoke(entry.File);
    }

    void Restore(CatalogEntry entry)
    {
        _files.Restore(entry.File);
        Changed?.Invoke(entry.File);
    }

    static bool IsHash(string text) => text.Length == 64 && text.All(char.IsAsciiHexDigit);

    /// <summary>Cached files are named after their hash, so a new version never gets the file of an old one.</summary>
    string PathOf(CatalogEntry entry) => Path.Combine(_cache, entry.Sha256 + Path.GetExtension(entry.File));

    IEnumerable<CatalogEntry> All(CatalogEntry entry, HashSet<string> seen) =>
        seen.Add(entry.Address)
            ? (entry.Needs ?? []).Where(_entries.ContainsKey).SelectMany(need => All(_entries[need], seen)).Append(entry)
            : [];
}
