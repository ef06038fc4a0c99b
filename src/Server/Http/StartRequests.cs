using Newtonsoft.Json.Linq;

namespace Hollowmere.Server;

/// <summary>The requests that the game sends when it starts.</summary>
static class StartRequests
{
    /// <summary>
    /// The oldest game that this server accepts; must be raised when a record changes. Two games with one data folder share a server, so
    /// they may have different versions.
    /// </summary>
    static readonly Version OldestGame = new(1, 0, 0);

    public static Answer Login(Request request)
    {
        if (Version.TryParse(request.GameVersion, out var version) && version < OldestGame) return Answer.Refuse(Refusal.OldGame);
        if (SaveDamageReport.Tell(request.Server.Save) is { } offer) return offer;
        return request.Server.Save.InTransaction(() =>
        {
            Deletions.CarryOut(request.Server);
            return request.Server.Accounts.Login(request.Data<LoginRequestData>());
        });
    }

    public static Answer StartGame(GameServer server, Session session) => server.Save.InTransaction(() =>
    {
        server.Accounts.Begin(session);
        if (Deletions.Announce(server, session.Player) is not { } time) return Answer.Ok();
        var refusal = Answer.Refuse(Refusal.DeletionScheduled);
        refusal.Error = refusal.Error with { Context = new JObject { ["DeletionTime"] = time } };
        return refusal;
    });

    public static Answer Definitions(Request request) => Answer.Ok(new DefinitionsResponseData
    {
        Version = request.Server.Definitions.Version,
        Checksum = request.Server.DefinitionsFile.Checksum,
        Url = $"{request.Address}definitions/{request.Server.DefinitionsFile.Checksum}",
    });

    public static Task DefinitionsFile(GameServer server, HttpContext context)
    {
        if ((string?)context.Request.RouteValues["checksum"] == server.DefinitionsFile.Checksum)
            return context.Response.SendFileAsync(server.DefinitionsFile.Path, context.RequestAborted);
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    /// <summary>Everything that the player owns, at one moment.</summary>
    public static Answer InitialData(GameServer server, Session session)
    {
        try
        {
            return server.Players.Change(session.Player, () =>
            {
                var player = server.Players.Begin(session.Player);
                player.Replenish();
                player.TakeAnswers();                                    // not sent, since the records below contain their effects
                player.Keep();
                return Answer.Ok(new JRaw(player.Records()));
            });
        }
        catch (Exception fault) when (server.IsOwnFault(fault))
        {
            // The save is left as it is: the next version of the game can go on with it.
            Log.Logger.Write(fault, $"player {session.Player}");
            return Answer.Refuse(Refusal.FaultyGame);
        }
    }
}
