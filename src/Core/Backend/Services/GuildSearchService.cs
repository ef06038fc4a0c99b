namespace Hollowmere.Backend;

/// <summary>The criteria of a search for guilds. Those that are null restrict nothing.</summary>
public sealed record GuildSearchRequestData
{
    public string? Name { get; init; }
    public string? ShortId { get; init; }
    public int? MinMembers { get; init; }
    public int? MaxMembers { get; init; }
    public int? GuildType { get; init; }
    public int? Language { get; init; }
    public bool? CheckRequirements { get; init; }

    /// <summary>A simple search looks for the text in names and in the short ids that players tell each other.</summary>
    public static GuildSearchRequestData From(QueryGuildsInput input) => input.IsAdvancedSearch
        ? new()
        {
            Name = input.QueryText,
            MinMembers = input.MinMembers,
            MaxMembers = input.MaxMembers,
            GuildType = input.GuildType,
            Language = input.Language,
            CheckRequirements = input.CheckRequirements,
        }
        : new() { Name = input.QueryText, ShortId = input.QueryText };

    public override string ToString() =>
        $"GuildSearch name={Name} | shortId={ShortId} | minMembers={MinMembers ?? -1} | maxMembers={MaxMembers ?? -1} | "
        + $"guildType={GuildType ?? -1} | language={Language ?? -1} | checkRequirements={CheckRequirements ?? false}";
}

public sealed class GuildSearchResponseData : ResponseData<IdListWrapper>;

public sealed class GuildSearchService : ServiceBase<GuildSearchRequestData, GuildSearchResponseData>
{
    public const string ValueToken = ":json:";

    static readonly JsonSerializerSettings Settings = new() { NullValueHandling = NullValueHandling.Ignore };

    public GuildSearchService() => (Endpoint, RetryCount) = ("search_guild", 3);

    public void Request(QueryGuildsInput input, Action<GuildSearchResponseData>? onCompleted, Action? onFailed = null) =>
        Request(GuildSearchRequestData.From(input), onCompleted, onFailed);

    protected override RequestData CreateRequestData(GuildSearchRequestData item, string baseUrl)
    {
        var searched = item with { Name = NullIfEmpty(item.Name), ShortId = NullIfEmpty(item.ShortId) };
        string json = JsonConvert.SerializeObject(searched, Settings);
        return RequestData.Get(baseUrl.Replace(ValueToken, Uri.EscapeDataString(json)));
    }

    static string? NullIfEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;
}
