/*
 * Maps the addresses the server answers to the handlers behind them. Api.Serve asks Endpoints.Of
 * for the table once, maps each entry below the root path and checks the launch key before it
 * calls the entry's Serve. Entries made with Endpoint.Get or Endpoint.Post go through Api.Serve to
 * the model thread, and Signed adds the session check there; the others deal with the HTTP context
 * themselves. List reads the same table to tell the game which address belongs to which name.
 */
namespace Hollowmere.Server;

/// <summary>
/// An address of the server, and the name by which the game looks it up. The name is empty if the game learns the address in another way.
/// </summary>
sealed record Endpoint(string Name, string Method, string Route, Func<GameServer, HttpContext, Task> Serve)
{
    /// <summary>The address with the placeholders that the game fills in; null if there are none.</summary>
    public string? Form { get; init; }

    /// <summary>Opened in a browser, which does not know the launch key.</summary>
    public bool IsPublic { get; init; }

    /// <summary>
    /// The handler runs on the model thread, so it may touch players and the save, but holds up
    /// other work while it runs. Its answer is stamped with the time and request id afterwards. To
    /// decline, return a refusal: an exception usually ends as status 500, and the game repeats
    /// that request.
    /// </summary>
    public static Endpoint Get(string name, string route, Func<Request, Answer> handler) =>
        new(name, HttpMethods.Get, route, (server, context) => Api.Serve(server, context, handler));

    public static Endpoint Post(string name, string route, Func<Request, Answer> handler) =>
        new(name, HttpMethods.Post, route, (server, context) => Api.Serve(server, context, handler));
}

static class Endpoints
{
    /// <summary>
    /// An entry left out here is neither mapped nor listed, so its address is simply unknown to the
    /// web server. List calls this again for each request, hence the options must not change while
    /// the server runs.
    /// </summary>
    public static Endpoint[] Of(GameServer server) =>
        [.. Always, .. server.Options.TestClock ? [TestClock] : None, .. server.Options.IsDevelopment ? [Impersonation] : None];

    /// <summary>
    /// Gives the conditional spreads in Of their type; two bare collection expressions would have
    /// none there.
    /// </summary>
    static readonly Endpoint[] None = [];

    /// <summary>
    /// Route is the pattern for the web server, Form the text for the game: "events/{name}" is
    /// listed as "events/:event_name:". A named entry with a placeholder or a query needs a Form,
    /// or the game would get the bare route. Entries without Signed must work without a session, as
    /// login does.
    /// </summary>
    static readonly Endpoint[] Always =
    [
        new("", HttpMethods.Get, "endpoints", static (server, context) => Api.ServeAtOnce(server, context, List)),
        Endpoint.Get("", "pulse", static _ => Answer.Ok()),
        Endpoint.Post(OrvelEndpoints.Login, "login", StartRequests.Login),
        Endpoint.Post(OrvelEndpoints.StartGame, "start_game",
            Signed((request, session) => StartRequests.StartGame(request.Server, session))),
        Endpoint.Get(OrvelEndpoints.Definitions, "definitions", Signed((request, _) => StartRequests.Definitions(request))),
        new("", HttpMethods.Get, "definitions/{checksum}", StartRequests.DefinitionsFile),
        Endpoint.Get("", "initial_data", Signed((request, session) => StartRequests.InitialData(request.Server, session))),
        Endpoint.Post(OrvelEndpoints.CommandProcessingCollection, "commands/batch", Signed(CommandRequests.Batch)),
        Endpoint.Post(OrvelEndpoints.CommandProcessing, "commands/single", Signed(CommandRequests.Single)),

        Endpoint.Post(OrvelEndpoints.UpdateDeviceId, "account/device", request =>
            request.Server.Accounts.AddDevice(request.Data<UpdateDeviceIdRequestData>())),
        Endpoint.Post(OrvelEndpoints.LoadProgressUrl, "account/load", NotHere),
        Endpoint.Post(OrvelEndpoints.RestoreUrl, "account/restore", NotHere),
        Endpoint.Post(OrvelEndpoints.RestoreActionUrl, "account/decision", NotHere),
        Endpoint.Post(OrvelEndpoints.UpdateOrvelId, "account/profile", NotHere),
        Endpoint.Post(OrvelEndpoints.WebAuthorizedUrl, "account/web_url", _ => Answer.Ok(new WebUrlData())),
        Endpoint.Get(
            "notifications", "account/notifications", Signed((_, _) => Answer.Ok(new OrvelIdNotificationsData { Notifications = [] }))),
        Endpoint.Post(OrvelEndpoints.StoreNotificationToken, "push_token", _ => Answer.Ok()),
        new(OrvelEndpoints.OrvelIdConfig, HttpMethods.Get, "account/config", static (_, context) =>
            Api.Write(context, new OrvelIdConfig())),
        new(OrvelEndpoints.OrvelIdHubConfig, HttpMethods.Get, "account/hub", static (_, context) =>
            Api.Write(context, new OrvelHubConfig { hub = [] })),

        Endpoint.Get(OrvelEndpoints.FirebaseAuthToken, "cloud/token", Signed(CloudRequests.Token)),
        Endpoint.Post("", "cloud/signin", Signed(CloudRequests.SignIn)),
        Endpoint.Post("", "cloud/get", Signed(CloudRequests.Get)),
        Endpoint.Post("", "cloud/query", Signed(CloudRequests.Query)),
        Endpoint.Post("", "cloud/add", Signed(CloudRequests.Add)),
        Endpoint.Post("", "cloud/set", Signed(CloudRequests.Set)),
        new("", HttpMethods.Get, "cloud/listen", CloudSocket.Serve),

        Endpoint.Get("leaderboard", "leaderboard", Signed(LeaderboardRequests.Get))
            with { Form = "leaderboard?id=:id:&category=:category:&bracket=:bracket:" },
        Endpoint.Get("search_guild", "search/guild", Signed(GuildSearch.Guilds)) with { Form = "search/guild?q=:json:" },
        Endpoint.Get("search_guild_recommended", "search/guild/recommended", Signed(GuildSearch.Recommend)),
        Endpoint.Get("search_player", "search/player", Signed(GuildSearch.Players)) with { Form = "search/player?q=:value:" },
        new(OrvelEndpoints.Payment, HttpMethods.Post, "payment", PaymentRequests.Create),

        new(OrvelEndpoints.AppLogs, HttpMethods.Post, "logs", ReportRequests.Log),
        new(OrvelEndpoints.DwhEvents, HttpMethods.Post, "events/{name}", ReportRequests.Event) { Form = "events/:event_name:" },
        Endpoint.Get(OrvelEndpoints.SupportUrl, "support",
            Signed((request, _) => Answer.Ok(new SupportUrlData { Url = request.Address + "page/help/:language:" }))),
        new("", HttpMethods.Get, "page/{name}/{language}", Pages.Show) { IsPublic = true },
    ];

