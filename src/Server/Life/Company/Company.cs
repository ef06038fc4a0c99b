namespace Hollowmere.Server;

/// <summary>
/// The other players and their guilds. All are simulated: the content defines who they are, and what they have done is calculated from the
/// time.
/// </summary>
sealed class Company
{
    readonly Dictionary<string, SimulatedPlayer> _byStorageId;
    readonly List<LeagueDefinition> _leagues;

    public Company(ServerContent content, IDefinitions definitions)
    {
        (Players, Guilds) = (content.Get<SimulatedPlayer>(), content.Get<SimulatedGuild>());
        _byStorageId = Players.ToDictionary(player => player.StorageId);
        _leagues = [.. definitions.Get<LeagueDefinition>()!.OrderBy(league => league.Ordering)];
        var avatars = definitions.Get<AvatarDefinition>()!;
        var ranks = definitions.Get<CompanyRankDefinition>()!;
        foreach (var player in Players)
        {
            player.AvatarId = avatars[Dice.Of("avatar").With(player.Id).Below(avatars.Count)].Id;
            player.CompanyRank = ranks.Last(rank => rank.ValueRequirement <= player.CompanyValue).Id;
        }
        var descriptions = content.Get<GuildDescription>().ToLookup(description => description.Guild);
        foreach (var guild in Guilds)
        {
            guild.Members = [.. Players.Where(player => player.GuildNumber == guild.Number)];
            guild.Descriptions = descriptions[guild.Number].ToDictionary(one => one.Language, one => one.Text);
        }
    }

    public IReadOnlyList<SimulatedPlayer> Players { get; }
    public IReadOnlyList<SimulatedGuild> Guilds { get; }

    /// <summary>Returns a guild's league. The guilds are spread evenly over the leagues, the most active ones at the top.</summary>
    public int LeagueOf(SimulatedGuild guild)
    {
        static int Strength(SimulatedGuild one) => one.Members.Sum(member => member.Zeal);
        return _leagues[Guilds.Count(other => Strength(other) < Strength(guild)) * _leagues.Count / Guilds.Count].Id;
    }

    /// <summary>Returns null for a real player.</summary>
    public SimulatedPlayer? FindPlayer(string? storageId) => _byStorageId.GetValueOrDefault(storageId ?? "");

    public bool IsSimulated(string storageId) => FindPlayer(storageId) is not null;

    /// <summary>Returns null for a guild that a real player has founded.</summary>
    public SimulatedGuild? FindGuild(string? guildId) => Guilds.FirstOrDefault(guild => guild.Id == guildId);
}
