/*
 * Offers reads, writes and live queries on documents, addressed by path. Each single operation
 * goes through Ask, which posts to its URL and turns a failure into a CloudException, so the
 * methods above it handle successful answers only. Listeners use the shared CloudConnection
 * instead, which ends when the database is disposed.
 */
namespace Hollowmere.Backend;

/// <summary>The document database of the game server, as the signed-in player may see it.</summary>
public sealed class CloudDatabase(BackendFacade backend) : IDisposable
{
    const int RetryCount = 3;

    readonly CloudConnection _connection = new(backend);

    public CloudCollection Collection(string name) => new(this, name);

    public void Dispose() => _connection.Dispose();

    /// <summary>
    /// Replaces the last segment of the token's URL: "/cloud/token" with "get" becomes
    /// "/cloud/get". Without a token URL the result is empty, since Uri would throw on an empty
    /// text.
    /// </summary>
    internal static string Address(BackendFacade backend, string operation)
    {
        // The URLs of the operations are siblings of the one that returns the sign-in token.
        string token = backend.GetUrl(OrvelEndpoints.FirebaseAuthToken);
        return token.Length == 0 ? "" : new Uri(new Uri(token), operation).AbsoluteUri;
    }

    /// <summary>
    /// An answer without fields gives a snapshot whose fields are null, not an exception.
    /// </summary>
    internal async Task<DocumentSnapshot> Read(string path)
    {
        var response = await Ask<CloudDocumentResponse>("get", new CloudDocumentRequest { Path = path });
        return new(new(this, path), response.Data?.Fields);
    }

    internal async Task<QuerySnapshot> Read(CloudQueryData query) =>
        new(Snapshots((await Ask<CloudQueryResponse>("query", query)).Data?.Documents));

    internal Task Set(string path, CloudFields fields) =>
        Ask<ResponseData>("set", new CloudDocumentRequest { Path = path, Fields = fields });

    /// <summary>
    /// The request's Path is the collection. The server picks the document's own path and returns
    /// it, and without that path no reference can be made.
    /// </summary>
    internal async Task<CloudDocument> Add(string collection, CloudFields fields)
    {
        var response = await Ask<CloudDocumentResponse>("add", new CloudDocumentRequest { Path = collection, Fields = fields });
        return new(this, response.Data?.Path ?? throw new CloudException("The new document has no place."));
    }

    /// <summary>
    /// The connection delivers raw documents, which are wrapped here before the callback sees them.
    /// A null list reaches it as an empty one.
    /// </summary>
    internal CloudListener Listen(CloudListenRequest request, Action<List<DocumentSnapshot>> callback) =>
        _connection.Listen(request, documents => callback(Snapshots(documents)));

    List<DocumentSnapshot> Snapshots(List<CloudDocumentData>? documents) =>
        [.. (documents ?? []).Select(document => new DocumentSnapshot(new(this, document.Path!), document.Fields))];

    /// <summary>
    /// Throws once the sender reports failure with its retries used up, so a returned response is
    /// always a successful one.
    /// </summary>
    async Task<T> Ask<T>(string operation, object request) where T : ResponseData, new()
    {
        var response = await backend.RequestSender.SendDataAsync<T>(Address(backend, operation), request, RetryCount);
        return response.Success ? response : throw new CloudException($"Cloud operation '{operation}' failed: {response.Error}");
    }
}

/// <summary>The database refused or could not be reached.</summary>
public sealed class CloudException(string message) : Exception(message);