    /// <summary>
    /// The session only proves that the caller is logged in; the player to become is taken from the
    /// query.
    /// </summary>
    static readonly Endpoint Impersonation = Endpoint.Get(
        OrvelEndpoints.ImpersonateLink, "dev/impersonate", Signed((request, _) => DeveloperRequests.Impersonate(request)))
        with { Form = "dev/impersonate?player=:player_id:" };

    /// <summary>Moves the server's clock ahead. The game learns the new time with its next answer.</summary>
    static readonly Endpoint TestClock = Endpoint.Post("", "test/clock", request => request.Server.Save.InTransaction(() =>
    {
        // A missing body counts as zero seconds, and the clock ignores negative values, so time
        // only moves ahead.
        request.Server.Clock.Move(TimeSpan.FromSeconds(request.Data<ClockMove>()?.Seconds ?? 0));
        // Stores the new offset in this transaction; otherwise a restart before the next one would
        // lose the move.
        request.Server.Clock.Keep();
        // Stamped after the handler returns, so this answer already carries the moved time.
        return Answer.Ok();
    }));

    /// <summary>
    /// Runs outside the model thread, so it must not touch players or the save. Entries with an
    /// empty name are skipped; initial_data is one of them and is passed on separately below.
    /// </summary>
    static Answer List(Request request) => Answer.Ok(new EndpointsData
    {
        Endpoints = [.. from address in Of(request.Server).Select(endpoint => (endpoint.Name, Route: endpoint.Form ?? endpoint.Route))
            .Concat(Pages.Addresses)
                        where address.Name != ""
                        select new EndpointData { Name = address.Name, Url = request.Address + address.Route }],
        InitialDataUrls = [[request.Address + "initial_data"]],
    });

    /// <summary>Lets a handler run only for a player who is logged in.</summary>
    static Func<Request, Answer> Signed(Func<Request, Session, Answer> handler) => request =>
    {
        // Lookup and handler run in one piece of work on the model thread, so no other request
        // comes between them.
        if (request.Server.Accounts.Find(request.AccessToken, request.PlayerId) is not { } session) return Answer.Refuse(Refusal.NoSession);
        // One value shared by the whole server. It fits the current request only because handlers
        // run one at a time; later work sees the client of the last signed request.
        request.Server.Companions.Client = request.Client;
        return handler(request, session);
    };

    /// <summary>There are no accounts outside of this machine, so there is nothing to link or restore.</summary>
    static Answer NotHere(Request request) => Answer.Refuse(Refusal.NotHere);

    /// <summary>
    /// Fractions are accepted but dropped by the clock, which counts whole seconds: 90.7 moves it
    /// by 90.
    /// </summary>
    sealed record ClockMove(double Seconds);
}
