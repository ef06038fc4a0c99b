namespace Hollowmere.Models.Guilds;

/// <summary>Searches for guilds. The server returns the ids of those that match, and their documents are read from the cloud.</summary>
[Command]
public sealed class QueryGuilds : CloudCommand<QueryGuildsInput>
{
    public const int MinQueryTextLength = 4;

    /// <summary>The newest search. Answers to older ones are ignored, as they may come later.</summary>
    QueryGuildsInput? _newest;

    protected override Task Run(QueryGuildsInput input)
    {
        _newest = input;
        if (input.IsAdvancedSearch || input.QueryText?.Length >= MinQueryTextLength)
            Services.Get<GuildSearchService>()!.Request(input, Read, Fail);
        else if (input.QueryText is null)
            Services.Get<RecommendedGuildSearchService>()!.Request(Read, Fail);
        else Inject(new GuildsQueryReceived());
        return Task.CompletedTask;

        void Read(ResponseData<IdListWrapper> answer) => Start(Request(input, answer.Data?.Ids ?? []), Fail);

        void Fail()
        {
            if (input == _newest) Tell(new GuildEvents.OnGuildsQueryFailed());
        }
    }

    async Task Request(QueryGuildsInput input, List<string> ids)
    {
        Log.Debug($"Ended with {ids.Count} results.", nameof(QueryGuilds));
        var documents = await Task.WhenAll(ids.Select(Cloud.GetGuild).OfType<CloudDocument>().Select(document => document.Read()));
        if (input != _newest) return;
        var guilds = documents.Select(document => document.ToGuildData()).OfType<GuildData>().ToList();
        foreach (var guild in guilds) Inject(new GuildReceivedData { GuildId = guild.Id, Data = guild });
        Inject(new GuildsQueryReceived(guilds.Count > 0 ? guilds : null));
    }
}

/// <summary>Reads a guild from the cloud. Several views may ask for one, so a request is ignored while an equal one runs.</summary>
[Command]
public sealed class RequestGuild : CloudCommand<RequestGuildInput>
{
    readonly HashSet<RequestGuildInput> _inProgress = [];

    protected override bool IsComplete(RequestGuildInput input) => !string.IsNullOrEmpty(input.GuildId);

    protected override async Task Run(RequestGuildInput input)
    {
        if (Cloud.GetGuild(input.GuildId) is not { } document || !_inProgress.Add(input)) return;
        try
        {
            var guild = (await document.Read()).ToGuildData();
            if (input.RequestMembers) guild?.UpdateMembers(await document.Collection(FirestoreConstants.MembersCollection).Read());
            Inject(new GuildReceivedData { GuildId = input.GuildId, Data = guild });
        }
        finally
        {
            _inProgress.Remove(input);
        }
    }
}
