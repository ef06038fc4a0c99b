/*
 * Stores each document as one row of JSON under its full path, with the path of its collection
 * beside it so that a collection can be queried directly. Each write or deletion that changes
 * something goes through Touch, which notes the document and its collection until TakeChanged
 * hands the notes over and empties them. CloudLine compares such paths with those it follows.
 * Queries load the whole collection, then filter, sort and cut it in memory.
 */
namespace Hollowmere.Server;

/// <summary>The cloud's documents, kept in the save. A path names collections and documents by turns.</summary>
sealed class Documents(Save save)
{
    readonly HashSet<string> _touched = [];

    /// <summary>
    /// Null means that the document is missing or that its JSON does not fit T. Has looks only for
    /// the row, so it can be true where this gives null.
    /// </summary>
    public T? Get<T>(string path) where T : class => Json(path) is { } json ? WireJson.Read<T>(json) : null;

    public bool Has(string path) => Json(path) is not null;

    /// <summary>Returns all documents of a collection, in the order of their ids.</summary>
    public List<(string Id, T Fields)> All<T>(string collection) where T : class =>
        save.Query<Row>("SELECT path, json FROM document WHERE collection = ? ORDER BY path", collection)
            .ConvertAll(row => (IdOf(row.Path), WireJson.Read<T>(row.Json)!));

    public List<string> Ids(string collection) =>
        save.Query<Row>("SELECT path FROM document WHERE collection = ? ORDER BY path", collection).ConvertAll(row => IdOf(row.Path));

    /// <summary>Writes a document, unless nothing has changed.</summary>
    public void Set(string path, object fields)
    {
        string json = WireJson.Write(fields);
        // Compares the JSON text, so writing equal content again touches nothing and wakes no
        // listener.
        if (Json(path) == json) return;
        save.Execute("INSERT OR REPLACE INTO document (path, collection, json) VALUES (?, ?, ?)", path, CollectionOf(path), json);
        Touch(path);
    }

    /// <summary>Returns whether the document existed.</summary>
    public bool Delete(string path)
    {
        // Removes this row only. Documents in collections below it stay, which is why
        // Profiles.Erase clears the queue separately.
        if (save.Execute("DELETE FROM document WHERE path = ?", path) == 0) return false;
        Touch(path);
        return true;
    }

    public void Delete<T>(string collection, Func<T, bool> which) where T : class
    {
        // All has read the complete list before the first deletion, so the loop is not disturbed.
        // The ids are still escaped as in the path and must not go through Paths.In, which would
        // escape them twice.
        foreach (var (id, fields) in All<T>(collection))
            if (which(fields)) Delete($"{collection}/{id}");
    }

    public void Clear(string collection)
    {
        foreach (string id in Ids(collection)) Delete($"{collection}/{id}");
    }

    public CloudDocumentData Read(string path) => new() { Path = path, Fields = Get<CloudFields>(path) };

    public List<CloudDocumentData> Read(CloudQueryData query)
    {
        var found = All<CloudFields>(query.Path).Where(document => Fits(document.Fields, query));
        // Values that cannot be compared count as equal. The sort is stable, so ties keep the
        // order of their paths. A limit of 0 or less means no limit.
        if (query.OrderBy is { } field)
            found = found.OrderBy(document => document.Fields.GetValueOrDefault(field),
                Comparer<object?>.Create((a, b) => (query.Descending ? Compare(b, a) : Compare(a, b)) ?? 0));
        return [.. found.Take(query.Limit > 0 ? query.Limit : int.MaxValue)
            .Select(document => new CloudDocumentData { Path = $"{query.Path}/{document.Id}", Fields = document.Fields })];
    }

    /// <summary>Returns the documents that were written since the last call, and their collections.</summary>
    public HashSet<string> TakeChanged()
    {
        HashSet<string> touched = [.. _touched];
        _touched.Clear();
        return touched;
    }

    public static string IdOf(string path) => path[(path.LastIndexOf('/') + 1)..];
    /// <summary>
    /// For "a/b/c" this gives "a/b" and IdOf gives "c". Without a slash, the collection is empty
    /// and the id is the whole text.
    /// </summary>
    public static string CollectionOf(string path) => path[..Math.Max(0, path.LastIndexOf('/'))];

    /// <summary>
    /// A missing field or one of another type compares as null, which is neither less nor greater,
    /// so the document is left out.
    /// </summary>
    static bool Fits(CloudFields fields, CloudQueryData query) => query.Comparison switch
    {
        CloudComparison.Less => Compare(fields.GetValueOrDefault(query.Field ?? ""), query.Value) < 0,
        CloudComparison.Greater => Compare(fields.GetValueOrDefault(query.Field ?? ""), query.Value) > 0,
        _ => true,
    };

    /// <summary>Returns null for values of different types.</summary>
    static int? Compare(object? one, object? other) => (one, other) switch
    {
        (string a, string b) => string.CompareOrdinal(a, b),
        (DateTime a, DateTime b) => a.CompareTo(b),
        (long a, long b) => a.CompareTo(b),
        _ => null,
    };

    string? Json(string path) => save.First<Row>("SELECT json FROM document WHERE path = ?", path)?.Json;

    void Touch(string path) => _touched.UnionWith([path, CollectionOf(path)]);

    sealed class Row
    {
        [Column("path")] public string Path { get; set; } = "";
        [Column("json")] public string Json { get; set; } = "";
    }
}
