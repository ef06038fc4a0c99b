namespace Hollowmere.Server;

/// <summary>Requests that the server only answers if it was started with --dev.</summary>
static class DeveloperRequests
{
    /// <summary>A link with which the game logs in once as any player of the save.</summary>
    public static Answer Impersonate(Request request) =>
        int.TryParse(request.Query("player"), out int player) && request.Server.Players.Has(player)
            ? Answer.Ok(new SupportUrlData
            {
                Url = new Uri(new Uri(request.Address), $"/impersonate/{request.Server.Accounts.CreateLoginToken(player)}").AbsoluteUri,
            })
            : Answer.Refuse(Refusal.NotHere);
}
