namespace Hollowmere.Backend;

public sealed record LeaderboardRequestData(string Category, string LeaderboardId, string Bracket)
{
    public override string ToString() => $"Leaderboard category={Category} | id={LeaderboardId} | bracket={Bracket}";
}

public sealed class LeaderboardResponseData : ResponseData<LeaderboardSessionData>;

public sealed class LeaderboardService : ServiceBase<LeaderboardRequestData, LeaderboardResponseData>
{
    public const string IdToken = ":id:";
    public const string CategoryToken = ":category:";
    public const string BracketToken = ":bracket:";

    public LeaderboardService() => (Endpoint, RetryCount) = ("leaderboard", 3);

    public void Request(string category, string leaderboardId, string bracket, Action<LeaderboardResponseData>? onCompleted) =>
        Request(new LeaderboardRequestData(category, leaderboardId, bracket), onCompleted);

    protected override RequestData CreateRequestData(LeaderboardRequestData item, string baseUrl) => RequestData.Get(baseUrl
        .Replace(IdToken, Uri.EscapeDataString(item.LeaderboardId))
        .Replace(CategoryToken, Uri.EscapeDataString(item.Category))
        .Replace(BracketToken, Uri.EscapeDataString(item.Bracket)));
}
