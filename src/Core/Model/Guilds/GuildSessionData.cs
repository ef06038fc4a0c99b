namespace Hollowmere.Models.Guilds;

/// <summary>The saved data of the player's membership. The guild itself comes from the cloud.</summary>
public sealed class GuildsSessionData
{
    public string? GuildId { get; set; }
    public bool WasInGuild { get; set; }
    public DateTime JoinedAt { get; set; }
    public List<GuildShopSessionData>? Shops { get; set; } = [];
    public List<string>? ClaimedRewardIds { get; set; } = [];
}

/// <param name="Category">One of <see cref="GuildMarketCategory"/>.</param>
public sealed record GuildShopSessionData(string Category, string MarketReference);

/// <summary>A guild's data as it is sent, stored in the guild's document and edited in its form.</summary>
[MappedData]
public sealed record GuildSessionData
{
    [MappedValue("GuildId")] public string Id { get; set; } = "";

    /// <summary>A short id by which players can tell each other which guild to search for.</summary>
    public string ShortId { get; set; } = "";

    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public int Type { get; set; }
    public GuildEmblem Emblem { get; set; }
    public int Language { get; set; }
    public int LevelFrom { get; set; }

    /// <summary>Counts the edits. An edit that is based on an older version is refused.</summary>
    public int Version { get; set; }

    public int MemberCount { get; set; }
    public LeagueData League { get; set; }

    /// <summary>In an answer of the server: 0 for success, otherwise the error code.</summary>
    public int Status { get; set; }
}

/// <summary>A guild's emblem: a picture (image) on a shield (base) with a pattern (style).</summary>
[MappedData]
public record struct GuildEmblem(int ImageId, int BaseColorId, int StyleId, int StyleColorId);

[MappedData]
public record struct LeagueData(int LeagueId, DateTime ExpiresAt);

public static class GuildMarketCategory
{
    public const string Daily = "daily";
    public const string Weekly = "weekly";
    public const string Trains = "trains";
}
