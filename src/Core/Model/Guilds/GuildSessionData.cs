namespace Hollowmere.Models.Guilds;

/// <summary>What the player brings to a session. The guild itself comes from the cloud.</summary>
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

/// <summary>A guild on the wire, in its document and in the form that edits it.</summary>
[MappedData]
public sealed record GuildSessionData
{
    [MappedValue("GuildId")] public string Id { get; set; } = "";

    /// <summary>What players tell each other to find it.</summary>
    public string ShortId { get; set; } = "";

    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public int Type { get; set; }
    public GuildEmblem Emblem { get; set; }
    public int Language { get; set; }
    public int LevelFrom { get; set; }

    /// <summary>Counts the edits, so that none is made on an outdated guild.</summary>
    public int Version { get; set; }

    public int MemberCount { get; set; }
    public LeagueData League { get; set; }

    /// <summary>In an answer of the server: 0, or what went wrong.</summary>
    public int Status { get; set; }
}

/// <summary>A sign on a shield with a pattern.</summary>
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
