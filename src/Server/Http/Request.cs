using Microsoft.AspNetCore.WebUtilities;

namespace Hollowmere.Server;

/// <summary>A request of the game, read whole before the model thread sees it.</summary>
sealed record Request(GameServer Server, string Id, string AccessToken, string PlayerId, string GameVersion, string Address, string Body)
{
    string? _query;

    /// <summary>What the game says of itself, as JSON: its store, its version and its language.</summary>
    public string Client { get; private init; } = "";

    public static async Task<Request> Read(GameServer server, HttpRequest request)
    {
        using var reader = new StreamReader(request.Body);
        string body = await reader.ReadToEndAsync(request.HttpContext.RequestAborted);
        string Header(string name) => request.Headers[name].ToString();
        return new(server, Header("ZVRA-Request-Id"), Header("ZVRA-Game-Access-Token"), Header("ZVRA-Player-Id"),
            Header("ZVRA-Client-Version"), $"{request.Scheme}://{request.Host}{Api.Root}", body)
        {
            _query = request.QueryString.Value, Client = Header("ZVRA-Client-Information"),
        };
    }

    /// <summary>Returns a value of the address's query; empty if there is none of that name.</summary>
    public string Query(string name) => QueryHelpers.ParseQuery(_query).GetValueOrDefault(name).ToString();

    /// <summary>Returns the body, or null if it is not a record of this type.</summary>
    public T? Data<T>() where T : class => WireJson.Read<T>(Body);
}
