namespace Hollowmere.Backend;

public sealed record PlayerSearchRequestData(string QueryText)
{
    public override string ToString() => $"PlayerSearch name={QueryText}";
}

public sealed class PlayerSearchResponseData : ResponseData<IdListWrapper>;

public sealed class PlayerSearchService : ServiceBase<PlayerSearchRequestData, PlayerSearchResponseData>
{
    public const string ValueToken = ":value:";

    public PlayerSearchService() => (Endpoint, RetryCount) = ("search_player", 3);

    public void Request(string name, Action<PlayerSearchResponseData>? onCompleted, Action? onFailed = null) =>
        Request(new PlayerSearchRequestData(name), onCompleted, onFailed);

    protected override RequestData CreateRequestData(PlayerSearchRequestData item, string baseUrl) =>
        RequestData.Get(baseUrl.Replace(ValueToken, Uri.EscapeDataString(item.QueryText)));
}
