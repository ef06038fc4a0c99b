namespace Hollowmere.Backend;

/// <summary>The server's addresses. Groups of initial data are fetched one after the other, the addresses of a group together.</summary>
public sealed class EndpointsResponseData : ResponseData<EndpointsData>;

public sealed class EndpointsData
{
    public EndpointData[]? Endpoints { get; set; }
    public List<List<string>>? InitialDataUrls { get; set; }
}

public sealed class EndpointData
{
    public string? Name { get; set; }
    public string? Url { get; set; }
}

public sealed class DefinitionsResponse : ResponseData<DefinitionsResponseData>;

public sealed class DefinitionsResponseData
{
    public string? Version { get; set; }

    /// <summary>The SHA-1 of the database file.</summary>
    public string? Checksum { get; set; }

    public string? Url { get; set; }
}

public sealed class StoreNotificationTokenRequestData
{
    public string? Token { get; set; }
}

public sealed class FirebaseAuthTokenResponse : ResponseData<FirebaseAuthTokenData>;

public sealed class FirebaseAuthTokenData
{
    public string? Uid { get; set; }
    public string? Token { get; set; }
    public string? Env { get; set; }
}

public sealed class SupportUrlResponse : ResponseData<SupportUrlData>;

public sealed class SupportUrlData
{
    public string? Url { get; set; }
}
