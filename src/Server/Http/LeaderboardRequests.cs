namespace Hollowmere.Server;

/// <summary>Answers requests for leaderboards. Each is calculated for the present moment, and nothing is changed by it.</summary>
static class LeaderboardRequests
{
    public static Answer Get(Request request, Session session)
    {
        var (server, id) = (request.Server, new BoardId(request.Query("category"), request.Query("id"), request.Query("bracket")));
        var player = server.Players[session.Player];
        var now = server.Clock.Now > player.Time ? server.Clock.Now : player.Time;
        if (server.Life.Select(life => life.Rank(player, id, now)).FirstOrDefault(board => board is not null) is not { } found)
            return Answer.Refuse(Refusal.NotHere);
        (found.Category, found.LeaderboardId, found.Bracket) = id;
        return Answer.Ok(found);
    }
}
