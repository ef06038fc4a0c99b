namespace Hollowmere.Backend;

/// <summary>A reference to a document, whether it exists or not.</summary>
public sealed class CloudDocument
{
    readonly CloudDatabase _database;

    internal CloudDocument(CloudDatabase database, string path) => (_database, Path) = (database, path);

    public string Path { get; }
    public string Id => Path[(Path.LastIndexOf('/') + 1)..];
    public CloudCollection Parent => new(_database, Path[..Path.LastIndexOf('/')]);

    public CloudCollection Collection(string name) => new(_database, $"{Path}/{name}");

    public Task<DocumentSnapshot> Read() => _database.Read(Path);

    /// <summary>Writes these fields and leaves the others.</summary>
    public Task Set(CloudFields fields) => _database.Set(Path, fields);

    /// <summary>Calls the callback on the game's thread: once with the current state, then after each change.</summary>
    public CloudListener Listen(Action<DocumentSnapshot> callback) =>
        _database.Listen(new() { Document = Path }, documents => callback(documents.Single()));
}

/// <summary>Documents of a collection, read or listened to together.</summary>
public class CloudQuery
{
    readonly CloudDatabase _database;
    readonly CloudQueryData _query;

    internal CloudQuery(CloudDatabase database, CloudQueryData query) => (_database, _query) = (database, query);

    /// <summary>Selects documents by a strict comparison. A query has only one: a second call replaces the first.</summary>
    public CloudQuery Where(string field, CloudComparison comparison, object value) =>
        new(_database, _query with { Field = field, Comparison = comparison, Value = value });

    public CloudQuery OrderBy(string field, bool descending = false) =>
        new(_database, _query with { OrderBy = field, Descending = descending });

    public CloudQuery Limit(int count) => new(_database, _query with { Limit = count });

    public Task<QuerySnapshot> Read() => _database.Read(_query);

    /// <summary>
    /// Calls the callback with all documents on the game's thread: once at the beginning, then whenever one of them has changed.
    /// </summary>
    public CloudListener Listen(Action<QuerySnapshot> callback) =>
        _database.Listen(new() { Query = _query }, documents => callback(new(documents)));
}

public sealed class CloudCollection : CloudQuery
{
    readonly CloudDatabase _database;

    internal CloudCollection(CloudDatabase database, string path) : base(database, new(path)) => (_database, Path) = (database, path);

    public string Path { get; }
    public string Id => Path[(Path.LastIndexOf('/') + 1)..];

    /// <summary>The document to which the collection belongs; none at the root.</summary>
    public CloudDocument? Parent => Path.LastIndexOf('/') is > 0 and int end ? new(_database, Path[..end]) : null;

    public CloudDocument Document(string id) => new(_database, $"{Path}/{id}");

    /// <summary>Adds a document under an id that the database chooses, and returns its reference.</summary>
    public Task<CloudDocument> Add(CloudFields fields) => _database.Add(Path, fields);
}

/// <summary>A document as it was at one moment.</summary>
public sealed class DocumentSnapshot(CloudDocument reference, CloudFields? fields)
{
    public CloudDocument Reference => reference;
    public string Id => reference.Id;
    public bool Exists => fields is not null;

    /// <summary>Empty when the document does not exist.</summary>
    public CloudFields Fields { get; } = fields ?? [];

    /// <summary>Null if the field is missing or has another type.</summary>
    public string? Text(string field) => Fields.GetValueOrDefault(field) as string;

    public int? Number(string field) => Fields.GetValueOrDefault(field) is long number ? (int)number : null;
    public DateTime? Moment(string field) => Fields.GetValueOrDefault(field) as DateTime?;
    public List<string>? Texts(string field) => (Fields.GetValueOrDefault(field) as List<object?>)?.OfType<string>().ToList();
}

public sealed class QuerySnapshot(IReadOnlyList<DocumentSnapshot> documents)
{
    public IReadOnlyList<DocumentSnapshot> Documents => documents;
}
