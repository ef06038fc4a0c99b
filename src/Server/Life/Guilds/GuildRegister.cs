namespace Hollowmere.Server;

/// <summary>All guilds: the simulated ones and those that players have founded.</summary>
sealed class GuildRegister(GameServer server)
{
    const int FirstLeague = 1;
    const string Settled = "company_settled", Founded = "guilds_founded";

    /// <summary>The language in which the simulated guilds describe themselves.</summary>
    string? _language;

    public int MaxMembers { get; } = server.Definitions.GetSetting("guild", GameSettingKey.MaxMembers);

    /// <summary>The level from which a player can have a guild.</summary>
    public int LevelFrom { get; } = server.Content.Get<Features.FeatureRow>().First(row => row.Name == Feature.Guilds).LevelFrom;

    /// <summary>What guilds are asked to deliver, by place.</summary>
    public ILookup<int, JobRow> Work => field ??= server.Content.Get<JobRow>()
        .Where(row => server.Definitions.Get<JobLocationDefinition>(row.JobLocationId).IsOfGuild).ToLookup(row => row.JobLocationId);

    /// <param name="id">Comes from outside, so it may be anything.</param>
    /// <param name="time">When changes to the guild take place; by default now.</param>
    public Guild? Find(string? id, DateTime? time = null) =>
        server.Documents.Get<GuildDocument>(Paths.Guild(id)) is { } document ? new(server, document, time ?? server.Clock.Now) : null;

    public Guild? Of(string storageId) => server.Profiles[storageId]?.GuildId is { } id ? Find(id) : null;

    public List<Guild> All()
    {
        CreateDocuments();
        return server.Documents.All<GuildDocument>(Paths.Guilds).ConvertAll(one => new Guild(server, one.Fields, server.Clock.Now));
    }

    public Guild Found(string founder, GuildDocument document)
    {
        long number = server.Save.Number(Founded) + 1;
        server.Save.Set(Founded, number);
        (document.GuildId, document.ShortId, document.LeagueId) = ($"founded-{number}", $"HM{5000 + number}", FirstLeague);
        var guild = new Guild(server, document, server.Clock.Now);
        guild.AddMember(founder, GuildRoleDefinition.Highest);
        guild.Chat.Post(founder, ChatMessageCategory.Creation, "");
        return guild;
    }

    /// <summary>Removes a player whose company was deleted from every guild, with all that they have written and were owed.</summary>
    public void Forget(string player)
    {
        Of(player)?.RemoveDeletedPlayer(player);
        foreach (var guild in All())
        {
            guild.DropInvite(player);
            guild.DropRequest(player);
            guild.Chat.Forget(player);
        }
        server.Companions.Forget(player);
        server.Documents.Clear(GuildJobs.EarningsOf(player));
        server.Documents.Clear(GuildJobs.FormerOf(player));
    }

    /// <summary>
    /// Creates the documents of the simulated players and guilds when somebody first looks for them. From then on the documents decide who
    /// is in which guild, since players are invited, removed and promoted.
    /// </summary>
    public void CreateDocuments()
    {
        Translate();
        int size = server.Company.Players.Count + server.Company.Guilds.Count;
        if (server.Save.Number(Settled) == size) return;
        server.Save.Set(Settled, size);
        foreach (var player in server.Company.Players.Where(player => server.Profiles[player.StorageId] is null))
            server.Documents.Set(Paths.Player(player.StorageId), new PlayerDocument
            {
                PlayerId = player.Id,
                Name = player.Name,
                Level = player.Level,
                AvatarId = player.AvatarId,
                CompanyRank = player.CompanyRank,
                CompanyValue = player.CompanyValue,
            });
        foreach (var guild in server.Company.Guilds.Where(guild => Find(guild.Id) is null)) CreateDocuments(guild);
    }

    /// <summary>
    /// Translates the descriptions of the simulated guilds when the player has chosen another language. One that a player has changed stays.
    /// </summary>
    public void Translate()
    {
        string language = server.Companions.Language;
        if (_language == language) return;
        _language = language;
        foreach (var simulated in server.Company.Guilds)
            if (Find(simulated.Id) is { } guild && simulated.Descriptions.Values.Contains(guild.Document.Description))
                guild.Change(document => document.Description = simulated.DescriptionIn(language));
    }

    /// <summary>Creates the documents of a simulated guild. The first member leads it, the second is an officer.</summary>
    void CreateDocuments(SimulatedGuild simulated)
    {
        var guild = new Guild(server, Describe(simulated), server.Clock.Now.AddDays(-30));
        foreach (var (place, member) in simulated.Members.Where(member => server.Guilds.Of(member.StorageId) is null).Index())
            guild.AddMember(member.StorageId, Math.Max(GuildRoleDefinition.Highest - place, GuildRoleDefinition.Lowest));
        guild.Buildings.Begin();
    }

    GuildDocument Describe(SimulatedGuild guild)
    {
        int Sprite(string name) => server.Definitions.Get<GuildEmblemSpriteDefinition>(row => row.SpriteId == name)![0].Id;
        return new()
        {
            GuildId = guild.Id,
            ShortId = $"HM{1000 + guild.Number}",
            Name = guild.Name,
            Description = guild.DescriptionIn(server.Companions.Language),
            Type = guild.Type,
            Emblem = new(Sprite(guild.ImageSpriteId), guild.BaseColorId, Sprite(guild.StyleSpriteId), guild.StyleColorId),
            Language = guild.Language,
            LevelFrom = guild.LevelFrom,
            LeagueId = server.Company.LeagueOf(guild),
        };
    }
}
