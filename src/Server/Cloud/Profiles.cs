using Newtonsoft.Json;

namespace Hollowmere.Server;

/// <summary>What other players know of a player.</summary>
sealed class PlayerDocument
{
    public int PlayerId { get; set; }
    public string? Name { get; set; }
    public int Level { get; set; }
    public int AvatarId { get; set; }
    public int CompanyRank { get; set; }
    public int CompanyValue { get; set; }
    public string? GuildId { get; set; }

    [JsonConverter(typeof(CloudValueConverter))]
    public DateTime LastActiveAt { get; set; }

    /// <summary>The guilds that have invited the player.</summary>
    public List<string> GuildInvites { get; set; } = [];

    /// <summary>The guilds that the player has asked to join.</summary>
    public List<string> GuildJoinRequests { get; set; } = [];
}

/// <summary>The players' documents, by storage id.</summary>
sealed class Profiles(GameServer server)
{
    public PlayerDocument? this[string? storageId] => server.Documents.Get<PlayerDocument>(Paths.Player(storageId));

    public void Change(string storageId, Action<PlayerDocument> change)
    {
        var profile = this[storageId] ?? new();
        change(profile);
        server.Documents.Set(Paths.Player(storageId), profile);
    }

    public void Erase(string storageId)
    {
        server.Documents.Clear(Paths.Queue(storageId));
        server.Documents.Delete(Paths.Player(storageId));
    }

    /// <summary>Sends a command to a player's running game at once, instead of with the answer to its next request.</summary>
    public void Push(string storageId, ICommandData command)
    {
        if (server.Company.IsSimulated(storageId)) return;
        // The game ignores commands whose time is not later than its own start. If it started within this second, the present time would be
        // too early.
        string time = server.Clock.Now.AddSeconds(1).ToString(BackendFacade.BackendDateFormat, CultureInfo.InvariantCulture);
        server.Documents.Set(Paths.In(Paths.Queue(storageId), Guid.NewGuid().ToString()),
            new { Command = CommandNames.Names[command.GetType()], Time = time, Data = command });
    }
}
