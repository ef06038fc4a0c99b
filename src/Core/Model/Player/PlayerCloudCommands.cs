namespace Hollowmere.Models.Player;

[Command]
public sealed class RecordActivity : CloudCommand<RecordActivityInput>
{
    protected override Task Run(RecordActivityInput input) =>
        Cloud.GetPlayer(Context.Get<PlayerModel>().StorageId)?.Set(new() { [FirestoreConstants.LastActiveAtField] = Context.ServerTime })
        ?? Task.CompletedTask;
}

/// <summary>
/// Reads a player's profile from the cloud. Several views may ask for one, so a request is ignored while an equal one runs.
/// </summary>
[Command]
public sealed class RequestPlayer : CloudCommand<RequestPlayerInput>
{
    readonly HashSet<string> _readInProgressIds = [];

    protected override bool IsComplete(RequestPlayerInput input) => !string.IsNullOrEmpty(input.StorageId);

    protected override async Task Run(RequestPlayerInput input)
    {
        if (Cloud.GetPlayer(input.StorageId) is not { } document || !_readInProgressIds.Add(input.StorageId)) return;
        try
        {
            if ((await document.Read()).ToPlayerData() is { } player)
                Inject(new PlayerReceivedData { StorageId = input.StorageId, Data = player });
        }
        finally
        {
            _readInProgressIds.Remove(input.StorageId);
        }
    }
}

/// <summary>Searches for players. The server returns the ids of those that match, and their documents are read from the cloud.</summary>
[Command]
public sealed class QueryPlayers : CloudCommand<QueryPlayersInput>
{
    protected override Task Run(QueryPlayersInput input)
    {
        Services.Get<PlayerSearchService>()!.Request(input.Name, answer => Start(Request(answer.Data?.Ids ?? []), Fail), Fail);
        return Task.CompletedTask;
    }

    void Fail() => Tell(new PlayerEvents.OnPlayerSearchFailed());

    async Task Request(List<string> ids)
    {
        Log.Debug($"Ended with {ids.Count} results.", nameof(QueryPlayers));
        var documents = await Task.WhenAll(ids.Select(Cloud.GetPlayer).OfType<CloudDocument>().Select(document => document.Read()));
        var players = documents.Select(document => document.ToPlayerData()).OfType<PlayerData>().ToList();
        foreach (var player in players) Tell(new PlayerEvents.OnPlayerReceived(player.StorageId!, player, Temporary: true));
        Tell(new PlayerEvents.OnPlayerSearchReceived(players));
    }
}
