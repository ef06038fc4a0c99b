namespace Hollowmere.Models.Player;

/// <summary>A player's profile: the own one, or another player's as it was read from the cloud.</summary>
public sealed class PlayerData
{
    [JsonConstructor]
    PlayerData() => Company = new CompanyData(null);

    public PlayerData(PlayerSessionData data)
    {
        Id = data.PlayerId;
        Name = data.PlayerName;
        Level = data.PlayerLevel;
        IsPayer = data.IsPayer;
        AvatarId = data.AvatarId;
        GuildId = data.GuildId;
        Company = new CompanyData(data.Company);
    }

    /// <summary>Null in other players' profiles.</summary>
    [JsonIgnore]
    public PlayerLevelDefinition? CurrentLevelDefinition { get; set; }

    /// <summary>The player's id in the cloud; null until they are signed in there.</summary>
    public string? StorageId { get; set; }

    /// <summary>Only known for other players.</summary>
    public DateTime LastActiveAt { get; set; }

    public string? Id { get; init; }
    public string? Name { get; set; }
    public int Level { get; set; }
    public bool IsPayer { get; init; }
    public int AvatarId { get; set; }
    public string? GuildId { get; set; }
    public CompanyData Company { get; init; }

    public PlayerSessionData Export() => new()
    {
        PlayerId = Id,
        PlayerLevel = Level,
        PlayerName = Name,
        IsPayer = IsPayer,
        AvatarId = AvatarId,
        GuildId = GuildId,
        Company = Company.Export()
    };
}

/// <summary>The rank and value of a player's company. The server calculates the value.</summary>
public sealed class CompanyData
{
    public CompanyData(CompanySessionData? data)
    {
        (Rank, Value) = data is null ? (1, 0) : (data.Rank, data.Value);
        foreach (var stat in data?.Stats ?? []) Stats[stat.Type] = stat.Progress;
    }

    public int Rank { get; set; }
    public int Value { get; set; }

    /// <summary>Progress by the type of the statistic.</summary>
    public Dictionary<string, int> Stats { get; } = [];

    public CompanySessionData Export() => new()
    {
        Rank = Rank,
        Value = Value,
        Stats =
        [
            .. Stats.OrderBy(stat => stat.Key, StringComparer.Ordinal)
                .Select(stat => new CompanyStatSessionData { Type = stat.Key, Progress = stat.Value })
        ]
    };
}
