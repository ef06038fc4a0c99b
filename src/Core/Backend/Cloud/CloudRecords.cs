namespace Hollowmere.Backend;

// The messages between the game and the server's document database. The fields of a document are strings, integers, numbers,
// booleans, times, and maps and lists of these.

public sealed class CloudSignInRequest
{
    public string? Token { get; set; }
}

public sealed class CloudSignInResponse : ResponseData<CloudUserData>;

public sealed class CloudUserData
{
    public string? Uid { get; set; }
}

/// <summary>Names a document by its path. To write it, the request also contains its fields.</summary>
public sealed class CloudDocumentRequest
{
    public string? Path { get; set; }
    public CloudFields? Fields { get; set; }
}

public sealed class CloudDocumentResponse : ResponseData<CloudDocumentData>;

public sealed class CloudDocumentData
{
    public string? Path { get; set; }

    /// <summary>Null if the document does not exist.</summary>
    public CloudFields? Fields { get; set; }
}

/// <summary>Queries the documents of a collection whose field is less or greater than the value, sorted by a field.</summary>
public sealed record CloudQueryData(string Path)
{
    public string? Field { get; init; }
    public CloudComparison Comparison { get; init; }

    [JsonConverter(typeof(CloudValueConverter))]
    public object? Value { get; init; }

    public string? OrderBy { get; init; }
    public bool Descending { get; init; }

    /// <summary>The highest number of documents to return; 0 for all.</summary>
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

/// <summary>Subscribes to a document or a query. With neither, ends the subscription with this id.</summary>
public sealed class CloudListenRequest
{
    public int Id { get; set; }
    public string? Document { get; set; }
    public CloudQueryData? Query { get; set; }
}

/// <summary>The full current state of the documents of a subscription.</summary>
public sealed class CloudListenAnswer
{
    public int Id { get; set; }
    public List<CloudDocumentData>? Documents { get; set; }
}
