using Hollowmere.Backend;

namespace Hollowmere.Server;

/// <summary>An address with the name under which the game finds it; one without a name is told by another answer.</summary>
sealed record Endpoint(string Name, string Method, string Route, Func<GameServer, HttpContext, Task> Serve)
{
    /// <summary>What the game fills in itself, behind the route.</summary>
    public string Tail { get; init; } = "";

    public static Endpoint Get(string name, string route, Func<Request, Answer> handler) =>
        new(name, HttpMethods.Get, route, (server, context) => Api.Serve(server, context, handler));

    public static Endpoint Post(string name, string route, Func<Request, Answer> handler) =>
        new(name, HttpMethods.Post, route, (server, context) => Api.Serve(server, context, handler));
}

static class Endpoints
{
    public static Endpoint[] All { get; } =
    [
        Endpoint.Get("", "endpoints", List),
        Endpoint.Post(OrvelEndpoints.Login, "login", request => request.Server.Accounts.Login(request.Data<LoginRequestData>())),
        Endpoint.Post(OrvelEndpoints.StartGame, "start_game", Signed((request, session) => StartRequests.StartGame(request.Server, session))),
        Endpoint.Get(OrvelEndpoints.Definitions, "definitions", Signed((request, _) => StartRequests.Definitions(request))),
        new("", HttpMethods.Get, "definitions/{checksum}", StartRequests.DefinitionsFile),
        Endpoint.Get("", "initial_data", Signed((request, session) => StartRequests.InitialData(request.Server, session))),
        Endpoint.Post(OrvelEndpoints.CommandProcessingCollection, "commands/batch", Signed(CommandRequests.Batch)),
        Endpoint.Post(OrvelEndpoints.CommandProcessing, "commands/single", Signed(CommandRequests.Single)),
    ];

    static Answer List(Request request) => Answer.Ok(new EndpointsData
    {
        Endpoints = [.. All.Where(endpoint => endpoint.Name != "").Select(endpoint =>
            new EndpointData { Name = endpoint.Name, Url = request.Address + endpoint.Route + endpoint.Tail })],
        InitialDataUrls = [[request.Address + "initial_data"]],
    });

    /// <summary>Only for a player who is logged in.</summary>
    static Func<Request, Answer> Signed(Func<Request, Session, Answer> handler) => request =>
        request.Server.Accounts.Find(request.AccessToken, request.PlayerId) is { } session
            ? handler(request, session)
            : Answer.Refuse(Refusal.NoSession, "The game was started again elsewhere.");
}
