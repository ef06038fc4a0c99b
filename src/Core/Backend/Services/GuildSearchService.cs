using Newtonsoft.Json;

namespace Hollowmere.Backend;

/// <summary>Finds guilds. What is left out restricts nothing.</summary>
public sealed record GuildSearchRequestData
{
    public string? Name { get; init; }
    public string? ShortId { get; init; }
    public int? MinMembers { get; init; }
    public int? MaxMembers { get; init; }
    public int? GuildType { get; init; }
    public int? Language { get; init; }
    public bool? CheckRequirements { get; init; }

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

    public void Request(string? name, string? shortId, int? minMembers, int? maxMembers, int? guildType, int? language, bool? checkRequirements,
        Action<GuildSearchResponseData>? onCompleted)
    {
        var item = new GuildSearchRequestData
        {
            Name = name,
            ShortId = shortId,
            MinMembers = minMembers,
            MaxMembers = maxMembers,
            GuildType = guildType,
            Language = language,
            CheckRequirements = checkRequirements,
        };
        Request(item, onCompleted);
    }

    protected override RequestData CreateRequestData(GuildSearchRequestData item, string baseUrl)
    {
        var searched = item with { Name = NullIfEmpty(item.Name), ShortId = NullIfEmpty(item.ShortId) };
        string json = JsonConvert.SerializeObject(searched, Settings);
        return RequestData.Get(baseUrl.Replace(ValueToken, Uri.EscapeDataString(json)));
    }

    static string? NullIfEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;
}
