namespace Hollowmere.Backend;

// What travels between the game and the server's document database. A document's fields are texts, whole numbers, numbers,
// truth values, moments, maps and lists of these.

public sealed class CloudSignInRequest
{
    public string? Token { get; set; }
}

public sealed class CloudSignInResponse : ResponseData<CloudUserData>;

public sealed class CloudUserData
{
    public string? Uid { get; set; }
}

/// <summary>One document: where it lies and, to write it, its fields.</summary>
public sealed class CloudDocumentRequest
{
    public string? Path { get; set; }
    public CloudFields? Fields { get; set; }
}

public sealed class CloudDocumentResponse : ResponseData<CloudDocumentData>;

public sealed class CloudDocumentData
{
    public string? Path { get; set; }

    /// <summary>None when the document does not exist.</summary>
    public CloudFields? Fields { get; set; }
}

/// <summary>Documents of a collection: those whose field compares so with the value, in the order of a field.</summary>
public sealed record CloudQueryData(string Path)
{
    public string? Field { get; init; }
    public CloudComparison Comparison { get; init; }

    [JsonConverter(typeof(CloudValueConverter))]
    public object? Value { get; init; }

    public string? OrderBy { get; init; }
    public bool Descending { get; init; }

    /// <summary>0 for all.</summary>
    public int Limit { get; init; }
}

public enum CloudComparison
{
    None = 0,
    Less = 1,
    Greater = 2,
}

public sealed class CloudQueryResponse : ResponseData<CloudQueryResult>;

public sealed class CloudQueryResult
{
    public List<CloudDocumentData>? Documents { get; set; }
}

/// <summary>Starts to listen to a document or a query, or, with neither, ends it.</summary>
public sealed class CloudListenRequest
{
    public int Id { get; set; }
    public string? Document { get; set; }
    public CloudQueryData? Query { get; set; }
}

/// <summary>The whole current state of what a listener hears.</summary>
public sealed class CloudListenAnswer
{
    public int Id { get; set; }
    public List<CloudDocumentData>? Documents { get; set; }
}
