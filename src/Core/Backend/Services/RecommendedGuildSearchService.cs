namespace Hollowmere.Backend;

public sealed record RecommendedGuildSearchRequestData;

public sealed class RecommendedGuildSearchResponseData : ResponseData<IdListWrapper>;

/// <summary>Finds guilds that fit the player.</summary>
public sealed class RecommendedGuildSearchService : ServiceBase<RecommendedGuildSearchRequestData, RecommendedGuildSearchResponseData>
{
    public RecommendedGuildSearchService() => (Endpoint, RetryCount) = ("search_guild_recommended", 3);

    public void Request(Action<RecommendedGuildSearchResponseData>? onCompleted, Action? onFailed = null) =>
        Request(new(), onCompleted, onFailed);

    protected override RequestData CreateRequestData(RecommendedGuildSearchRequestData item, string baseUrl) => RequestData.Get(baseUrl);
}
